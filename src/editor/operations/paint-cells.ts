import type { CellReference, Grid, GridCell } from '../../basics/grid'

/** A bead and its cell. */
export interface PlacedBead extends CellReference {
  readonly colour: GridCell
}

/** Sets these beads. Those outside the grid are ignored. */
export function withBeads(grid: Grid, beads: readonly PlacedBead[]): Grid {
  const next = grid.slice()
  for (const { row, column, colour } of beads) {
    if (next[row]?.[column] === undefined) continue
    if (next[row] === grid[row]) next[row] = grid[row].slice()
    next[row][column] = colour
  }
  return next
}
