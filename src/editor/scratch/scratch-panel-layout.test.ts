/*
 * Checks the pane's size calculations with fixed areas, without rendering anything.
 */
import { expect, test } from 'vitest'
import { clampFloatingRect, dockedWidth, fittedScale, initialFloatingRect } from './scratch-panel-layout'

// 700 gives 0.72 × 700 = 504, while 899 would give 647 and is capped at 560. From 1200 the share
// falls from 0.5 to 0.38, and 1600 meets the cap of 600.
test.each([
  [599, 599],
  [700, 504],
  [899, 560],
  [1000, 500],
  [1200, 456],
  [1600, 600],
])('beside a grid in an area %i wide the pane takes %i', (width, expected) => {
  expect(dockedWidth({ width, height: 800 })).toBe(expected)
})

test('a floating window fits a phone, and some of it always stays in view', () => {
  const phone = { width: 390, height: 844 }
  const rect = initialFloatingRect(phone)
  expect(rect).toEqual({ left: 12, top: 12, width: 366, height: 0.42 * 844 })
  // 112 pixels must stay in view: 112 − 366 = −254 at the left, and 844 − 112 = 732 at the bottom.
  expect(clampFloatingRect({ ...rect, left: -900, top: 900 }, phone)).toMatchObject({ left: -254, top: 732 })
})

test('the scratch grid is shown whole with some room around it', () => {
  // The height is the tighter side: 320 / 16 = 20, times 0.7 is 14.
  expect(fittedScale({ width: 400, height: 320 }, { width: 12.4, height: 16 })).toBe(14)
})
