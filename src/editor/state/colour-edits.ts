import type { Argb } from '../../basics/argb'
import { removePaletteColor, syncPaletteWithGrid } from '../../colour/palette/palette-state'
import { withColoursReplaced } from '../operations/replace-colours'
import { runEdit } from './edit-pipeline'
import { openGrid } from './grid-store'

/** New colours for all beads of the old ones, and all of them at hand in the palette. */
export function replaceColorsBatch(newColours: ReadonlyMap<Argb, Argb>): boolean {
  const changed = runEdit('replaceColours', (grid) => withColoursReplaced(grid, newColours))
  syncPaletteWithGrid(openGrid())
  return changed
}

/** Two colours change places everywhere in the grid. */
export function swapColors(one: Argb, other: Argb): void {
  replaceColorsBatch(
    new Map([
      [one, other],
      [other, one],
    ]),
  )
}

/** All beads of a colour take another, and the colour leaves the palette. */
export function mergeColors(colour: Argb, into: Argb): void {
  replaceColorsBatch(new Map([[colour, into]]))
  removePaletteColor(colour)
}
