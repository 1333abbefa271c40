/*
 * Checks how sizes are rounded and limited, and how a source picture's size becomes the starting
 * choice.
 */
import { expect, test } from 'vitest'
import { formatSizeCm, measuredSize, roundSizeCm } from './product-size'

// 3.26 / 0.5 is 6.52, which rounds to 7 halves, or 3.5; 3.24 gives 6.48, so 6 halves, or 3. A
// missing size becomes 0, the mark for unknown.
test.each([
  [3.26, 3.5],
  [3.24, 3],
  [250, 100],
  [0, 0],
  [undefined, 0],
])('%s cm is chosen as %s', (size, chosen) => expect(roundSizeCm(size)).toBe(chosen))

test('the measured size is taken over, an unknown one is left to the picture', () => {
  const sizeCm = { width: 5.24, height: 2.62 }
  expect(measuredSize({ sizeCm })).toEqual({ widthCm: 5, heightCm: 2.5, sizeManual: false })
  expect(measuredSize({})).toEqual({ widthCm: 0, heightCm: 0, sizeManual: false })
  expect([formatSizeCm(5), formatSizeCm(0)]).toEqual(['5.0', '~'])
})
