/*
 * Drives a guided transfer from its start to the import with fake timers and a converter that
 * answers on demand, so each test decides when a pattern is ready. The tests work on the app's
 * shared grid, stitch and undo state, which is why a loom grid of 20 by 20 blue beads is laid down
 * anew before each one. They check that changes made during a run are merged, that the open design
 * stays untouched until the import, and how pattern colours merge into existing beads.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { filledGrid, gridFrom, rowCount } from '../basics/grid'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { beginWithGrid } from '../editor/state/edit-pipeline'
import { gridProvider, openGrid } from '../editor/state/grid-store'
import { currentStitch, restoreStitch, stitchOf } from '../editor/state/stitch-state'
import { undo } from '../editor/state/undo-steps'
import { startGuidedTransfer } from './guided-transfer-state'
import { importPattern, pieceForPhoto, withColoursOf } from './import-pattern'
import type { ConversionRequest, PatternSamplingResult } from './photo-conversion'

const blue = 0xff1a2129
const red = 0xffff0000

beforeEach(async () => {
  await registerBuiltInBeadColours()
  vi.useFakeTimers()
  restoreStitch(stitchOf('loom', null))
  beginWithGrid({ grid: filledGrid(20, 20, blue) })
})
afterEach(() => vi.useRealTimers())

/** Answers when it is told to. */
function slowConverter() {
  // Requests that are still unanswered, oldest first; `answer` resolves one per call and does
  // nothing when none is left.
  const waiting: (() => void)[] = []
  const sizes: number[] = []
  const convert = ({ rows, columns }: ConversionRequest) =>
    new Promise<PatternSamplingResult>((resolve) => {
      sizes.push(rows)
      waiting.push(() => resolve({ grid: filledGrid(rows, columns, red), usedColors: [red] }))
    })
  // The first 500 ms outlast the settle time of 400 ms, so a delayed run has asked by then. The
  // second wait lets the resolved promise reach the state and a follow-up run send its request.
  const answer = async () => {
    await vi.advanceTimersByTimeAsync(500)
    waiting.shift()?.()
    await vi.advanceTimersByTimeAsync(500)
  }
  return { converter: { convert, close: () => {} }, answer, sizes }
}

test('what changes while a pattern is made leads to one more pattern, and that one is shown', async () => {
  const { converter, answer, sizes } = slowConverter()
  const transfer = startGuidedTransfer(pieceForPhoto(), { width: 1600, height: 1200 }, converter)
  // Lets the first run get past its await and ask for the fitted size. Without this, it would read
  // the state after the resizes and ask for 31 rows at once.
  await vi.advanceTimersByTimeAsync(0)
  transfer.resize(30, 50)
  transfer.resize(31, 50)
  await answer()
  await answer()
  await answer()
  // The fitted 29 rows, then only the last of the two resizes; 30 is never asked for. The third
  // answer would have shown a needless extra run.
  expect(sizes).toEqual([29, 31])
  expect(rowCount(transfer.state.getState().result!.grid)).toBe(31)
})

test('the open design stays as it is until the import, which one undo takes back', async () => {
  const before = openGrid()
  const { converter, answer } = slowConverter()
  const transfer = startGuidedTransfer(pieceForPhoto(), { width: 1600, height: 1200 }, converter)
  transfer.change({ piece: { ...transfer.state.getState().piece, style: 'brick', layout: null } })
  await answer()
  await answer()
  transfer.close()
  expect([openGrid(), currentStitch().style, gridProvider.getState().history.undo]).toEqual([
    before,
    'loom',
    [],
  ])

  // Closing stops the runs but keeps the last result in the state, so it can still be imported.
  importPattern(transfer.state.getState().result!)
  expect([rowCount(openGrid()), openGrid()[0][0], currentStitch().style]).toEqual([29, red, 'brick'])
  undo()
  expect([openGrid(), currentStitch().style]).toEqual([before, 'loom'])
})

test('a triangle gives way to peyote only when a pattern is imported', () => {
  restoreStitch(stitchOf('triangle', null))
  expect(pieceForPhoto().style).toBe('peyote')
  expect(currentStitch().style).toBe('triangle')
})

test('where a pattern has no colour the beads stay, and a locked shape gets no new ones', () => {
  // Cell by cell: red replaces blue, red fills the empty cell, blue stays under 0, and empty stays
  // empty. Locked, the second cell stays 0.
  const grid = gridFrom([[blue, 0, blue, 0]])
  const pattern = gridFrom([[red, red, 0, 0]])
  expect([...withColoursOf(grid, pattern)[0]]).toEqual([red, red, blue, 0])
  expect([...withColoursOf(grid, pattern, true)[0]]).toEqual([red, 0, blue, 0])
})
