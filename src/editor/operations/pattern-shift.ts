import { isEmptyBeadColor, noBead } from '../../basics/argb'
import { columnCount, type Grid, type GridCell, gridFrom, mapCells } from '../../basics/grid'
import { liesAside, type SewnGrid } from '../../stitch/stagger-remap'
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

/**
 * The colours moved along within a shape that stays as it is. Where none arrives, the old one stays; those that come
 * in again turn within the beads of their own row or column.
 */
export function withShapeFilledAnew(
  grid: Grid,
  sewn: SewnGrid,
  by: { readonly rows: number; readonly columns: number },
  atEdge: 'stop' | 'wrap',
): Grid {
  if (atEdge === 'wrap') return by.rows ? withColumnsTurned(grid, by.rows) : withRowsTurned(grid, by.columns)
  const shifted = withPatternShifted(grid, sewn, by, noBead, 'stop')
  return mapCells(grid, (old, row, column) => (isEmptyBeadColor(old) ? old : shifted[row][column] || old))
}

function withRowsTurned(grid: Grid, by: number): Grid {
  return gridFrom(grid.map((cells) => turnedBeads([...cells], by)))
}

function withColumnsTurned(grid: Grid, by: number): Grid {
  const columns = Array.from({ length: columnCount(grid) }, (_, column) =>
    turnedBeads(
      grid.map((cells) => cells[column]),
      by,
    ),
  )
  return mapCells(grid, (_, row, column) => columns[column][row])
}

/** Each bead takes the colour of the one so many before it, counted in beads and round. */
function turnedBeads(line: readonly GridCell[], by: number): GridCell[] {
  const beads = line.filter((colour) => !isEmptyBeadColor(colour))
  let place = -by
  const next = () => beads[((place++ % beads.length) + beads.length) % beads.length]
  return line.map((colour) => (isEmptyBeadColor(colour) ? colour : next()))
}

/** The columns of peyote that lie high, one bead lower and their last bead on top: they become the low ones. */
export function withHighColumnsLowered(grid: Grid, sewn: SewnGrid): Grid {
  const keepsShape = sewn.layout.requiresEmptyCellLock
  const lowered = keepsShape ? withColumnsTurned(grid, 1) : grid.map((_, row) => grid.at(row - 1)!)
  return mapCells(grid, (colour, row, column) =>
    liesAside({ row, column }, sewn) ? colour : lowered[row][column],
  )
}
