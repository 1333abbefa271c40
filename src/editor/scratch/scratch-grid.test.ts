/*
 * Checks the undo limit, the size limit, copying in both directions and the stored session of the
 * scratch grid. The stores are shared by the tests, so each test begins with a blank 4 by 4 piece,
 * which also empties the undo history and the selection. The session test takes the stored text
 * out, closes the grid and puts the text back to imitate a later visit.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { columnCount, filledGrid, gridFrom, rowCount } from '../../basics/grid'
import { newDesignDocument } from '../../model/design-document'
import { storeEverything } from '../../platform/device/page-life'
import { storeBox } from '../../platform/storage/boxes'
import { cellsWhere } from '../../stitch/cell-mask'
import { defaultStaggerLayout } from '../../stitch/stagger-layout'
import { shownMessage } from '../../ui/messages/messages'
import { beginWithGrid } from '../state/edit-pipeline'
import { mainSelection } from '../state/selection-store'
import { setEditorStitchStyle } from '../state/stitch-state'
import { tapToPasteMode } from '../state/tool-modes'
import * as scratch from './scratch-grid-store'
import { growScratch } from './scratch-pane'
import { restoreScratchSession } from './scratch-session'
import { copyMainToScratch, copyScratchToMain } from './scratch-transfer'

const red = 0xffff0000
const open = () => scratch.scratchGridProvider.getState()!
const isStored = () => storeBox('settings').has('scratch_session_state')
/**
 * The mask is larger than the grids used here, and a single cell in it is set.
 */
const oneCell = (row: number, column: number) => cellsWhere(9, 9, (r, c) => r === row && c === column)

beforeEach(() => {
  setEditorStitchStyle('peyote')
  scratch.createBlankScratch(4, 4, 'peyote', null)
})

test('the last twenty edits can be taken back', () => {
  for (let edit = 0; edit < 25; edit++) scratch.addScratchRowBottom()
  for (let press = 0; press < 30; press++) scratch.undoScratch()
  // 25 added rows make 29, and the history holds 20 earlier states. The undo steps therefore end
  // at 29 − 20 = 9 rows, and the other ten presses change nothing.
  expect(rowCount(open().grid)).toBe(4 + 5)
})

test('a side grows to 200', () => {
  scratch.createBlankScratch(300, 199, 'loom', null)
  // The 300 rows are cut to 200, while 199 columns leave room for exactly one more.
  expect([rowCount(open().grid), columnCount(open().grid)]).toEqual([200, 199])
  growScratch('addColumnRight')
  // Taken when both sides are 200. The two refused steps after it must leave an equal state,
  // without marking another change.
  const full = open()
  growScratch('addColumnRight')
  growScratch('addRowBottom')
  expect([columnCount(full.grid), open()]).toEqual([200, full])
})

test('selected beads go over and come back, lying as they lay', () => {
  beginWithGrid({
    grid: gridFrom([
      [0, red, 0],
      [0, 0, red],
      [0, 0, 0],
    ]),
  })
  copyMainToScratch()
  expect(shownMessage.getState()?.text).toBe('clipboard.select_main_first')
  mainSelection.setState({ selectedCells: cellsWhere(3, 3, () => true) })
  // The copy lands at this cell. Peyote columns are shifted by half a bead in turn, so moving one
  // column to the right and one and a half rows down takes row 0 to row 2 but row 1 also to row 2.
  // The second bead lies half a bead below the first before and after.
  scratch.scratchSelectionProvider.setState(oneCell(1, 1), true)
  copyMainToScratch()
  // The first bead comes from a low column and is placed in a high one.
  expect(open().grid.map((cells) => [...cells].map((colour) => colour === red))).toEqual([
    [false, false, false, false],
    [false, false, false, false],
    [false, false, true, true],
    [false, false, false, false],
  ])
  // Two beads arrived, but they count as one paste and are undone in one step.
  expect(open().pasteCount).toBe(1)
  scratch.undoScratch()
  // The undo has emptied the scratch grid, so there is no bead to carry back and tapping to paste
  // stays off.
  copyScratchToMain()
  expect(shownMessage.getState()?.text).toBe('clipboard.selection_has_no_beads')
  expect(tapToPasteMode.getState()).toBe(false)
})

test('the scratch grid comes back beside a design of the same stitch', async () => {
  const layout = defaultStaggerLayout('peyote')
  const design = newDesignDocument({
    id: 'rose',
    name: 'Rose',
    grid: filledGrid(2, 3, red),
    stitchStyle: 'peyote',
    staggerLayout: layout,
    createdAt: new Date(),
  })
  scratch.loadScratchFromDesign(design, null)
  await storeEverything()
  const stored = storeBox('settings').get<string>('scratch_session_state')!
  expect(JSON.parse(stored)).toMatchObject({ rows: 2, columns: 3, sourceDesignName: 'Rose', isDirty: false })

  const comeBack = async () => {
    scratch.showScratch(null)
    // Closing the grid removes the stored session with a delay. Putting the text back before that
    // has happened would let the late removal delete it.
    await vi.waitFor(() => expect(isStored()).toBe(false))
    await storeBox('settings').put('scratch_session_state', stored)
    restoreScratchSession()
  }
  await comeBack()
  // The design was built in memory and not saved, so the restored piece counts as having lost its
  // source.
  expect(open()).toMatchObject({ grid: filledGrid(2, 3, red), staggerLayout: layout, sourceOrphaned: true })
  setEditorStitchStyle('brick')
  await comeBack()
  expect(open()).toBeNull()
  // A session with another stitch than the editor's is not shown, and its stored text is removed
  // as well.
  await vi.waitFor(() => expect(isStored()).toBe(false))
})
