import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { beadProportionsFor } from '../bead-proportions'
import { type Piece, pieceGeometry } from '../piece'
import type { StitchGeometry } from '../stitch-geometry'
import type { VisibleBead } from './bead-brush'

/** Previews draw narrower beads than patterns do, and in larger units. */
export function previewGeometry(piece: Piece): StitchGeometry {
  const { width, height } = beadProportionsFor(piece.beadSize)
  return pieceGeometry(piece, { width: 15 * width, height: 20 * height })
}

/** Calls `place` for each bead in reading order and collects the results. */
export function mapBeads<Bead>(
  grid: Grid,
  place: (row: number, column: number, colour: Argb) => Bead,
): Bead[] {
  const beads: Bead[] = []
  grid.forEach((cells, row) => {
    cells.forEach((colour, column) => {
      if (!isEmptyBeadColor(colour)) beads.push(place(row, column, colour))
    })
  })
  return beads
}

/** The beads at their places in the flat pattern. */
export function flatBeads(grid: Grid, geometry: StitchGeometry): VisibleBead[] {
  const { cellWidth: width, cellHeight: height } = geometry
  return mapBeads(grid, (row, column, colour) => ({
    x: geometry.centreX(row, column),
    y: geometry.centreY(row, column),
    turn: geometry.cellTurn(row, column),
    width,
    height,
    colour,
    opacity: 1,
  })).filter(({ x }) => !Number.isNaN(x))
}
