import type { CellReference } from '../basics/grid'
import { firstAxis, type OffsetAxis, phaseAt, type StaggerLayout } from './stagger-layout'
import type { StitchStyle } from './stitch-style'

/** The size of a grid and how its beads are sewn. */
export interface SewnGrid {
  readonly rows: number
  readonly columns: number
  readonly style: StitchStyle
  readonly layout: StaggerLayout
}

/** Rows or columns that are added and removed together: two for a two-drop. */
export function stitchUnitWidth({ segments }: StaggerLayout, axis: OffsetAxis, index: number): number {
  const along = segments.filter(({ pattern }) => pattern.axis === axis)
  const segment = along.find(({ start, end }) => start <= index && index <= end) ?? along[0]
  return Math.max(1, segment?.pattern.groupSize ?? 1)
}

const unstaggered: readonly StitchStyle[] = ['loom', 'triangle', 'herringbone']

/**
 * Where a bead goes when it is moved, pasted or pushed along, so that a straight line of beads stays straight:
 * a bead that lay half a bead aside and comes to a place that does not takes one step further. At the edge of
 * the grid it stops, or comes in again on the other side.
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
  if (!liesAside(source, from) || liesAside(target, to)) return target
  const next = (index: number, count: number) => {
    if (index === count - 1) return atEdge === 'stop' ? index : 0
    return index + 1
  }
  return axis === 'columns'
    ? { row: next(target.row, to.rows), column: target.column }
    : { row: target.row, column: next(target.column, to.columns) }
}

/** Half a bead lower, or further right, than the plain grid has it. */
export function liesAside({ row, column }: CellReference, { layout, rows, columns }: SewnGrid): boolean {
  return phaseAt(layout, row, column, rows, columns) === 'pos'
}
