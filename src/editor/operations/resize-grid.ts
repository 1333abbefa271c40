import { filledGrid, type Grid, type GridCell } from '../../basics/grid'

/** Resizes the grid: beads keep their place from the top left, new cells get the fill colour. */
export function resizedGrid(grid: Grid, rows: number, columns: number, fill?: GridCell): Grid {
  const next = filledGrid(rows, columns, fill)
  for (const [row, cells] of grid.slice(0, rows).entries()) next[row].set(cells.subarray(0, columns))
  return next
}
