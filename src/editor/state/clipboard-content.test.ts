/*
 * Follows copied and cut beads from the clipboard into the grid, either at a touched point or at
 * the corner of the selection. Every test starts with one red bead at the top left already on the
 * clipboard and nothing selected.
 */
import { beforeEach, expect, test } from 'vitest'
import { filledGrid, gridFrom } from '../../basics/grid'
import { cellsWhere } from '../../stitch/cell-mask'
import { shownMessage } from '../../ui/messages/messages'
import * as clipboard from './clipboard-content'
import { beginWithGrid } from './edit-pipeline'
import { openGrid } from './grid-store'
import { clearSelection, mainSelection } from './selection-store'
import { tapToPasteMode } from './tool-modes'

const red = 0xffff0000
/**
 * With a pitch of 1, a point maps straight to a cell: x 1.5 and y 1.5 lie in row 1, column 1.
 */
const cells = { rows: 3, columns: 3, rowPitch: 1, columnPitch: 1 }
const message = () => shownMessage.getState()?.text

beforeEach(() => {
  beginWithGrid({
    grid: gridFrom([
      [red, 0, 0],
      [0, 0, 0],
      [0, 0, 0],
    ]),
  })
  // The sum is 0 only for row 0, column 0.
  mainSelection.setState({ selectedCells: cellsWhere(3, 3, (row, column) => row + column === 0) })
  // The content must be taken before the selection is cleared, as it would be null afterwards.
  clipboard.clipboardContentState.setState(clipboard.selectionToClipboardContent(), true)
  clearSelection()
})

test('copied beads wait for a touch inside the design', () => {
  // The touch is not used, because no paste has been asked for yet.
  expect(clipboard.handleTapToPaste({ x: 1.5, y: 1.5 }, cells)).toBe(false)
  clipboard.pasteClipboardAtSelection()
  // A touch outside is used up but pastes nothing, and the mode stays on for another try.
  expect(clipboard.handleTapToPaste({ x: 9, y: 9 }, cells)).toBe(true)
  expect([message(), tapToPasteMode.getState()]).toEqual(['clipboard.tap_inside_grid_to_paste', true])
  clipboard.handleTapToPaste({ x: 1.5, y: 1.5 }, cells)
  expect([message(), tapToPasteMode.getState(), openGrid()[1][1]]).toEqual([
    'clipboard.pasted_beads',
    false,
    red,
  ])
})

test('they go to the selection when there is one, and nowhere without beads', () => {
  // The corner of this selection is row 2, column 0, so the bead lands there without a touch.
  mainSelection.setState({ selectedCells: cellsWhere(3, 3, (row) => row === 2) })
  clipboard.pasteClipboardAtSelection()
  expect(openGrid()[2][0]).toBe(red)
  // On a blank grid there are no beads to copy, so the paste counts 0 and reports no space.
  beginWithGrid({ grid: filledGrid(3, 3) })
  clipboard.copySelection(false)
  mainSelection.setState({ selectedCells: cellsWhere(3, 3, (row) => row === 1) })
  clipboard.pasteClipboardAtSelection()
  expect(message()).toBe('clipboard.paste_no_space')
})

test('cut beads that are still selected wait for a touch, and leave their old place once', () => {
  const pasteInto = (row: number) => clipboard.handleTapToPaste({ x: 1.5, y: row + 0.5 }, cells)
  // The same cell as the copied bead, so pasting waits for a touch instead of using the corner.
  mainSelection.setState({ selectedCells: cellsWhere(3, 3, (row, column) => row + column === 0) })
  clipboard.copySelection(true)
  clipboard.pasteClipboardAtSelection()
  expect(pasteInto(1)).toBe(true)
  expect([openGrid()[0][0], openGrid()[1][1]]).toEqual([0, red])

  // The first paste turned the cut into a copy, so the bead in row 1 stays when another is pasted
  // in row 2.
  clipboard.pasteClipboardAtSelection()
  pasteInto(2)
  expect([openGrid()[1][1], openGrid()[2][1]]).toEqual([red, red])
})
