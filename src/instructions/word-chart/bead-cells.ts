/*
 * Finds the cells of a grid that hold a bead, one at a time, by row or by column. Cells outside
 * the grid count as empty, so rows may differ in length and an index of -1 gives an empty list.
 */
import { isEmptyBeadColor, noBead } from '../../basics/argb'
import type { CellReference, Grid } from '../../basics/grid'

export function isBead(grid: Grid, row: number, column: number): boolean {
  return !isEmptyBeadColor(grid[row]?.[column] ?? noBead)
}

/** Ordered from left to right. */
export function beadsOfRow(grid: Grid, row: number): CellReference[] {
  const beads: CellReference[] = []
  grid[row]?.forEach((colour, column) => {
    if (!isEmptyBeadColor(colour)) beads.push({ row, column })
  })
  return beads
}

/** Ordered from top to bottom. */
export function beadsOfColumn(grid: Grid, column: number): CellReference[] {
  const beads: CellReference[] = []
  for (let row = 0; row < grid.length; row++) if (isBead(grid, row, column)) beads.push({ row, column })
  return beads
}
