/*
 * Checks the fit into a box of 400 by 300. In the first row the scale is min(400 / 800, 300 / 200)
 * = 0.5, which gives 400 by 100 and a top of (300 - 100) / 2 = 100.
 */
import { expect, test } from 'vitest'
import { containRect } from './contain-rect'

test.each([
  ['a wide picture touches both sides', 800, 200, 1, [0, 100, 400, 100]],
  ['a tall one top and bottom', 100, 200, 1, [125, 0, 150, 300]],
  ['a factor leaves a margin', 800, 200, 0.5, [100, 125, 200, 50]],
  ['nothing has no place', 0, 200, 1, [0, 0, 0, 0]],
])('%s', (_, width, height, factor, [left, top, shownWidth, shownHeight]) => {
  expect(containRect(width, height, { width: 400, height: 300 }, factor)).toEqual({
    left,
    top,
    width: shownWidth,
    height: shownHeight,
  })
})
