import { type Argb, isEmptyBeadColor, opaqueWhite } from '../../basics/argb'
import { type CellReference, withBead } from '../../basics/grid'
import { paletteProvider } from '../../colour/palette/palette-state'
import { withAreaFilled } from '../operations/flood-fill'
import { withBeads } from '../operations/paint-cells'
import { runEdit } from './edit-pipeline'
import { openGrid } from './grid-store'
import { emptyCellLockProvider } from './stitch-state'

/** What a touch leaves behind. The eraser makes no holes in a locked shape: it paints white. */
function paintColour(): Argb {
  const { current } = paletteProvider.getState()
  return emptyCellLockProvider.getState() && isEmptyBeadColor(current) ? opaqueWhite : current
}

/** Paints one bead, or takes it away where the colour is transparent. */
export function paintCell(row: number, column: number, colour: Argb = paintColour()): boolean {
  if (openGrid()[row]?.[column] === undefined) return false
  return runEdit(paintOrErase(colour), (grid) => withBead(grid, row, column, colour))
}

/** The same for all beads that a finger has passed. */
export function paintCells(cells: readonly CellReference[]): boolean {
  const colour = paintColour()
  return runEdit(paintOrErase(colour), (grid) =>
    withBeads(
      grid,
      cells.map(({ row, column }) => ({ row, column, colour })),
    ),
  )
}

const paintOrErase = (colour: Argb) => (isEmptyBeadColor(colour) ? 'erase' : 'paint')

/** Paints a bead and all of its colour around it. */
export function floodFill(row: number, column: number, colour: Argb = paintColour()): boolean {
  return runEdit('fill', (grid) => withAreaFilled(grid, row, column, colour))
}
