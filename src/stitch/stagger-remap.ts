import type { CellReference } from '../basics/grid'
import { firstAxis, type OffsetAxis, phaseAt, type StaggerLayout } from './stagger-layout'
import type { StitchStyle } from './stitch-style'

/** The size of a grid and its stitch. */
export interface SewnGrid {
  readonly rows: number
  readonly columns: number
  readonly style: StitchStyle
  readonly layout: StaggerLayout
}

/** The number of rows or columns that are added and removed together: two for a two-drop. */
export function stitchUnitWidth({ segments }: StaggerLayout, axis: OffsetAxis, index: number): number {
  const along = segments.filter(({ pattern }) => pattern.axis === axis)
  const segment = along.find(({ start, end }) => start <= index && index <= end) ?? along[0]
  return Math.max(1, segment?.pattern.groupSize ?? 1)
}

const unstaggered: readonly StitchStyle[] = ['loom', 'triangle', 'herringbone']

/**
 * Corrects the target of a bead that is moved, pasted or shifted, so that a straight line of beads stays straight: a
 * bead from a shifted row or column moves one step further when the target is not shifted. At the edge of the grid it
 * stops or wraps around.
 */
export function halfStepStaggerCorrection(
  source: CellReference,
  from: SewnGrid,
  target: CellReference,
  to: SewnGrid,
  atEdge: 'stop' | 'wrap' = 'stop',
): CellReference {
  const axis = firstAxis(to.layout)
  if (!axis || axis !== firstAxis(from.layout) || unstaggered.includes(to.style)) return target
  if (!isShiftedCell(source, from) || isShiftedCell(target, to)) return target
  const next = (index: number, count: number) => {
    if (index === count - 1) return atEdge === 'stop' ? index : 0
    return index + 1
  }
  return axis === 'columns'
    ? { row: next(target.row, to.rows), column: target.column }
    : { row: target.row, column: next(target.column, to.columns) }
}

/** Whether the cell is shifted by half a bead, down or to the right. */
export function isShiftedCell({ row, column }: CellReference, { layout, rows, columns }: SewnGrid): boolean {
  return phaseAt(layout, row, column, rows, columns) === 'pos'
}
