/*
 * Checks where a released wheel comes to rest and how far it may be pushed beyond its ends.
 */
import { expect, test } from 'vitest'
import { releaseWheel, wheelPosition, withinBounce } from './wheel-motion'

// A flick adds 0.45 times its speed: 4 + 20 * 0.45 = 13. Results beyond 0 or 20 are clamped.
test.each([
  ['let go between two items', 4.4, 0, 4],
  ['a flick rolls on', 4, 20, 13],
  ['a hard flick stops at the end', 4, 500, 20],
  ['and at the start', 4, -500, 0],
])('%s', (_, at, speed, end) => {
  const turn = releaseWheel(at, speed, 20)
  expect(turn.to).toBe(end)
  expect(wheelPosition(turn, 0)).toBeCloseTo(at)
  expect(wheelPosition(turn, 4)).toBeCloseTo(end)
})

test('a wheel gives way beyond its ends, by less than one item', () => {
  expect(withinBounce(20.5, 20)).toBeGreaterThan(20)
  expect(withinBounce(90, 20)).toBeLessThan(21)
  expect(withinBounce(-90, 20)).toBeGreaterThan(-1)
  expect(withinBounce(7.3, 20)).toBe(7.3)
})
