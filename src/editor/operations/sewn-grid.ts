import type { Point } from '../../basics/rect'
import { roundHalfUp } from '../../basics/rounding'
import { firstAxis, type OffsetAxis, phaseAt, staggerOffset } from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'

/** Where a bead really lies, counted in beads: rows or columns that are pushed lie between the others. */
export function beadPosition(grid: SewnGrid, row: number, column: number): Point {
  return { x: column + push(grid, 'rows', row, column), y: row + push(grid, 'columns', row, column) }
}

/** The cell whose bead lies nearest. It may lie outside the grid. */
export function cellNearest(grid: SewnGrid, { x, y }: Point) {
  const row = roundHalfUp(y)
  const column = roundHalfUp(x)
  return {
    row: roundHalfUp(y - push(grid, 'columns', row, column)),
    column: roundHalfUp(x - push(grid, 'rows', row, column)),
  }
}

function push({ layout, rows, columns }: SewnGrid, axis: OffsetAxis, row: number, column: number): number {
  return firstAxis(layout) === axis ? staggerOffset(phaseAt(layout, row, column, rows, columns)) : 0
}
