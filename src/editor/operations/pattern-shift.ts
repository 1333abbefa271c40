import type { Grid, GridCell } from '../../basics/grid'
import type { SewnGrid } from '../../stitch/stagger-remap'
import { remapBeads } from './remap-beads'

/** All beads moved along. Those pushed over an edge are lost, or come in again on the other side. */
export function withPatternShifted(
  grid: Grid,
  sewn: SewnGrid,
  { rows, columns }: { readonly rows: number; readonly columns: number },
  fill: GridCell,
  atEdge: 'stop' | 'wrap',
): Grid {
  const wrapped = (index: number, count: number) =>
    atEdge === 'wrap' ? ((index % count) + count) % count : index
  return remapBeads(
    grid,
    sewn,
    sewn,
    ({ row, column }) => ({
      row: wrapped(row + rows, sewn.rows),
      column: wrapped(column + columns, sewn.columns),
    }),
    fill,
    atEdge,
  )
}

/** Every other column of peyote one bead lower, its last bead on top: high columns become low ones. */
export function withEvenColumnsLowered(grid: Grid): Grid {
  return grid.map((cells, row) => {
    const above = grid.at(row - 1)!
    return cells.map((colour, column) => (column % 2 === 0 ? above[column] : colour))
  })
}
