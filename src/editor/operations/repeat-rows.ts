import type { Grid } from '../../basics/grid'

/** Repeats the rows from `first` to `last` down to the end of the grid. */
export function withRowsRepeated(grid: Grid, first: number, last: number): Grid {
  const pattern = grid.slice(first, last + 1)
  return grid.map((cells, row) => (row > last ? pattern[(row - last - 1) % pattern.length] : cells))
}
