import { expect, test } from 'vitest'
import { applyOpeningZoom } from './opening-view'
import { gridView } from './view-transform'

const smallPhone = { width: 304, height: 608 }
const phone = { width: 350, height: 780 }
const desk = { width: 1220, height: 660 }

/** The middle of a piece of so many Delicas lies in the middle of the view unless the view begins with its corner. */
test.each([
  ['a small piece is shown whole', [20, 15], phone, 11.4, false, false],
  ['also on a large screen', [40, 21], desk, 7.9, false, false],
  ['a tiny one is not blown up', [3, 3], desk, 20, false, false],
  ['a bracelet begins at its top', [150, 11], phone, 12, false, true],
  ['one that lies across begins at its left', [11, 150], phone, 12, true, false],
  ['a leaf whose part would be hardly larger is shown whole', [53, 35], smallPhone, 5.5, false, false],
  ['the largest still has beads', [300, 300], phone, 4, true, true],
] as const)('%s', (_, [rows, columns], view, scale, beginsLeft, beginsAbove) => {
  applyOpeningZoom({ width: 1.24 * columns, height: 1.6 * rows }, view)
  const { x, y, scale: shown } = gridView()
  expect(shown).toBeCloseTo(scale, 0)
  expect([x > 0, y > 0]).toEqual([beginsLeft, beginsAbove])
})
