/*
 * Checks the conversion between values and item indices, including clamping and rounding, and the
 * text of a value with its unit.
 */
import { expect, test } from 'vitest'
import { type WheelRange, wheelItemCount, wheelItemOf, wheelValueOf, wheelValueText } from './wheel-values'

const halves = { min: 1, max: 10, step: 0.5 }
const grams = { min: 0, max: 100, step: 0.1 }

// For 3.26 the index is 2.26 / 0.5 = 4.52, rounded to 5, which reads back as 1 + 5 * 0.5 = 3.5.
test.each<[string, WheelRange, number, number, number]>([
  ['between two items the nearer one', halves, 3.26, 5, 3.5],
  ['above the range the last one', halves, 99, 18, 10],
  ['below the range the first one', halves, -4, 0, 1],
  ['tenths stay exact', grams, 0.3, 3, 0.3],
  ['so do large ones', grams, 57.3, 573, 57.3],
])('%s', (_, range, value, item, shown) => {
  expect(wheelItemOf(range, value)).toBe(item)
  expect(wheelValueOf(range, item)).toBe(shown)
})

// Nine units in halves are 18 steps, but 19 items.
test('both ends are items', () => {
  expect(wheelItemCount(halves)).toBe(19)
  expect(wheelItemCount(grams)).toBe(1001)
})

test.each([
  [12, 0, 'cm', '12 cm'],
  [1.26, 2, '"', '1.26"'],
  [2.5, 1, undefined, '2.5'],
])('%d with %d decimals in %s reads %s', (value, decimals, unit, text) => {
  expect(wheelValueText(value, decimals, unit)).toBe(text)
})
