import { beforeEach, expect, test } from 'vitest'
import { opaqueWhite } from '../../colour/argb'
import { setCurrentColour } from '../../colour/palette/palette-state'
import { filledGrid, type Grid } from '../../model/grid'
import { abandonStroke, beginStroke, beginWithGrid, endStroke, redo, undo } from './edit-pipeline'
import { gridProvider, openGrid } from './grid-store'
import { paintCell } from './painting'

const red = 0xffff0000
const white = filledGrid(10, 10, opaqueWhite)
const undoSteps = () => gridProvider.getState().history.undo.length
const redoSteps = () => gridProvider.getState().history.redo.length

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
  undo()
  stroke([0, 0], [-1, 0], [0, 10])
  endStroke()
  expect([undoSteps(), redoSteps()]).toEqual([1, 1])
})

test('an abandoned stroke leaves no trace, not even after it has ended', () => {
  paintCell(0, 0)
  paintCell(0, 1)
  undo()
  const before = gridProvider.getState()
  stroke([5, 5], [5, 6])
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
  abandonStroke()
  expect(redBeads()).toEqual(['0,0', '5,5'])
})

test('a finger that paints on after an undo begins a new step', () => {
  stroke([5, 5])
  undo()
  paintCell(6, 6)
  paintCell(6, 7)
  endStroke()
  expect(undoSteps()).toBe(1)
  undo()
  expect(openGrid()).toBe(white)
})

test('the last fifty steps can be taken back', () => {
  for (let tap = 0; tap < 51; tap++) paintCell(Math.floor(tap / 10), tap % 10)
  expect(undoSteps()).toBe(50)
})
