/*
 * Drives the shared grid store with taps, strokes, named edits and whole grids, and checks what
 * undo, redo, colour order, stitch and listeners make of them. The stitch, mirrors, grid, history
 * and current colour are set anew before each test, since the stores outlive it. Comparisons with
 * toBe show that the same object is still or again in place, while toEqual only asks for equal
 * content after a real change.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { noBead, opaqueWhite } from '../../basics/argb'
import { columnCount, filledGrid, type Grid, gridFrom, withBead } from '../../basics/grid'
import { registerBuiltInBeadColours } from '../../colour/colour-database'
import { colorOrderHolder, setColorOrderFromList } from '../../colour/colour-order'
import { paletteProvider, setCurrentColour, setPaletteColours } from '../../colour/palette/palette-state'
import { colorCounts } from '../../colour/used-colours'
import { ropeLayout, straightLayout } from '../../stitch/stagger-layout'
import { resizedGrid } from '../operations/resize-grid'
import { beginWithGrid, runEdit, setGrid } from './edit-pipeline'
import type { EditName } from './edit-rules'
import { gridProvider, onGridChanged, openGrid } from './grid-store'
import { resetMirrors, toggleMirrorDirection } from './mirror-state'
import { paintCell } from './painting'
import { applyStaggerLayout, currentStitch, setEditorStitchStyle } from './stitch-state'
import { abandonStroke, beginStroke, endStroke, redo, undo } from './undo-steps'

const red = 0xffff0000
/**
 * Edits produce new grids and leave this one as it is, so the tests can share it and recognise it
 * by identity after an undo.
 */
const white = filledGrid(10, 10, opaqueWhite)
const undoSteps = () => gridProvider.getState().history.undo.length

/**
 * Paints with the current colour, as no other is passed. The stroke is left open for the caller to
 * end, abandon or interrupt, and later taps join it until then.
 */
function stroke(...cells: [row: number, column: number][]) {
  beginStroke()
  for (const [row, column] of cells) paintCell(row, column)
}

/** The red beads, as "row,column". */
const redBeads = (grid: Grid = openGrid()) =>
  grid.flatMap((cells, row) =>
    [...cells].flatMap((colour, column) => (colour === red ? `${row},${column}` : [])),
  )

beforeEach(() => {
  setEditorStitchStyle('loom')
  applyStaggerLayout(null)
  resetMirrors()
  beginWithGrid({ grid: white })
  setCurrentColour(red)
})

test('undo and redo go bead by bead for taps and stroke by stroke for strokes', () => {
  paintCell(0, 0)
  stroke([1, 0], [1, 1], [1, 2])
  endStroke()
  undo()
  expect(redBeads()).toEqual(['0,0'])
  undo()
  expect(openGrid()).toBe(white)
  redo()
  redo()
  expect(redBeads()).toEqual(['0,0', '1,0', '1,1', '1,2'])
})

test('what changes nothing leaves nothing to undo and keeps what can be redone', () => {
  paintCell(0, 0)
  paintCell(0, 1)
  // This leaves one step to redo, which the strokes below must not discard.
  undo()
  const before = gridProvider.getState()
  // The first cell is already red, and row -1 and column 10 lie outside the 10 x 10 grid, so
  // nothing changes.
  stroke([0, 0], [-1, 0], [0, 10])
  endStroke()
  expect(gridProvider.getState()).toBe(before)
  stroke([5, 5])
  // The same stroke paints the bead red and then white again, so as a whole it changes nothing and
  // its step has to vanish.
  paintCell(5, 5, opaqueWhite)
  endStroke()
  expect(gridProvider.getState()).toEqual(before)
})

test('an abandoned stroke leaves no trace, not even after it has ended', () => {
  paintCell(0, 0)
  paintCell(0, 1)
  undo()
  const before = gridProvider.getState()
  stroke([5, 5], [5, 6])
  // The stroke is still open here, while the second one below has already ended when it is
  // abandoned.
  abandonStroke()
  expect(gridProvider.getState()).toEqual(before)
  stroke([5, 5])
  endStroke()
  abandonStroke()
  expect(gridProvider.getState()).toEqual(before)
})

test('an older stroke cannot be abandoned once something else was painted', () => {
  stroke([5, 5])
  endStroke()
  paintCell(0, 0)
  // The tap in between makes this call do nothing. Otherwise it would take back a step that is no
  // longer the latest.
  abandonStroke()
  expect(redBeads()).toEqual(['0,0', '5,5'])
})

test('a finger that paints on after an undo begins a new step', () => {
  stroke([5, 5])
  // The stroke has not ended yet. Both beads painted after this undo belong to one new step, so
  // the count is 1 and not 2.
  undo()
  paintCell(6, 6)
  paintCell(6, 7)
  endStroke()
  expect(undoSteps()).toBe(1)
  undo()
  expect(openGrid()).toBe(white)
})

test('the last fifty steps can be taken back', () => {
  // Each tap colours a fresh cell, row by row, up to row 5, column 0 for tap 50. That makes one
  // step more than the history holds.
  for (let tap = 0; tap < 51; tap++) paintCell(Math.floor(tap / 10), tap % 10)
  expect(undoSteps()).toBe(50)
})

// For each edit: whether it can be undone, is mirrored, leaves locked holes empty, and calls the
// listeners of onGridChanged. Only paint, fill and paste are mirrored, and only clearPattern
// leaves no step.
test.each<[EditName, { undo: boolean; mirrored: boolean; keepsHoles: boolean; tells: boolean }]>([
  ['paint', { undo: true, mirrored: true, keepsHoles: true, tells: false }],
  ['erase', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['fill', { undo: true, mirrored: true, keepsHoles: true, tells: true }],
  ['paste', { undo: true, mirrored: true, keepsHoles: true, tells: false }],
  ['repeatRows', { undo: true, mirrored: false, keepsHoles: true, tells: false }],
  ['moveSelection', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['transformSelection', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['mirrorGrid', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['copyStarSide', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['shiftPattern', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['resize', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['convert', { undo: true, mirrored: false, keepsHoles: true, tells: true }],
  ['replaceColours', { undo: true, mirrored: false, keepsHoles: true, tells: false }],
  ['replaceGrid', { undo: true, mirrored: false, keepsHoles: true, tells: false }],
  ['clearPattern', { undo: false, mirrored: false, keepsHoles: true, tells: true }],
])('%s on a locked shape with a mirror', (name, expected) => {
  applyStaggerLayout(straightLayout('russianLeafEarring', { requiresEmptyCellLock: true }))
  toggleMirrorDirection('leftToRight')
  // The hole has to be in the starting grid, because the lock protects cells that are empty before
  // the edit.
  beginWithGrid({ grid: withBead(white, 0, 0, noBead) })
  const [hears, sees] = [vi.fn(), vi.fn()]
  const stopListening = [onGridChanged(hears), gridProvider.subscribe(sees)]
  // The edit fills the hole at 0,0, which must stay empty, and the bead at 1,0, whose mirror image
  // in ten columns is at 1,9.
  runEdit(name, (grid) => withBead(withBead(grid, 0, 0, red), 1, 0, red))
  for (const stop of stopListening) stop()
  // Mirroring and restoring the holes must not show as separate changes: subscribers see one
  // update per edit.
  expect(sees).toHaveBeenCalledOnce()
  const [firstRow, secondRow] = openGrid()
  expect({
    undo: undoSteps() === 1,
    mirrored: secondRow[9] === red,
    keepsHoles: firstRow[0] === noBead,
    tells: hears.mock.calls.length === 1,
  }).toEqual(expected)
})

test('undo brings back how a converted design was sewn, but not a layout chosen since', () => {
  setEditorStitchStyle('brick')
  const style = 'peyote'
  runEdit('convert', (grid) => grid.slice(0, 5), { stitch: { style, layout: null, isLocked: false } })
  paintCell(0, 0)
  applyStaggerLayout(ropeLayout)
  // This takes back only the painted bead, so the rope layout chosen after it stays. The next undo
  // reverts the conversion, with its style and its five rows.
  undo()
  expect(currentStitch()).toEqual({ style, layout: ropeLayout, isLocked: true })
  undo()
  expect([currentStitch().style, openGrid()]).toEqual(['brick', white])
  redo()
  expect([currentStitch().style, openGrid().length]).toEqual([style, 5])
})

test('colours that come back have their letters again, unless the user has chosen others since', () => {
  const [green, blue] = [0xff00ff00, 0xff0000ff]
  const order = () => colorOrderHolder.getState().colorOrder
  beginWithGrid({ grid: gridFrom([[red, green, blue, blue]]) })
  setColorOrderFromList([red, green, blue])
  paintCell(0, 0, green)
  // The only red bead is gone, so red leaves the order and the others move up.
  expect(order()).toEqual([green, blue])
  undo()
  expect(order()).toEqual([red, green, blue])
  beginStroke()
  paintCell(0, 0, green)
  paintCell(0, 1, red)
  endStroke()
  // Red vanished with the first bead and came back with the second, so it is now last. Undoing the
  // whole stroke still restores its first place.
  expect(order()).toEqual([green, blue, red])
  undo()
  expect(order()).toEqual([red, green, blue])
  paintCell(0, 0, green)
  setColorOrderFromList([blue, green])
  undo()
  // The order was chosen after the bead was painted, so undo keeps it and adds the returning red
  // at the end.
  expect(order()).toEqual([blue, green, red])
})

test('undo brings back the side rows of a triangle with its beads', () => {
  const sideRows = () => gridProvider.getState().triangleSideRowCount
  beginWithGrid({ grid: filledGrid(3, 35), triangleSideRowCount: 7 })
  // Seven side rows go with 35 columns and 35 with 665. Both values change in one step, so that
  // undo cannot leave a count that does not match the grid.
  runEdit('resize', (grid) => resizedGrid(grid, 3, 665), { triangleSideRowCount: 35 })
  expect([columnCount(openGrid()), sideRows()]).toEqual([665, 35])
  undo()
  expect([columnCount(openGrid()), sideRows()]).toEqual([35, 7])
})

test('a grid takes the place of another when it has three full rows and columns', () => {
  const small = filledGrid(2, 10)
  // Nine rows have ten columns and the last has nine. Both this grid and the one with two rows are
  // ignored without an undo step.
  const uneven = [...white.slice(1), new Uint32Array(9)]
  for (const grid of [small, uneven]) setGrid(grid)
  expect([openGrid(), undoSteps()]).toEqual([white, 0])
  // Three by three is the smallest grid that is accepted.
  setGrid(filledGrid(3, 3), { pushUndo: false })
  expect([openGrid().length, undoSteps()]).toEqual([3, 0])
})

test('a grid holds one white: blank beads become the white bead that is painted', async () => {
  await registerBuiltInBeadColours()
  const satinWhite = 0xfffbfafd
  const colours = () => [...colorCounts(openGrid())]
  paintCell(0, 0)
  setColorOrderFromList([opaqueWhite, red])
  setPaletteColours([noBead, red, satinWhite])
  paintCell(5, 5, satinWhite)
  // One tap changes the tapped bead and the 98 other white ones, which leaves 99 of the new white
  // beside the single red.
  expect(colours()).toEqual([
    [red, 1],
    [satinWhite, 99],
  ])
  // The new white takes over the place of the old one, and with it the letter.
  expect(colorOrderHolder.getState().colorOrder).toEqual([satinWhite, red])
  const { history } = gridProvider.getState()
  paintCell(5, 5, opaqueWhite)
  // The grid already has its white, so painting the other one changes nothing and the history
  // stays the same object.
  expect(gridProvider.getState().history).toBe(history)

  // All 99 beads changed in one step, so a single undo brings back the old white and its place in
  // the order.
  undo()
  expect(colours()).toEqual([
    [red, 1],
    [opaqueWhite, 99],
  ])
  expect(colorOrderHolder.getState().colorOrder).toEqual([opaqueWhite, red])
  // The palette keeps the white that was painted, even though the grid no longer has it.
  expect(paletteProvider.getState().colours).toEqual([noBead, red, satinWhite])
})
