import type { CellReference, Grid, GridCell } from '../../basics/grid'

/** A bead and where it lies or is to lie. */
export interface PlacedBead extends CellReference {
  readonly colour: GridCell
}

/** The grid with these beads in it; those outside are left out. */
export function withBeads(grid: Grid, beads: readonly PlacedBead[]): Grid {
  const next = grid.slice()
  for (const { row, column, colour } of beads) {
    if (next[row]?.[column] === undefined) continue
    if (next[row] === grid[row]) next[row] = grid[row].slice()
    next[row][column] = colour
  }
  return next
}
