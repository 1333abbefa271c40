/*
 * Checks rectangle and lasso selection on a small drawing with known bead centres, including the
 * edges and a line that runs round twice.
 */
import { expect, test } from 'vitest'
import { type CellMask, cellsWhere } from './cell-mask'
import { type BeadDrawing, cellsInLasso, cellsInRect } from './cells-in-region'

/** Four rows of four beads, each two wide and high. */
const loom: BeadDrawing = {
  // The centres lie at 1, 3, 5 and 7 in both directions.
  cellsWhere: (isInside) => cellsWhere(4, 4, (row, column) => isInside(2 * column + 1, 2 * row + 1)),
}

const list = (cells: CellMask) => {
  const found: string[] = []
  cells.forEach((row, column) => {
    found.push(`${row},${column}`)
  })
  return found.join(' ')
}

test('a rectangle selects the beads whose centre it contains, including its left edge but not its right', () => {
  // x runs from 1 to below 5, so centres 1 and 3 count and 5 does not.
  expect(list(cellsInRect(loom, { left: 1, top: 1, width: 4, height: 2 }))).toBe('0,0 0,1')
})

test('a lasso that crosses itself selects the beads inside both loops', () => {
  const square = [
    { x: 2, y: 2 },
    { x: 6, y: 2 },
    { x: 6, y: 6 },
    { x: 2, y: 6 },
  ]
  expect(list(cellsInLasso(loom, square))).toBe('1,1 1,2 2,1 2,2')
  // Each inner bead is wound round twice; any count but zero is inside.
  expect(list(cellsInLasso(loom, [...square, ...square]))).toBe('1,1 1,2 2,1 2,2')
  expect(cellsInLasso(loom, square.slice(0, 2)).size).toBe(0)
})
