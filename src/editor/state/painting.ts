import { type Argb, isEmptyBeadColor, opaqueWhite } from '../../basics/argb'
import { type CellReference, withBead } from '../../basics/grid'
import { paletteProvider } from '../../colour/palette/palette-state'
import { withAreaFilled } from '../operations/flood-fill'
import { withBeads } from '../operations/paint-cells'
import { runEdit } from './edit-pipeline'
import { openGrid } from './grid-store'
import { emptyCellLockProvider } from './stitch-state'

/** The colour that a touch paints. In a locked outline the eraser paints white, so that it makes no holes. */
function paintColour(): Argb {
  const { current } = paletteProvider.getState()
  return emptyCellLockProvider.getState() && isEmptyBeadColor(current) ? opaqueWhite : current
}

/** Paints one bead, or removes it when the colour is transparent. */
export function paintCell(row: number, column: number, colour: Argb = paintColour()): boolean {
  if (openGrid()[row]?.[column] === undefined) return false
  return runEdit(paintOrErase(colour), (grid) => withBead(grid, row, column, colour))
}

/** Paints all beads along a stroke. */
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

/** Fills the connected area of beads with the same colour. */
export function floodFill(row: number, column: number, colour: Argb = paintColour()): boolean {
  return runEdit('fill', (grid) => withAreaFilled(grid, row, column, colour))
}
