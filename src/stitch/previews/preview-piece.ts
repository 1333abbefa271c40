import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import type { BeadShape } from '../bead_size/bead-sizes'
import type { BeadProportions } from '../bead-proportions'
import type { StaggerLayout } from '../stagger-layout'
import { StitchGeometry } from '../stitch-geometry'
import type { StitchStyle } from '../stitch-style'
import type { SeenBead } from './bead-brush'

/** What a picture of a finished piece shows. */
export interface PreviewPiece {
  readonly grid: Grid
  readonly style: StitchStyle
  readonly layout: StaggerLayout | null
  readonly bead: BeadProportions
  readonly beadShape: BeadShape
}

/** Previews draw beads slimmer, and in larger units, than patterns do. */
export function previewGeometry({ grid, style, layout, bead }: PreviewPiece): StitchGeometry {
  return new StitchGeometry({
    rows: rowCount(grid),
    columns: columnCount(grid),
    style,
    layout,
    bead: { width: 15 * bead.width, height: 20 * bead.height },
  })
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
