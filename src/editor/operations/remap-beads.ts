import { isEmptyBeadColor } from '../../basics/argb'
import { type CellReference, filledGrid, type Grid, type GridCell } from '../../basics/grid'
import { halfStepStaggerCorrection, type SewnGrid } from '../../stitch/stagger-remap'

/**
 * Moves every bead to the cell that `targetOf` returns, and half a stitch further where that keeps straight lines of
 * beads straight. Beads outside the grid are lost; other cells get the fill colour.
 */
export function remapBeads(
  grid: Grid,
  from: SewnGrid,
  to: SewnGrid,
  targetOf: (cell: CellReference) => CellReference | null,
  fill: GridCell,
  atEdge?: 'stop' | 'wrap',
): Grid {
  const next = filledGrid(to.rows, to.columns, fill)
  // In reverse order, so that a bead stopped at the edge is replaced by the one that belongs there.
  for (let row = from.rows - 1; row >= 0; row--) {
    for (let column = from.columns - 1; column >= 0; column--) {
      const colour = grid[row][column]
      if (isEmptyBeadColor(colour)) continue
      const cell = { row, column }
      const wanted = targetOf(cell)
      if (!wanted) continue
      const target = halfStepStaggerCorrection(cell, from, wanted, to, atEdge)
      if (next[target.row]?.[target.column] !== undefined) next[target.row][target.column] = colour
    }
  }
  return next
}
