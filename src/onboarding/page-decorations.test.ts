import { expect, test } from 'vitest'
import { changeDecorations, cupCount, revealDecorations } from './page-decorations'

test('cups gather towards the end', () => {
  expect([0, 1, 2, 3, 4, 5].map((page) => Math.max(0, cupCount(page)))).toEqual([0, 0, 1, 2, 3, 2])
})

test('a page change empties the edge, changes the tubes outside and brings two back', () => {
  expect(revealDecorations(0).map(({ after, change }) => [after, change.counter])).toEqual([
    [0, 1],
    [250, 2],
    [500, 3],
  ])
  const steps = changeDecorations(1)
  expect(steps.map(({ after, change }) => [after, change.counter])).toEqual([
    [0, 1],
    [400, undefined],
    [600, 2],
    [800, 3],
  ])
  expect(steps[1].change.shownTubes?.at(0)).toBe('assets/images/tube_3.png')
})
