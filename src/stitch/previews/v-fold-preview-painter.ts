/*
 * Draws a loom band with its wedge closed. The fold analysis supplies the tip, the fold line and
 * an angle; foldedBand swings the beads above and below the line by that angle in opposite
 * directions, and the result is fitted and painted as one scene.
 */
import type { Grid } from '../../basics/grid'
import type { Piece } from '../piece'
import type { StitchGeometry } from '../stitch-geometry'
import { analyzeVDart, packedPosition } from '../v-fold'
import type { VisibleBead } from './bead-brush'
import { boundsOf, type Painter } from './drawing-fit'
import { mapBeads, previewGeometry } from './preview-piece'
import { paintScene } from './preview-scene'

/** Beads are tilted further than the band itself. */
const beadTilt = (70 * Math.PI) / 180

/** A loom band folded at its tip, which closes the wedge in it. */
export function vFoldPreviewPainter(piece: Piece, { turn = Math.PI / 2, zoom = 0.7 } = {}): Painter {
  return (canvas, size) => {
    // The loom style replaces the piece's own, so the fold is analysed on that layout whatever
    // style the piece has.
    const geometry = previewGeometry({ ...piece, style: 'loom' })
    const { cellWidth, cellHeight } = geometry
    const beads = foldedBand(piece.grid, geometry)
    paintScene(
      canvas,
      size,
      { shape: piece.beadSize.shape },
      {
        beads,
        bounds: boundsOf(beads, cellWidth / 2, cellHeight / 2),
        fillFraction: 0.85,
        maxScale: 1.5,
        zoom,
        turn,
        shadow: { alpha: 51, blur: 2, x: 0.05 * cellWidth, y: 0.1 * cellHeight },
      },
    )
  }
}

function foldedBand(grid: Grid, geometry: StitchGeometry): VisibleBead[] {
  const { cellWidth: width, cellHeight: height } = geometry
  const fold = analyzeVDart(grid, geometry)
  // The pivot lies 0.4 of a bead width to the left of the fold cell's position.
  const tipX = packedPosition(geometry, fold.row, fold.column).x - width / 2.5
  const tipY = fold.foldLine
  return mapBeads(grid, (row, column, colour) => {
    const { x, y } = packedPosition(geometry, row, column)
    const bead = { x, y, turn: 0, width, height, colour, opacity: 1 }
    const [across, along] = [x - tipX, y - tipY]
    // Beads on the fold line belong to neither half and stay where they are, as does the whole
    // band when there is no fold.
    if (fold.angle === 0 || Math.abs(along) < 0.0001) return bead
    const half = along < 0 ? 1 : -1
    const cos = Math.cos(fold.angle)
    // The sign mirrors the halves. At an angle of 30 degrees, beads 10 above and 10 below the tip
    // both move 5 to the left and end up 8.66 away from the line.
    const sin = half * Math.sin(fold.angle)
    return {
      ...bead,
      x: tipX + across * cos + along * sin,
      y: tipY - across * sin + along * cos,
      turn: half * (fold.angle + beadTilt),
    }
  })
}
