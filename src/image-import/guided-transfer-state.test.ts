/*
 * Checks making a pattern of a photograph, from the first conversion to the import into the open
 * design or a new one. A hand-operated converter and fake timers let a case change settings while
 * a conversion is pending, and then see which requests were sent. The cases share the global
 * editor stores, so the setup restores the stitch and the grid before each case.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { columnCount, filledGrid, gridFrom, rowCount, withBead } from '../basics/grid'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { beginWithGrid } from '../editor/state/edit-pipeline'
import { gridProvider, openGrid } from '../editor/state/grid-store'
import { currentDesignProvider } from '../editor/state/open-design'
import { currentStitch, restoreStitch, stitchOf } from '../editor/state/stitch-state'
import { toggleGridOpacity, tracingImageProvider } from '../editor/state/tracing-image'
import { undo } from '../editor/state/undo-steps'
import { newDesignDocument } from '../model/design-document'
import { type GuidedTransfer, startGuidedTransfer } from './guided-transfer-state'
import { intoNewDesign, intoOpenDesign, withColoursOf } from './import-pattern'
import type { ConversionRequest, PatternSamplingResult } from './photo-conversion'

const blue = 0xff1a2129
const red = 0xffff0000
const photo = { width: 1600, height: 1200 }

beforeEach(async () => {
  await registerBuiltInBeadColours()
  vi.useFakeTimers()
  restoreStitch(stitchOf('loom', null))
  // A loom grid of 20 by 20 blue beads is refitted to 29 rows and 50 columns for this photograph,
  // which is where the sizes below come from.
  beginWithGrid({ grid: filledGrid(20, 20, blue) })
})
afterEach(() => vi.useRealTimers())

/** Converts only when `answer` is called. Returns red beads, and none in the first cell. */
function slowConverter() {
  const waiting: (() => void)[] = []
  const asked: ConversionRequest[] = []
  const convert = (request: ConversionRequest) =>
    new Promise<PatternSamplingResult>((resolve) => {
      asked.push(request)
      // Colour 0 means no bead here, so the import has one cell in which the old bead must
      // survive.
      const grid = withBead(filledGrid(request.rows, request.columns, red), 0, 0, 0)
      waiting.push(() => resolve({ grid, usedColors: [red] }))
    })
  const answer = async () => {
    // 500 ms is longer than the debounce of 400 ms, so a delayed request has been sent before the
    // oldest one waiting is answered.
    await vi.advanceTimersByTimeAsync(500)
    waiting.shift()?.()
    await vi.advanceTimersByTimeAsync(500)
  }
  return { converter: { convert, close: () => {} }, answer, asked }
}

const sizeOf = ({ state }: GuidedTransfer) => {
  const { grid } = state.getState().settings.piece
  return [rowCount(grid), columnCount(grid)]
}

test('what changes while a pattern is made leads to one more pattern, and that one is shown', async () => {
  const { converter, answer, asked } = slowConverter()
  const transfer = startGuidedTransfer(intoOpenDesign().piece, photo, converter)
  // Lets the first request go out with 29 rows, before the size changes.
  await vi.advanceTimersByTimeAsync(0)
  transfer.resize(30, 50)
  transfer.resize(31, 50)
  await answer()
  await answer()
  await answer()
  // 30 is missing because the loop reads the settings anew after a conversion, when they are
  // already at 31.
  expect(asked.map(({ rows }) => rows)).toEqual([29, 31])
  expect(rowCount(transfer.state.getState().lastPattern!.piece.grid)).toBe(31)
})

test('who imports right after a change gets the pattern of that change', async () => {
  const { converter, answer, asked } = slowConverter()
  const transfer = startGuidedTransfer(intoOpenDesign().piece, photo, converter)
  await answer()
  transfer.change({ targetColorCount: 3 })
  // Called before the debounce has passed, so it has to start the conversion itself instead of
  // waiting for the timer.
  const finished = transfer.finish()
  await answer()
  expect((await finished)?.settings.targetColorCount).toBe(3)
  expect(asked.map(({ targetColorCount }) => targetColorCount)).toEqual([10, 3])
})

test('the picture keeps its shape when beads lie down, unless its size was chosen', () => {
  const transfer = startGuidedTransfer(intoOpenDesign().piece, photo, slowConverter().converter)
  const sizes = [sizeOf(transfer)]
  for (const style of ['brick', 'loom'] as const) {
    transfer.changeStitch(style)
    sizes.push(sizeOf(transfer))
  }
  // From here the size is the user's choice, so the change to brick keeps 40 by 50 instead of
  // fitting again.
  transfer.resize(40, 50)
  transfer.changeStitch('brick')
  expect([...sizes, sizeOf(transfer)]).toEqual([
    [29, 50],
    [20, 20],
    [29, 50],
    [40, 50],
  ])
})

test('the open design stays as it is until the import, which one undo takes back', async () => {
  const before = openGrid()
  const goal = intoOpenDesign()
  const { converter, answer } = slowConverter()
  const transfer = startGuidedTransfer(goal.piece, photo, converter)
  await answer()
  transfer.close()
  expect([openGrid(), gridProvider.getState().history.undo]).toEqual([before, []])

  const { piece } = transfer.state.getState().lastPattern!
  // Toggled so that the check for 1 below shows that the import resets the opacity.
  toggleGridOpacity()
  await goal.apply({ ...piece, style: 'brick' })
  // Where the photograph is transparent, the old bead is kept, as in the preview.
  expect([rowCount(openGrid()), ...openGrid()[0].slice(0, 2)]).toEqual([29, blue, red])
  expect([openGrid(), currentStitch().style]).toEqual([piece.grid, 'brick'])
  expect(tracingImageProvider.getState().gridOpacity).toBe(1)
  undo()
  expect([openGrid(), currentStitch().style]).toEqual([before, 'loom'])
})

test('from the home page a pattern begins a design of its own, when unsaved beads may go', async () => {
  vi.useRealTimers()
  const saved = newDesignDocument({
    id: 'rose',
    name: 'Rose',
    grid: openGrid(),
    stitchStyle: 'loom',
    createdAt: new Date(),
  })
  currentDesignProvider.setState(saved, true)
  const confirm = vi.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  // The triangle stitch of the current piece becomes peyote in the goal, as the stitch after the
  // import shows.
  const { piece, apply } = intoNewDesign({ style: 'triangle', layout: null }, confirm)
  const pattern = { ...piece, grid: filledGrid(3, 3, red) }

  expect(await apply(pattern)).toBe(false)
  expect([openGrid()[0][0], currentStitch().style, currentDesignProvider.getState()]).toEqual([
    blue,
    'loom',
    saved,
  ])
  expect(await apply(pattern)).toBe(true)
  expect([openGrid(), currentStitch().style, currentDesignProvider.getState()]).toEqual([
    pattern.grid,
    'peyote',
    null,
  ])
})

test('where a pattern has no colour the beads stay, and a locked shape gets no new ones', () => {
  const grid = gridFrom([[blue, 0, blue, 0]])
  const pattern = gridFrom([[red, red, 0, 0]])
  // Cells with a pattern colour take it, also over an empty cell; where the pattern has 0, the
  // blue bead or the gap remains.
  expect([...withColoursOf(grid, pattern)[0]]).toEqual([red, red, blue, 0])
  // With a locked shape the second cell is empty and stays empty, although the pattern offers red.
  expect([...withColoursOf(grid, pattern, true)[0]]).toEqual([red, 0, blue, 0])
})
