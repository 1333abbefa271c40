import type { Point } from '../../basics/rect'
import { roundHalfUp } from '../../basics/rounding'
import { firstAxis, type OffsetAxis, phaseAt, staggerOffset } from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'

/** The true position of a bead, in beads. Shifted rows and columns have fractions. */
export function beadPosition(grid: SewnGrid, row: number, column: number): Point {
  return {
    x: column + staggerAlong(grid, 'rows', row, column),
    y: row + staggerAlong(grid, 'columns', row, column),
  }
}

/** The cell of the nearest bead. It may be outside the grid. */
export function cellNearest(grid: SewnGrid, { x, y }: Point) {
  const row = roundHalfUp(y)
  const column = roundHalfUp(x)
  return {
    row: roundHalfUp(y - staggerAlong(grid, 'columns', row, column)),
    column: roundHalfUp(x - staggerAlong(grid, 'rows', row, column)),
  }
}

function staggerAlong(
  { layout, rows, columns }: SewnGrid,
  axis: OffsetAxis,
  row: number,
  column: number,
): number {
  return firstAxis(layout) === axis ? staggerOffset(phaseAt(layout, row, column, rows, columns)) : 0
}
