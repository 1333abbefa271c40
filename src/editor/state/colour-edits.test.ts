/*
 * Runs colour swaps, merges, replacements and recolouring on one-row grids and reads the results
 * back from the shared grid, palette, letter and clipboard stores. Each test opens its own grid,
 * edits it, then undoes the edit to see that the stores agree again. The stores outlive a test, so
 * whatever the next beginWithGrid might not reset has to be put back by hand.
 */
import { expect, test } from 'vitest'
import { noBead } from '../../basics/argb'
import { gridFrom } from '../../basics/grid'
import { letterTable } from '../../colour/bead-letters'
import { resetColorOrder, setColorOrderFromList } from '../../colour/colour-order'
import { recolouredBeads } from '../../colour/colour-overrides'
import { paletteProvider } from '../../colour/palette/palette-state'
import { usedGridColours } from '../../colour/used-colours'
import { cellsWhere } from '../../stitch/cell-mask'
import { clipboardContentState, copySelection } from './clipboard-content'
import { mergeColors, replaceColor, swapColors } from './colour-edits'
import { beginWithGrid } from './edit-pipeline'
import { openGrid } from './grid-store'
import { paintCell } from './painting'
import { mainSelection } from './selection-store'
import { undo } from './undo-steps'

const [red, green, blue] = [0xffff0000, 0xff00ff00, 0xff0000ff]

test('colours change places or become one, and the eraser stays at hand', () => {
  const grid = gridFrom([[red, green, blue]])
  beginWithGrid({ grid })
  paletteProvider.setState({ colours: [red, noBead, green], current: red })
  swapColors(red, green)
  expect([...openGrid()[0]]).toEqual([green, red, blue])
  // Blue joins although the swap never named it, because the palette is synced with the whole grid
  // and the palette set above lacked it.
  expect(paletteProvider.getState()).toEqual({ colours: [red, noBead, green, blue], current: red })
  mergeColors(red, blue)
  expect([...openGrid()[0]]).toEqual([green, blue, blue])
  // Red was the current colour, so the merge selects blue before it takes red out of the palette.
  expect(paletteProvider.getState()).toEqual({ colours: [noBead, green, blue], current: blue })
  undo()
  expect(paletteProvider.getState()).toEqual({ colours: [red, noBead, green, blue], current: red })
  undo()
  expect(openGrid()).toBe(grid)
})

test('a bead that is new to the design takes the letter of the one that it replaces', () => {
  beginWithGrid({ grid: gridFrom([[red, green]]) })
  // An order has to be set first, because replaceColor hands over the letter only then. Red is A
  // and green is B.
  setColorOrderFromList(usedGridColours(openGrid()))
  replaceColor(red, blue)
  expect([...letterTable(openGrid())]).toEqual([
    [blue, 'A'],
    [green, 'B'],
  ])
  undo()
  expect([...letterTable(openGrid()).keys()]).toEqual([red, green])
  // The order would otherwise carry over into the next test.
  resetColorOrder()
})

test('a bead that the user gives another colour has it everywhere, also copied or after an undo', () => {
  beginWithGrid({ grid: gridFrom([[red, green]]) })
  mainSelection.setState({ selectedCells: cellsWhere(1, 2, (_, column) => column === 1) })
  copySelection(false)
  paintCell(0, 0, green)
  recolouredBeads.setState(new Map([[green, blue]]), true)
  expect([...openGrid()[0]]).toEqual([blue, blue])
  // The bead was copied while it was still green, yet the new colour reaches the clipboard too.
  expect(clipboardContentState.getState()?.cells).toEqual([{ row: 0, column: 1, colour: blue }])
  undo()
  // Only the painted bead in column 0 is taken back. Column 1 was green in the earlier grid and
  // still comes back blue.
  expect([...openGrid()[0]]).toEqual([red, blue])
})
