/*
 * Checks that edits share unchanged rows, that sizes have limits, and that derived values are
 * computed once per grid object.
 */
import { expect, test, vi } from 'vitest'
import { filledGrid, gridFrom, isValidGridSize, perGrid, withBead } from './grid'

test('changing a bead copies its row alone and leaves the old grid as it was', () => {
  const before = filledGrid(3, 3, 1)
  const after = withBead(before, 1, 2, 5)
  expect([after[1][2], before[1][2]]).toEqual([5, 1])
  expect([after[0] === before[0], after[1] === before[1]]).toEqual([true, false])
  // Writing the colour already there returns the same object, so identity shows that nothing
  // changed.
  expect(withBead(after, 1, 2, 5)).toBe(after)
})

// 301 by 3 is only 903 cells, so it fails on the side limit of 300, not on the cell limit.
test.each([
  [3, 3, true],
  [2, 3, false],
  [300, 300, true],
  [301, 3, false],
])('a grid of %i rows and %i columns can be edited: %s', (rows, columns, valid) => {
  expect(isValidGridSize(rows, columns)).toBe(valid)
})

test('values derived from a grid are cached', () => {
  const derive = vi.fn((grid: readonly Uint32Array[]) => grid.length)
  const rows = perGrid(derive)
  const grid = gridFrom([[1], [2]])
  expect([rows(grid), rows(grid)]).toEqual([2, 2])
  expect(derive).toHaveBeenCalledOnce()
})
