/*
 * Turns a grid into a flat triangle scene and leaves fitting, rotation and shadow to paintScene.
 * Nothing is computed until the returned painter runs.
 */
import { columnCount, type Grid } from '../../basics/grid'
import type { BeadShape } from '../bead-size/bead-sizes'
import { StitchGeometry } from '../stitch-geometry'
import type { Painter } from './drawing-fit'
import { flatBeads } from './preview-piece'
import { paintScene } from './preview-scene'

const bead = { width: 1.3, height: 1.6 }

/** Paints a triangle earring, rotated in its plane. */
export function trianglePreviewPainter(grid: Grid, shape: BeadShape, turn = 0): Painter {
  return (canvas, size) => {
    // The row count is fixed at three, one per side of the triangle, so only the column count of
    // the grid shapes the layout.
    const geometry = new StitchGeometry({ rows: 3, columns: columnCount(grid), style: 'triangle', bead })
    paintScene(
      canvas,
      size,
      { shape },
      {
        beads: flatBeads(grid, geometry),
        bounds: { left: 0, top: 0, ...geometry.patternSize },
        fillFraction: 0.9,
        turn,
        shadow: { alpha: 51, blur: 3, x: 0.05 * bead.width, y: 0.1 * bead.height },
      },
    )
  }
}
