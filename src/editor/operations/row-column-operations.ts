import { type CellReference, type Grid, type GridCell, smallestGridSide } from '../../basics/grid'
import { type OffsetAxis, type StaggerLayout, withLinesAtEnd } from '../../stitch/stagger-layout'
import { type SewnGrid, stitchUnitWidth } from '../../stitch/stagger-remap'
import { remapBeads } from './remap-beads'

/** Rows or columns that come and go together: a folded leaf changes by two, so that its rows keep their middle. */
function linesAtOnce({ layout }: SewnGrid, axis: OffsetAxis, at: number): number {
  const isFoldedLeaf = layout.variant === 'leafEarring' && layout.requiresEmptyCellLock
  return isFoldedLeaf && axis === 'columns' && at === 0 ? 2 : stitchUnitWidth(layout, axis, at)
}

/** How the others are sewn once one stitch of rows or columns is there, or has gone. */
export function layoutWithLines(
  sewn: SewnGrid,
  axis: OffsetAxis,
  at: number,
  change: 'inserted' | 'removed',
): StaggerLayout {
  const lines = linesAtOnce(sewn, axis, at) * (change === 'inserted' ? 1 : -1)
  if (at === 0) return withLinesAtEnd(sewn.layout, axis, 'first', lines)
  const isLast = at >= sewn[axis] - (change === 'inserted' ? 0 : 1)
  return isLast ? withLinesAtEnd(sewn.layout, axis, 'last', lines) : sewn.layout
}

/** One stitch of new rows or columns before the one with this index; behind all of them at the end. */
export function withLinesInserted(
  grid: Grid,
  sewn: SewnGrid,
  axis: OffsetAxis,
  at: number,
  fill: GridCell,
): Grid {
  const width = linesAtOnce(sewn, axis, at)
  const layout = layoutWithLines(sewn, axis, at, 'inserted')
  const wider = { ...sewn, layout, [axis]: sewn[axis] + width }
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
  const width = linesAtOnce(sewn, axis, at)
  const count = sewn[axis] - width
  if (count < smallestGridSide) return grid
  const first = Math.min(at, count)
  const move = (line: number) => (line < first ? line : line < first + width ? null : line - width)
  const layout = layoutWithLines(sewn, axis, at, 'removed')
  return remapBeads(grid, sewn, { ...sewn, layout, [axis]: count }, moveLines(axis, move), fill)
}

function moveLines(axis: OffsetAxis, move: (line: number) => number | null) {
  return ({ row, column }: CellReference): CellReference | null => {
    const line = move(axis === 'rows' ? row : column)
    if (line === null) return null
    return axis === 'rows' ? { row: line, column } : { row, column: line }
  }
}
