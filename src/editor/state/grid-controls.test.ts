/*
 * Checks how the rows, columns and peyote stagger of an open design change, which changes are
 * refused and what undo brings back. The tests use the real shared stores without mocks, so state
 * carries over from one test to the next. Those that need a design call `open` first, which sets
 * the stitch and the grid and leaves an empty undo history; they then run the controls and read
 * the stores back.
 */
import { expect, test } from 'vitest'
import { opaqueBlack, opaqueWhite } from '../../basics/argb'
import { filledGrid, type Grid, mapCells } from '../../basics/grid'
import { cellsWhere } from '../../stitch/cell-mask'
import type { StaggerLayout } from '../../stitch/stagger-layout'
import type { StitchStyle } from '../../stitch/stitch-style'
import { leafEarringTemplate } from '../../stitch/templates/earring-templates'
import { applyGridTemplate } from '../../stitch/templates/grid-template'
import {
  leafEarringLayout,
  star5PinLayout,
  triangleLayout,
  warpedSquareLayout,
} from '../../stitch/templates/layout-builders'
import { shownMessage } from '../../ui/messages/messages'
import { convertBracelet } from './convert-design'
import { beginWithGrid } from './edit-pipeline'
import {
  addColumnLeft,
  addColumnRight,
  addRowTop,
  canAddLines,
  canRemoveLines,
  removeColumnLeft,
  removeRowBottom,
  togglePeyoteStagger,
} from './grid-controls'
import { gridProvider, openGrid, openGridSize } from './grid-store'
import { runLocationOperation, toggleLocationOperation } from './location-operation'
import { mainSelection } from './selection-store'
import { applyStaggerLayout, setEditorStitchStyle, staggerLayoutProvider } from './stitch-state'
import { type GridLocationOperation, gridLocationOperationProvider } from './tool-modes'
import { undo } from './undo-steps'

/**
 * The stitch is set before the grid, so listeners notified by `beginWithGrid` already find the
 * style and layout that belong to it. Without a given layout, null is applied explicitly, so that
 * the test does not depend on a layout from an earlier one.
 */
function open(grid: Grid, style: StitchStyle = 'loom', layout: StaggerLayout | null = null) {
  setEditorStitchStyle(style)
  applyStaggerLayout(layout)
  beginWithGrid({ grid })
}

const white = (rows: number, columns: number) => filledGrid(rows, columns, opaqueWhite)

test.each<[GridLocationOperation, number, boolean, number, string]>([
  ['insertRow', 299, true, 300, 'grid_controls.location_operation_complete'],
  ['insertRow', 300, true, 300, 'grid_controls.location_operation_failed'],
  ['removeRow', 3, true, 3, 'grid_controls.location_operation_failed'],
  ['removeRow', 4, false, 4, 'grid_controls.tap_inside_grid'],
])('%s on %i rows, a bead touched: %s', (operation, rows, isTouched, rowsAfter, message) => {
  open(white(rows, 4))
  gridLocationOperationProvider.setState(operation, true)
  // The result is true in all four cases, even when the operation is refused or no bead was
  // touched. The outcome has to be read from the size, the message and the pending tool.
  expect(runLocationOperation(isTouched ? { row: 1, column: 1 } : null)).toBe(true)
  // A changed size marks success: 299 rows become 300, while 300 stay 300. Success records one
  // undo step and ends the tool; otherwise the tool stays pending for another tap.
  const isDone = rows !== rowsAfter
  expect(openGridSize().rows).toBe(rowsAfter)
  expect(gridProvider.getState().history.undo).toHaveLength(isDone ? 1 : 0)
  expect(gridLocationOperationProvider.getState()).toBe(isDone ? null : operation)
  expect(shownMessage.getState()?.text).toBe(message)
})

test('the same tool again calls it off, another takes its place', () => {
  // Starts from null because an earlier test may leave a tool pending, as the refused operations
  // above do, and the first press would then call it off.
  const pending = (...pressed: GridLocationOperation[]) => {
    gridLocationOperationProvider.setState(null, true)
    pressed.forEach(toggleLocationOperation)
    return gridLocationOperationProvider.getState()
  }
  expect(pending('insertRow', 'insertRow')).toBeNull()
  expect(pending('insertRow', 'removeColumn')).toBe('removeColumn')
})

test('what can be taken away depends on what is left, and nothing can from a piece of sides', () => {
  open(white(3, 10))
  expect([canAddLines(), canRemoveLines('rows'), canRemoveLines('columns')]).toEqual([true, false, true])
  for (const layout of [triangleLayout, warpedSquareLayout, star5PinLayout]) {
    open(white(20, 20), 'warpedSquare', layout)
    expect([canAddLines(), canRemoveLines('rows')]).toEqual([false, false])
  }
})

test('a folded leaf grows and shrinks by whole turns, and never below its smallest size', () => {
  const leaf = (width: number, length: number) => applyGridTemplate([], leafEarringTemplate(width, length))
  open(leaf(5, 25), 'peyote', leafEarringLayout)
  // The changes run in sequence, each on the result of the one before. A row step here moves the
  // size by two rows and one column, from 55x36 to 53x35, whereas a column step moves it by two
  // columns and leaves the rows alone.
  const sizes = [addRowTop, removeRowBottom, addColumnRight, removeColumnLeft].map((change) => {
    change()
    return Object.values(openGridSize())
  })
  expect(sizes).toEqual([
    [55, 36],
    [53, 35],
    [53, 37],
    [53, 35],
  ])
  open(leaf(2, 15), 'peyote', leafEarringLayout)
  expect([removeRowBottom(), removeColumnLeft()]).toEqual([false, false])
})

test('a folded leaf grows where its band turns: no bead is lost, and a row taken away again leaves it as it was', () => {
  const leaf = applyGridTemplate([], leafEarringTemplate(5, 25))
  // Gives each bead its own colour, so that a lost one can be named: row 2, column 3 gets
  // `opaqueBlack` + 203. Empty cells stay 0, which keeps the outline of the leaf.
  const grid = mapCells(leaf, (colour, row, column) => colour && opaqueBlack + 100 * row + column)
  open(grid, 'peyote', leafEarringLayout)
  addRowTop()
  const beads = new Set(openGrid().flatMap((cells) => [...cells]))
  expect(grid.flatMap((cells) => [...cells]).filter((colour) => !beads.has(colour))).toEqual([])
  // The row was added at the top but is removed at the bottom. In a plain grid that would leave
  // all beads one row lower; here the grid must be equal again.
  removeRowBottom()
  expect(openGrid()).toEqual(grid)
})

test('a design of a single row can grow, but not be made', () => {
  open(white(1, 8))
  // Two rows are too few for a conversion, but growing from one row to two is accepted, because
  // the edit pipeline raises a side that does not shrink to the minimum before checking it.
  expect(convertBracelet({ style: 'loom', size: { rows: 2, columns: 8 } })).toBe('wrongSize')
  expect([addRowTop(), openGridSize().rows]).toEqual([true, 2])
})

test('a design that came too large can shrink, but not grow', () => {
  open(white(4, 400))
  // Adding a row fails because the 400 columns are still too many. When no side grows, the
  // pipeline caps each side at the maximum before the check, so 399 columns pass.
  expect([addRowTop(), addColumnRight(), removeColumnLeft(), removeRowBottom()]).toEqual([
    false,
    false,
    true,
    true,
  ])
})

test('a selection ends with the rows that it was made in', () => {
  open(white(4, 4))
  addRowTop()
  // Selects the last of the five rows, index 4, which no longer exists once undo has brought back
  // four rows.
  mainSelection.setState({ selectedCells: cellsWhere(5, 4, (row) => row === 4) })
  undo()
  expect(mainSelection.getState().selectedCells.size).toBe(0)
})

test('the stagger remembers the columns that were lost before it', () => {
  const shift = () => gridProvider.getState().columnPhaseShift
  open(white(4, 8), 'peyote')
  removeColumnLeft()
  expect(shift()).toBe(1)
  removeColumnLeft()
  // The shift wraps around after two columns: 0, 1, then 0 again. Undo returns it to 1 because
  // snapshots store the shift with the grid.
  expect(shift()).toBe(0)
  undo()
  expect(shift()).toBe(1)
})

test('only peyote switches between its own layout and none', () => {
  open(white(4, 4))
  togglePeyoteStagger()
  expect(staggerLayoutProvider.getState()).toBeNull()
  open(white(4, 4), 'peyote')
  togglePeyoteStagger()
  expect(staggerLayoutProvider.getState()?.segments).toHaveLength(1)
  togglePeyoteStagger()
  expect(staggerLayoutProvider.getState()).toBeNull()
  // Switching between no layout and the standard one moves no beads, so neither toggle may leave
  // an undo step.
  expect(gridProvider.getState().history.undo).toEqual([])
})

test('where its columns will lie otherwise, undo brings them back and nothing else', () => {
  open(white(4, 4), 'peyote')
  addColumnLeft()
  for (const layout of [staggerLayoutProvider.getState(), leafEarringLayout]) {
    applyStaggerLayout(layout)
    togglePeyoteStagger()
    expect(staggerLayoutProvider.getState()).toBeNull()
    undo()
    // Five columns prove that undo reverted just the toggle. Had the toggle recorded no step, undo
    // would have removed the inserted column and left four.
    expect([openGridSize().columns, staggerLayoutProvider.getState()]).toEqual([5, layout])
  }
})
