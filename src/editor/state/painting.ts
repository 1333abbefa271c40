import { type Argb, isEmptyBeadColor, opaqueWhite } from '../../colour/argb'
import { paletteProvider } from '../../colour/palette/palette-state'
import { withBead } from '../../model/grid'
import { withAreaFilled } from '../operations/flood-fill'
import { runEdit } from './edit-pipeline'
import { openGrid } from './grid-store'
import { emptyCellLockProvider } from './stitch-state'

/** What a touch leaves behind. The eraser makes no holes in a locked shape: it paints white. */
export function paintColour(): Argb {
  const { current } = paletteProvider.getState()
  return emptyCellLockProvider.getState() && isEmptyBeadColor(current) ? opaqueWhite : current
}

/** Paints one bead, or takes it away where the colour is transparent. */
export function paintCell(row: number, column: number, colour: Argb = paintColour()): boolean {
  if (openGrid()[row]?.[column] === undefined) return false
  return runEdit(isEmptyBeadColor(colour) ? 'erase' : 'paint', (grid) => withBead(grid, row, column, colour))
}

/** Paints a bead and all of its colour around it. */
export function floodFill(row: number, column: number, colour: Argb = paintColour()): boolean {
  return runEdit('fill', (grid) => withAreaFilled(grid, row, column, colour))
}
