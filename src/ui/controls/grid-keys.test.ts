/*
 * Checks where keys move the focus in a grid of 10 tiles whose last row has only two, so that
 * moves past the end are covered.
 */
import { expect, test } from 'vitest'
import { tileAfterKey } from './grid-keys'

/** 0 1 2 3 / 4 5 6 7 / 8 9 */
const grid = { count: 10, columns: 4, rowsPerPage: 5, rightToLeft: false }

// Page Down from 2 stops at 6, because column 2 has no tile in the last row.
test.each([
  ['ArrowRight', 3, 4],
  ['ArrowRight', 9, 9],
  ['ArrowUp', 6, 2],
  ['ArrowDown', 5, 9],
  ['ArrowDown', 6, 6],
  ['Home', 6, 4],
  ['End', 8, 9],
  ['Control+End', 1, 9],
  ['PageDown', 1, 9],
  ['PageDown', 2, 6],
  ['PageUp', 9, 1],
  ['a', 5, null],
])('%s leads from tile %i to %s', (keys, tile, next) => {
  const key = keys.replace('Control+', '')
  expect(tileAfterKey({ key, ctrlKey: key !== keys }, tile, grid)).toBe(next)
})

test('where the page is read from the right, the next tile lies to the left', () => {
  expect(tileAfterKey({ key: 'ArrowLeft', ctrlKey: false }, 4, { ...grid, rightToLeft: true })).toBe(5)
})
