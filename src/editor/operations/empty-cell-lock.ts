import { isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'

/**
 * Accepts new colours but neither adds nor removes beads: a cell that is empty before or after the edit keeps its old
 * content.
 */
export function preserveLockedEmptyCells(grid: Grid, proposed: Grid): Grid {
  return proposed.map((cells, row) => {
    const old = grid[row]
    if (!old || cells === old) return cells
    return cells.map((colour, column) =>
      column < old.length && (isEmptyBeadColor(colour) || isEmptyBeadColor(old[column]))
        ? old[column]
        : colour,
    )
  })
}
