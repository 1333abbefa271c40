/*
 * Compares both roundings at halves; -0.4 must give 0, as `toEqual` distinguishes -0.
 */
import { expect, test } from 'vitest'
import { roundAway, roundHalfUp } from './rounding'

test.each([
  [2.5, 3, 3],
  [-2.5, -3, -2],
  [-0.4, 0, 0],
])('%f rounds to %i, with halves upwards to %i', (value, away, up) => {
  expect([roundAway(value), roundHalfUp(value)]).toEqual([away, up])
})
