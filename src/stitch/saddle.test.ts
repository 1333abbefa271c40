/*
 * Pins foldedPoint for one bead: side 0 folds down, so a negative y ends up raised.
 */
import { expect, test } from 'vitest'
import { foldedPoint, saddleSides } from './saddle'

test('the first bead of a warped square of two side rows', () => {
  const reach = Math.hypot(1.4807, 2.4409)
  const point = foldedPoint({ x: 1.8, y: -1.24 }, saddleSides[0], reach)
  expect(point).toEqual({ x: 1.8, y: expect.closeTo(1.2679, 3), z: expect.closeTo(-0.7427, 3) })
})
