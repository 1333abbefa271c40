import { isEmptyBeadColor, noBead } from '../../basics/argb'
import { columnCount, type Grid, type GridCell, gridFrom, mapCells } from '../../basics/grid'
import { isShiftedCell, type SewnGrid } from '../../stitch/stagger-remap'
import { remapBeads } from './remap-beads'

/** Shifts all beads. Those pushed over an edge are lost or wrap around. */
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
 * Shifts the colours within the unchanged outline of a piece. Cells that receive no colour keep theirs; colours that
 * wrap around stay within their own row or column.
 */
export function withColoursShifted(
  grid: Grid,
  sewn: SewnGrid,
  by: { readonly rows: number; readonly columns: number },
  atEdge: 'stop' | 'wrap',
): Grid {
  if (atEdge === 'wrap')
    return by.rows ? withColumnsRotated(grid, by.rows) : withRowsRotated(grid, by.columns)
  const shifted = withPatternShifted(grid, sewn, by, noBead, 'stop')
  return mapCells(grid, (old, row, column) => (isEmptyBeadColor(old) ? old : shifted[row][column] || old))
}

function withRowsRotated(grid: Grid, by: number): Grid {
  return gridFrom(grid.map((cells) => rotatedBeads([...cells], by)))
}

function withColumnsRotated(grid: Grid, by: number): Grid {
  const columns = Array.from({ length: columnCount(grid) }, (_, column) =>
    rotatedBeads(
      grid.map((cells) => cells[column]),
      by,
    ),
  )
  return mapCells(grid, (_, row, column) => columns[column][row])
}

/** Rotates the colours of a row or column by this number of beads. */
function rotatedBeads(line: readonly GridCell[], by: number): GridCell[] {
  const beads = line.filter((colour) => !isEmptyBeadColor(colour))
  let place = -by
  const next = () => beads[((place++ % beads.length) + beads.length) % beads.length]
  return line.map((colour) => (isEmptyBeadColor(colour) ? colour : next()))
}

/**
 * Lowers the high columns of peyote by one bead and moves their last bead to the top, so that they become the low
 * columns.
 */
export function withHighColumnsLowered(grid: Grid, sewn: SewnGrid): Grid {
  const keepsShape = sewn.layout.requiresEmptyCellLock
  const lowered = keepsShape ? withColumnsRotated(grid, 1) : grid.map((_, row) => grid.at(row - 1)!)
  return mapCells(grid, (colour, row, column) =>
    isShiftedCell({ row, column }, sewn) ? colour : lowered[row][column],
  )
}
