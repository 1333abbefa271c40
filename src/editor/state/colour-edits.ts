import type { Argb } from '../../basics/argb'
import { colorOrderHolder } from '../../colour/colour-order'
import {
  paletteProvider,
  removePaletteColor,
  setCurrentColour,
  syncPaletteWithGrid,
} from '../../colour/palette/palette-state'
import { colorCounts } from '../../colour/used-colours'
import { withColoursReplaced } from '../operations/replace-colours'
import { runEdit } from './edit-pipeline'
import { openGrid } from './grid-store'

/** Replaces several colours in the whole grid and adds the new ones to the palette. */
export function replaceColorsBatch(newColours: ReadonlyMap<Argb, Argb>): boolean {
  const changed = runEdit('replaceColours', (grid) => withColoursReplaced(grid, newColours))
  syncPaletteWithGrid(openGrid())
  return changed
}

export function swapColors(one: Argb, other: Argb): void {
  replaceColorsBatch(
    new Map([
      [one, other],
      [other, one],
    ]),
  )
}

/** Replaces all beads of one colour by another bead. A bead that is new to the design also takes over the letter. */
export function replaceColor(colour: Argb, bead: Argb): void {
  const isNew = !colorCounts(openGrid()).has(bead)
  const { colorOrder, isSet } = colorOrderHolder.getState()
  replaceColorsBatch(new Map([[colour, bead]]))
  if (!isNew || !isSet) return
  colorOrderHolder.setState({ colorOrder: colorOrder.map((other) => (other === colour ? bead : other)) })
}

/** Replaces all beads of one colour by another, and removes the old colour from the palette. */
export function mergeColors(colour: Argb, into: Argb): void {
  replaceColorsBatch(new Map([[colour, into]]))
  if (paletteProvider.getState().current === colour) setCurrentColour(into)
  removePaletteColor(colour)
}
