import type { Grid } from '../../basics/grid'
import { isStarVariant } from '../../stitch/stagger-layout'
import { type Star, type StarFace, starOf } from '../../stitch/star-layout'
import { withFirstSquareRepeated, withStarSideCopied, withStarSideMirrored } from '../operations/star-copies'
import { runEdit } from './edit-pipeline'
import { openShapedPiece } from './open-piece'

/** Copies one face of the open star to the other. */
export const copyStarSide = (from: StarFace) => editStar((grid, star) => withStarSideCopied(grid, star, from))

/** Mirrors one face of the open star from left to right. */
export const mirrorStarSide = (face: StarFace) =>
  editStar((grid, star) => withStarSideMirrored(grid, star, face))

/** Copies the first square of the open star to all others. */
export const copyFirstSquareToAll = () =>
  editStar((grid, star) => (star.hasSquarePerPin ? withFirstSquareRepeated(grid) : grid))

function editStar(change: (grid: Grid, star: Star) => Grid): boolean {
  const { layout, ...piece } = openShapedPiece()
  if (!isStarVariant(layout.variant)) return false
  return runEdit('copyStarSide', (grid) => change(grid, starOf(layout.variant, piece)))
}
