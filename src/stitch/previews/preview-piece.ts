import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { beadProportionsFor } from '../bead-proportions'
import { type Piece, pieceGeometry } from '../piece'
import type { StitchGeometry } from '../stitch-geometry'
import type { SeenBead } from './bead-brush'

/** Previews draw beads slimmer, and in larger units, than patterns do. */
export function previewGeometry(piece: Piece): StitchGeometry {
  const { width, height } = beadProportionsFor(piece.beadSize)
  return pieceGeometry(piece, { width: 15 * width, height: 20 * height })
}

/** What a picture makes of each bead, in reading order. */
export function eachBead<Bead>(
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

/** The beads where the geometry of the pattern places them. */
export function flatBeads(grid: Grid, geometry: StitchGeometry): SeenBead[] {
  const { cellWidth: width, cellHeight: height } = geometry
  return eachBead(grid, (row, column, colour) => ({
    x: geometry.centreX(row, column),
    y: geometry.centreY(row, column),
    turn: geometry.cellTurn(row, column),
    width,
    height,
    colour,
    opacity: 1,
  })).filter(({ x }) => !Number.isNaN(x))
}
