/*
 * Checks that mirroring follows the screen rather than the grid: first the lookup from screen side
 * to mirror direction for each quarter turn, then a real selection in a grid turned by one
 * quarter.
 */
import { expect, test } from 'vitest'
import { gridFrom } from '../../basics/grid'
import { cellsWhere } from '../../stitch/cell-mask'
import { beginWithGrid } from '../state/edit-pipeline'
import { openGrid } from '../state/grid-store'
import { mainSelection } from '../state/selection-store'
import { directionFrom, mirrorSelectionOnScreen } from './screen-mirrors'
import { gridRotationProvider } from './view-transform'

test.each([
  [0, 'topToBottom', 'leftToRight', 'bottomToTop', 'rightToLeft'],
  [1, 'leftToRight', 'bottomToTop', 'rightToLeft', 'topToBottom'],
  [2, 'bottomToTop', 'rightToLeft', 'topToBottom', 'leftToRight'],
  [3, 'rightToLeft', 'topToBottom', 'leftToRight', 'bottomToTop'],
])('a view turned by %i quarters copies from where the user sees it', (turns, top, left, bottom, right) => {
  const seen = (['top', 'left', 'bottom', 'right'] as const).map((side) => directionFrom(side, turns))
  expect(seen).toEqual([top, left, bottom, right])
})

test('a selection is turned over as it is seen', () => {
  const [a, b, c] = [0xff000001, 0xff000002, 0xff000003]
  const rows = [
    [a, b, b],
    [c, b, b],
    [b, b, b],
  ]
  beginWithGrid({ grid: gridFrom(rows) })
  // The selection is one column wide and holds a above c, so only a mirror that swaps rows can
  // change it.
  mainSelection.setState({ selectedCells: cellsWhere(3, 3, (row, column) => row < 2 && column === 0) })
  gridRotationProvider.setState(1, true)
  // One quarter turn swaps the axes: false mirrors across the single column, which leaves a in
  // place, and true swaps the rows, which brings c up.
  mirrorSelectionOnScreen(false)
  expect(openGrid()[0][0]).toBe(a)
  mirrorSelectionOnScreen(true)
  expect(openGrid()[0][0]).toBe(c)
})
