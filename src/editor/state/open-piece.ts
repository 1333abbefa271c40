/*
 * Gathers the grid, stitch and star view from their separate stores into single descriptions of
 * the open design. Each call reads the current state, so a result does not follow later changes.
 */
import { defaultDesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import type { Piece } from '../../stitch/piece'
import { isStarVariant } from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'
import type { ShapedPiece } from '../operations/shape-symmetry'
import { gridProvider, openGridSize } from './grid-store'
import { starLensProvider } from './star-lens'
import { effectiveStaggerLayout, staggerLayoutProvider, stitchStyleProvider } from './stitch-state'

/** The open grid with its stitch. */
export function openSewnGrid(): SewnGrid {
  return { ...openGridSize(), style: stitchStyleProvider.getState(), layout: effectiveStaggerLayout() }
}

/** The open design as a finished piece. */
export function openPiece(): Piece {
  // The layout here is the stored one, which can be null, whereas openSewnGrid passes the
  // effective layout.
  const { grid, beadSize, triangleSideRowCount, warpedSquareSideRowCount } = gridProvider.getState()
  const style = stitchStyleProvider.getState()
  return {
    grid,
    style,
    layout: staggerLayoutProvider.getState(),
    beadSize: beadSize ?? defaultDesignBeadSize,
    sideRows: style === 'triangle' ? triangleSideRowCount : warpedSquareSideRowCount,
  }
}

/** The open triangle, warped square or star as the editor shows it. */
export function openShapedPiece(): ShapedPiece {
  const sewn = openSewnGrid()
  // Triangles take their own count of side rows; every other style takes the warped square's.
  const { triangleSideRowCount, warpedSquareSideRowCount } = gridProvider.getState()
  const { shows, square } = starLensProvider.getState()
  const isStar = isStarVariant(sewn.layout.variant)
  // A star shows either a face or one of its squares: with 'warpedSquare', face is null and square
  // holds the chosen number, otherwise square is 0.
  return {
    ...sewn,
    sideRows: sewn.style === 'triangle' ? triangleSideRowCount : warpedSquareSideRowCount,
    face: isStar && shows !== 'warpedSquare' ? shows : null,
    square: isStar && shows === 'warpedSquare' ? square : 0,
  }
}
