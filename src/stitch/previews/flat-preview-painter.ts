/*
 * Hands the flat pattern to paintScene, which shades the beads and adds a shadow.
 */
import { type Piece, pieceGeometry } from '../piece'
import type { Painter } from './drawing-fit'
import { flatBeads } from './preview-piece'
import { paintScene } from './preview-scene'

/** Paints the piece lying flat. */
export function flatGridPainter(piece: Piece): Painter {
  return (canvas, size) => {
    const geometry = pieceGeometry(piece)
    const { cellWidth, cellHeight, patternSize } = geometry
    // The shadow's offset is given in cell sizes, so it grows with the beads. The bounds are the
    // pattern's nominal rectangle, not the extent of its beads.
    paintScene(
      canvas,
      size,
      { shape: piece.beadSize.shape },
      {
        beads: flatBeads(piece.grid, geometry),
        bounds: { left: 0, top: 0, ...patternSize },
        fillFraction: 0.9,
        shadow: { alpha: 51, blur: 0.1, x: 0.05 * cellWidth, y: 0.1 * cellHeight },
      },
    )
  }
}
