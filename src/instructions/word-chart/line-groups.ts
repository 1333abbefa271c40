import { type CellReference, rowCount } from '../../basics/grid'
import { layoutOf, type Piece, pieceGeometry } from '../../stitch/piece'
import { firstAxis, type OffsetAxis, type StaggerLayout } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'

/** Neighbouring rows or columns. `end` is exclusive. */
export interface Band {
  readonly start: number
  readonly end: number
}

/** The offset of each row or column from the plain grid, as it is drawn. */
function lineShifts(geometry: StitchGeometry, axis: OffsetAxis): number[] {
  return Array.from({ length: geometry[axis] }, (_, line) =>
    axis === 'rows' ? geometry.cellOffset(line, 0).x : geometry.cellOffset(0, line).y,
  )
}

export function dropCountOf(layout: StaggerLayout): number {
  return Math.max(1, layout.segments[0]?.pattern.groupSize ?? 1)
}

/**
 * The number of the group in which each row or column is woven. Neighbouring lines with the same offset form a group.
 * Lower ones have odd numbers, so that a row of peyote is woven in two passes, the upper beads first.
 */
export const lineGroups = (piece: Piece, axis: OffsetAxis): readonly number[] =>
  groupsOfLines(pieceGeometry(piece), axis)

export function groupsOfLines(geometry: StitchGeometry, axis: OffsetAxis): readonly number[] {
  const shifts = lineShifts(geometry, axis)
  const levels = new Set(shifts)
  if (levels.size !== 2) {
    const drops = geometry.staggerLayout ? dropCountOf(geometry.staggerLayout) : 1
    return shifts.map((_, line) => Math.floor(line / drops))
  }
  const upper = Math.min(...levels)
  let group = shifts[0] === upper ? 0 : 1
  return shifts.map((shift, line) => {
    if (line > 0 && shift !== shifts[line - 1]) group++
    return group
  })
}

/** Combines neighbouring lines with the same key. */
export function bandsOf(keys: readonly (string | number)[]): Band[] {
  const starts = [...keys.keys()].filter((line) => line === 0 || keys[line] !== keys[line - 1])
  return starts.map((start, index) => ({ start, end: starts[index + 1] ?? keys.length }))
}

/** The rows of brick stitch that are woven together. */
export function rowBands(piece: Piece): Band[] {
  const layout = layoutOf(piece)
  if (firstAxis(layout) === 'columns') {
    const drops = dropCountOf(layout)
    return bandsOf(piece.grid.map((_, row) => Math.floor(row / drops)))
  }
  const shifts = lineShifts(pieceGeometry(piece), 'rows')
  return bandsOf(shifts.map((shift, row) => `${rowSegmentIndex(layout, row)} ${shift}`))
}

function rowSegmentIndex({ segments }: StaggerLayout, row: number): number {
  return segments.findIndex(
    ({ start, end, pattern }) => pattern.axis === 'rows' && start <= row && row <= end,
  )
}

/** The numbers of beads that are picked up at once: neighbours of the same group. */
export function beadGroupSizes(beads: readonly CellReference[], groupOf: readonly number[]): number[] {
  const sizes: number[] = []
  beads.forEach(({ column }, index) => {
    if (index > 0 && groupOf[column] === groupOf[beads[index - 1].column]) sizes[sizes.length - 1]++
    else sizes.push(1)
  })
  return sizes
}

const groupedStitches: readonly string[] = ['peyote', 'brick']
const leaves: readonly string[] = ['leafEarring', 'russianLeafEarring']

/** Whether a new session shows beads grouped as they are picked up. */
export function pickupGroupingDefault({ style, layout }: Pick<Piece, 'style' | 'layout'>): boolean {
  if (!groupedStitches.includes(style)) return true
  const axis = style === 'peyote' ? 'columns' : 'rows'
  const segment = layoutOf({ style, layout }).segments.find(({ pattern }) => pattern.axis === axis)
  return (segment?.pattern.groupSize ?? 1) >= 2
}

/** Whether the piece may have beads that are picked up together. */
export function pickupGroupingOffered(piece: Piece): boolean {
  const layout = layoutOf(piece)
  if (leaves.includes(layout.variant)) return false
  if (groupedStitches.includes(piece.style)) return true
  if (layout.variant === 'custom' && firstAxis(layout) === 'rows') {
    return rowCount(piece.grid) > 0 && rowBands(piece).some(({ start, end }) => end - start > 1)
  }
  return dropCountOf(layout) > 1
}
