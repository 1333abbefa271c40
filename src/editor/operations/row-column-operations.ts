import { type CellReference, type Grid, type GridCell, smallestGridSide } from '../../basics/grid'
import type { OffsetAxis } from '../../stitch/stagger-layout'
import { type SewnGrid, stitchUnitWidth } from '../../stitch/stagger-remap'
import { remapBeads } from './remap-beads'

/** One stitch of new rows or columns before the one with this index; behind all of them at the end. */
export function withLinesInserted(
  grid: Grid,
  sewn: SewnGrid,
  axis: OffsetAxis,
  at: number,
  fill: GridCell,
): Grid {
  const width = stitchUnitWidth(sewn.layout, axis, at)
  const wider = { ...sewn, [axis]: sewn[axis] + width }
  return remapBeads(
    grid,
    sewn,
    wider,
    moveLines(axis, (line) => (line < at ? line : line + width)),
    fill,
  )
}

/** Without the stitch of rows or columns at this index. A grid that would become too small stays as it is. */
export function withLinesRemoved(
  grid: Grid,
  sewn: SewnGrid,
  axis: OffsetAxis,
  at: number,
  fill: GridCell,
): Grid {
  const width = stitchUnitWidth(sewn.layout, axis, at)
  const count = sewn[axis] - width
  if (count < smallestGridSide) return grid
  const first = Math.min(at, count)
  const move = (line: number) => (line < first ? line : line < first + width ? null : line - width)
  return remapBeads(grid, sewn, { ...sewn, [axis]: count }, moveLines(axis, move), fill)
}

function moveLines(axis: OffsetAxis, move: (line: number) => number | null) {
  return ({ row, column }: CellReference): CellReference | null => {
    const line = move(axis === 'rows' ? row : column)
    if (line === null) return null
    return axis === 'rows' ? { row: line, column } : { row, column: line }
  }
}
