/*
 * Extends an edit to the mirrored cells by comparing the grid before and after it. Shaped pieces
 * use their symmetry modes, other grids the mirror directions around an axis.
 */
import type { Grid } from '../../basics/grid'
import { isShapedPiece } from '../../stitch/piece'
import { mirrorCentre, mirrorChanges, mirrorTargets } from '../operations/mirror-cells'
import { ShapeSymmetry } from '../operations/shape-symmetry'
import { mirrorDirectionsProvider, mirrorModesProvider, openMirrorAxis } from './mirror-state'
import { openSewnGrid, openShapedPiece } from './open-piece'

/** Repeats the changes of an edit in the active mirrors. */
export function withMirrorImages(old: Grid, grid: Grid, mirrors: 'all' | 'directions'): Grid {
  const sewn = openSewnGrid()
  if (isShapedPiece(sewn)) {
    const modes = mirrorModesProvider.getState()
    // Shaped pieces have no directions, so an edit that asks for 'directions' alone stays
    // unmirrored here.
    if (modes.size === 0 || mirrors !== 'all') return grid
    const symmetry = new ShapeSymmetry(openShapedPiece(), modes)
    return mirrorChanges(old, grid, (cell) => symmetry.twinsOf(cell))
  }
  const directions = mirrorDirectionsProvider.getState()
  if (directions.size === 0) return grid
  // The axis is null when no bead was chosen or it lies outside the grid now.
  const centre = mirrorCentre(sewn, openMirrorAxis())
  return mirrorChanges(old, grid, (cell) => mirrorTargets(sewn, cell, directions, centre))
}
