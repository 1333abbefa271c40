import { isEmptyBeadColor } from '../../basics/argb'
import { type CellReference, filledGrid, type Grid, type GridCell } from '../../basics/grid'
import { halfStepStaggerCorrection, type SewnGrid } from '../../stitch/stagger-remap'

/**
 * Every bead goes to the row and column that it is sent to, and half a stitch further where only that keeps
 * a straight line of beads straight. Beads that leave the grid are lost; other cells hold the fill colour.
 */
export function remapBeads(
  grid: Grid,
  from: SewnGrid,
  to: SewnGrid,
  send: (cell: CellReference) => CellReference | null,
  fill: GridCell,
  atEdge?: 'stop' | 'wrap',
): Grid {
  const next = filledGrid(to.rows, to.columns, fill)
  // Backwards: a bead that is stopped at the edge gives way to the one that belongs there.
  for (let row = from.rows - 1; row >= 0; row--) {
    for (let column = from.columns - 1; column >= 0; column--) {
      const colour = grid[row][column]
      if (isEmptyBeadColor(colour)) continue
      const cell = { row, column }
      const wanted = send(cell)
      if (!wanted) continue
      const target = halfStepStaggerCorrection(cell, from, wanted, to, atEdge)
      if (next[target.row]?.[target.column] !== undefined) next[target.row][target.column] = colour
    }
  }
  return next
}
