/*
 * Checks the pure calculations behind the decorations, without rendering or timers.
 */
import { expect, test } from 'vitest'
import { changeDecorations, cupCount, revealDecorations } from './page-decorations'

test('the number of cups grows towards the last pages', () => {
  // cupCount returns -1 for the first page, which means no cups, so negative values are raised to
  // 0.
  expect([0, 1, 2, 3, 4, 5].map((page) => Math.max(0, cupCount(page)))).toEqual([0, 0, 1, 2, 3, 2])
})

test('on a page change the tubes slide out, change, and slide in again', () => {
  expect(revealDecorations(0).map(({ delayMs, change }) => [delayMs, change.counter])).toEqual([
    [0, 1],
    [250, 2],
    [500, 3],
  ])
  const steps = changeDecorations(1)
  expect(steps.map(({ delayMs, change }) => [delayMs, change.counter])).toEqual([
    [0, 1],
    [400, undefined],
    [600, 2],
    [800, 3],
  ])
  // Page 1 skips the first two tubes, so the list begins with the third.
  expect(steps[1].change.shownTubes?.at(0)).toBe('assets/images/tube_3.png')
})
