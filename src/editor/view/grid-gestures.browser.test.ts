/*
 * Drives the grid with touches and a pen in a real browser and checks the painted beads, the view
 * and the undo steps. Each call of touch names the fingers that are down from then on, and a call
 * without arguments lifts them all. The setup builds a new frame and grid for every test, with red
 * as the colour and pan mode off, so positions can be computed from rows and columns.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { filledGrid, gridFrom, withBead } from '../../basics/grid'
import { paletteProvider, setCurrentColour } from '../../colour/palette/palette-state'
import { mainDropPreview } from '../state/clipboard-content'
import { beginWithGrid } from '../state/edit-pipeline'
import { gridProvider, openGrid } from '../state/grid-store'
import { mainSelection } from '../state/selection-store'
import { fillModeProvider, setEyeDropperMode, setPanMode, setSelectMode } from '../state/tool-modes'
import { acceptBeads, beadDragProvider } from './bead-drag'
import { handleGridGestures } from './grid-gestures'
import { cellUnder } from './open-canvas'
import { drawWithPen, type Finger, touch } from './real-fingers.fixture'
import { gridView, showGridView } from './view-transform'

const red = 0xffff0000
let stop: () => void
/** These tests depend on how long a finger rests, so they can fail on a busy machine. */
const timingSensitive = { retry: 2 }

/** Ten rows of ten beads, each 24.8 pixels wide and 32 high, in the centre of 400 by 800 pixels. */
beforeEach(() => {
  document.body.innerHTML =
    '<div style="position: fixed; width: 400px; height: 800px; touch-action: none"></div>'
  stop = handleGridGestures(document.body.firstElementChild as HTMLElement)
  beginWithGrid({ grid: filledGrid(10, 10) })
  showGridView({ x: 0, y: 0, scale: 20 })
  setCurrentColour(red)
  setPanMode(false)
})
afterEach(() => stop())

/**
 * Counts from the centre of the frame, which lies between beads 4 and 5, hence 4.5. Row 2, column
 * 1 is at x = 200 - 86.8 = 113.2 and y = 400 - 80 = 320.
 */
const middleOf = (row: number, column: number) =>
  [200 + 24.8 * (column - 4.5), 400 + 32 * (row - 4.5)] as const
/**
 * Lists the red beads as "row,column" from top to bottom, whatever the order of painting. An empty
 * array drops a bead from the list.
 */
const painted = () =>
  openGrid().flatMap((cells, row) =>
    [...cells].flatMap((colour, column) => (colour === red ? `${row},${column}` : [])),
  )
const undoSteps = () => gridProvider.getState().history.undo.length

test('a finger paints when it touches, and everything on its way', async () => {
  await touch(middleOf(2, 1))
  expect(painted()).toEqual(['2,1'])
  // The finger jumps over six columns at once, so the beads between must be filled in by the
  // stroke.
  await touch(middleOf(2, 7))
  await touch()
  expect(painted()).toEqual(['2,1', '2,2', '2,3', '2,4', '2,5', '2,6', '2,7'])
  expect(undoSteps()).toBe(1)
})

test(
  'a second finger takes the begun stroke back and zooms about the middle between both',
  timingSensitive,
  async () => {
    const [left, right] = [middleOf(4, 2), middleOf(4, 6)]
    await touch(left)
    await touch(middleOf(5, 2))
    expect(painted()).toEqual(['4,2', '5,2'])
    // The stroke is younger than a second when the other finger arrives, so it is cancelled and
    // not kept.
    await touch(left, right)
    expect(painted()).toEqual([])
    await touch(middleOf(4, 0), middleOf(4, 8))
    // The fingers were 4 columns apart and are now 8, so the scale doubles from 20 to 40.
    expect(gridView().scale).toBeCloseTo(40, 0)
    const [x, y] = middleOf(4, 4)
    // Column 4 is midway between the fingers and must stay in place. cellUnder counts from the
    // centre of the view, so half the frame size is subtracted.
    expect(cellUnder({ x: x - 200, y: y - 400 })).toEqual({ row: 4, column: 4 })
    // The finger that remains after a pinch must not start to paint.
    await touch(middleOf(4, 0))
    await touch()
    expect(painted()).toEqual([])
    expect(undoSteps()).toBe(0)
  },
)

test(
  'in pan mode a finger moves the view, a tap paints, and a finger that rests first paints its way',
  timingSensitive,
  async () => {
    setPanMode(true)
    await touch(middleOf(0, 0))
    await touch(middleOf(3, 0))
    // The move that passes the threshold only gives up the touch. This further one, 32 pixels
    // down, moves the view, which is why more than 30 is expected below.
    await touch(middleOf(4, 0))
    // The finger rests before it is lifted, so that the view does not glide on.
    await new Promise((resolve) => setTimeout(resolve, 100))
    await touch()
    expect(gridView().y).toBeGreaterThan(30)
    expect(painted()).toEqual([])

    showGridView({ x: 0, y: 0, scale: 20 })
    await touch(middleOf(9, 9))
    await touch()
    expect(painted()).toEqual(['9,9'])

    await touch(middleOf(1, 1))
    // Waits until the resting finger has painted its bead. Moving earlier would pan the view
    // instead.
    await expect.poll(painted).toContain('1,1')
    await touch(middleOf(1, 3))
    await touch()
    expect(painted()).toEqual(['1,1', '1,2', '1,3', '9,9'])
    // The tap and the held stroke are one step each, and panning adds none.
    expect(undoSteps()).toBe(2)
  },
)

test('a pen paints even while fingers move the view', async () => {
  setPanMode(true)
  await drawWithPen(middleOf(5, 1), middleOf(5, 4))
  expect(painted()).toEqual(['5,1', '5,2', '5,3', '5,4'])
})

test('the eye dropper takes the colour on which the finger leaves; filling goes on in one step', async () => {
  const blue = 0xff0000ff
  // Row 0 is red, row 1 empty, row 2 blue, and the rows below are empty.
  const line = (row: number) => Array.from({ length: 10 }, () => [red, 0, blue][row] ?? 0)
  beginWithGrid({ grid: gridFrom(Array.from({ length: 10 }, (_, row) => line(row))) })
  setEyeDropperMode(true)
  await touch(middleOf(0, 2))
  await touch(middleOf(2, 2))
  await touch()
  // The finger came down on red and left on blue, so blue counts. Picking a colour is not an undo
  // step.
  expect([paletteProvider.getState().current, undoSteps()]).toEqual([blue, 0])

  setCurrentColour(red)
  fillModeProvider.setState(true)
  await touch(middleOf(2, 4))
  await touch(middleOf(1, 4))
  await touch()
  fillModeProvider.setState(false)
  // Filling turns the 10 blue beads red, then the 10 of the empty row. With the 10 that were red
  // already this makes 30. The blue row kept row 1 apart from the empty rows below, so those stay
  // empty.
  expect([painted().length, undoSteps()]).toEqual([30, 1])
})

test('two quick taps take the colour below; on two beads or an empty place they paint', async () => {
  // Sends the touch and the release without waiting in between, to be quick enough for a double
  // tap.
  const tap = (at: Finger) => Promise.all([touch(at), touch()])
  await tap(middleOf(3, 3))
  await tap(middleOf(3, 4))
  expect(painted()).toEqual(['3,3', '3,4'])
  await Promise.all([tap(middleOf(7, 7)), tap(middleOf(7, 7))])
  expect(painted()).toEqual(['3,3', '3,4', '7,7'])

  const blue = 0xff0000ff
  setCurrentColour(blue)
  await Promise.all([tap(middleOf(3, 3)), tap(middleOf(3, 3))])
  expect(painted()).toEqual(['3,3', '3,4', '7,7'])
  // The three steps are the beads painted above. The double tap on the red bead leaves neither
  // blue paint nor a step of its own.
  expect(undoSteps()).toBe(3)
  expect(paletteProvider.getState().current).toBe(red)
})

test('a finger selects beads, moves them as the preview shows, and carries them to another grid after a rest', async () => {
  beginWithGrid({ grid: withBead(filledGrid(10, 10), 2, 2, red) })
  setSelectMode(true)
  await touch(middleOf(1, 1))
  await touch(middleOf(4, 4))
  await touch()
  expect(mainSelection.getState().selectedCells.size).toBe(9)

  await touch(middleOf(2, 2))
  await touch(middleOf(4, 5))
  // The finger went 2 rows down and 3 columns to the right, which takes the corner of the
  // selection from row 1, column 1 to row 3, column 4.
  expect(mainDropPreview.getState()?.origin).toEqual({ row: 3, column: 4 })
  await touch()
  expect(painted()).toEqual(['2,2', '4,5'])

  const other = document.body.appendChild(document.createElement('div'))
  other.style.cssText = 'position: fixed; left: 0; top: 0; width: 40px; height: 40px'
  // This target shows no preview of its own and only records the calls.
  const target = { hover: () => false, leave: vi.fn(), drop: vi.fn() }
  const refuse = acceptBeads(other, target)
  await touch(middleOf(2, 2))
  // The beads can leave the grid only after the finger has rested, so the test waits for the drag
  // to begin.
  await expect.poll(beadDragProvider.getState).not.toBeNull()
  await touch([20, 20])
  await touch()
  refuse()
  expect(target.drop).toHaveBeenCalledOnce()
  expect(target.drop.mock.lastCall![0].cells).toHaveLength(9)
  expect(target.leave).toHaveBeenCalledOnce()
  // The one step is the move within the grid. Carrying beads to the other target changes nothing
  // here.
  expect(undoSteps()).toBe(1)
})
