/*
 * Inserts, removes and shifts rows and columns of the open grid, and switches the stagger of
 * peyote. Insertions and removals are first described as a `LineChange` on the sewn grid, which
 * `changeLines` then applies to the beads and, where needed, to the layout. Edits go through
 * `runEdit`, so that grid, layout and phase shift land in one undo step, and its boolean is passed
 * on: false means refused or unchanged.
 */
import { isEmptyBeadColor } from '../../basics/argb'
import { smallestGridSide } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { isShapedPiece } from '../../stitch/piece'
import {
  defaultStaggerLayout,
  type LineChange,
  type OffsetAxis,
  phaseAt,
  type StaggerLayout,
  withLinesChanged,
} from '../../stitch/stagger-layout'
import { stitchUnitWidth } from '../../stitch/stagger-remap'
import { withColoursShifted, withHighColumnsLowered, withPatternShifted } from '../operations/pattern-shift'
import { lineInsertion, lineRemoval, withLinesMoved } from '../operations/row-column-operations'
import { refreshGrid, runEdit } from './edit-pipeline'
import { type GridDetails, gridProvider, openGrid, openGridSize } from './grid-store'
import { openSewnGrid } from './open-piece'
import { applyStaggerLayout, currentStitch, drawColorProvider, stitchOf } from './stitch-state'

/**
 * False for triangles, warped squares and stars: their sides are connected, so single rows or columns cannot be added
 * or removed.
 */
export const canAddLines = () => !isShapedPiece(openSewnGrid())

/**
 * Compares strictly, since a line has to go: four rows allow a removal, three do not. It does not
 * know how many lines a folded piece loses at once, so `removeLines` checks the real change again.
 */
export function canRemoveLines(axis: OffsetAxis): boolean {
  return canAddLines() && openGridSize()[axis] > smallestGridSide
}

export const insertRowAt = (row: number) => insertLines('rows', row)
export const insertColumnAt = (column: number) => insertLines('columns', column)
export const removeRowAt = (row: number) => removeLines('rows', row)
export const removeColumnAt = (column: number) => removeLines('columns', column)

export const addRowTop = () => insertLines('rows', 0)
/**
 * An insertion position may equal the number of lines, which means after the last one. A removal
 * needs an existing index: with 10 rows, the bottom is 10 for adding and 9 for removing.
 */
export const addRowBottom = () => insertLines('rows', openGridSize().rows)
export const addColumnLeft = () => insertLines('columns', 0)
export const addColumnRight = () => insertLines('columns', openGridSize().columns)
export const removeRowTop = () => removeLines('rows', 0)
export const removeRowBottom = () => removeLines('rows', openGridSize().rows - 1)
export const removeColumnLeft = () => removeLines('columns', 0)
export const removeColumnRight = () => removeLines('columns', openGridSize().columns - 1)

function insertLines(axis: OffsetAxis, at: number): boolean {
  return changeLines(lineInsertion(openSewnGrid(), axis, at))
}

function removeLines(axis: OffsetAxis, at: number): boolean {
  const change = lineRemoval(openSewnGrid(), axis, at)
  // `lines` is negative for a removal, so the sum is what would be left: 4 - 1 = 3 passes, 3 - 1 =
  // 2 is refused before any edit starts. The phase shift is worked out while the first lines are
  // still in the grid, and just for a cut at 0, since otherwise the first line stays in place.
  return (
    change.count + change.lines >= smallestGridSide &&
    changeLines(change, at === 0 ? phaseShiftWithoutFirst(axis) : {})
  )
}

function changeLines(change: LineChange, details: Partial<GridDetails> = {}): boolean {
  const sewn = openSewnGrid()
  const isStaggered = sewn.layout.segments.some(({ pattern }) => pattern.axis === change.axis)
  // Beads and layout follow the same `change`, so they stay aligned. A layout is passed along only
  // if one of its patterns runs along this axis; otherwise the undo step holds no stitch, and a
  // layout chosen later survives the undo.
  return runEdit('resize', (grid) => withLinesMoved(grid, sewn, change, drawColorProvider.getState()), {
    ...details,
    ...(isStaggered && { layout: withLinesChanged(sewn.layout, change) }),
  })
}

/**
 * Removing the first rows or columns shifts the stagger of the rest. The design stores the total shift. Empty rows and
 * columns do not count.
 */
function phaseShiftWithoutFirst(axis: OffsetAxis): Partial<GridDetails> {
  const { layout } = openSewnGrid()
  const width = stitchUnitWidth(layout, axis, 0)
  const removed =
    axis === 'rows' ? openGrid().slice(0, width) : openGrid().map((cells) => cells.slice(0, width))
  // With no details given, the pipeline keeps the stored shifts.
  if (removed.every((cells) => cells.every(isEmptyBeadColor))) return {}
  const pattern = layout.segments.find((segment) => segment.pattern.axis === axis)?.pattern
  // The pattern repeats after this many lines, so the sum is reduced to one cycle: with width 1, a
  // sequence of 2 and a stored shift of 1, the result is (1 + 1) % 2 = 0. Without a pattern on
  // this axis the cycle is 1, which makes the shift 0.
  const cycle = pattern ? width * pattern.sequence.length : 1
  const { rowPhaseShift, columnPhaseShift } = gridProvider.getState()
  return axis === 'rows'
    ? { rowPhaseShift: (rowPhaseShift + width) % cycle }
    : { columnPhaseShift: (columnPhaseShift + width) % cycle }
}

/** Whether beads that are shifted over an edge wrap around. */
export const continuousRowsProvider = createStore<boolean>(false)
export const continuousColumnsProvider = createStore<boolean>(false)

export const shiftUp = () => shift('rows', -1)
export const shiftDown = () => shift('rows', 1)
export const shiftLeft = () => shift('columns', -1)
export const shiftRight = () => shift('columns', 1)

/** Shifts all beads by one stitch. */
function shift(axis: OffsetAxis, direction: 1 | -1): boolean {
  const sewn = openSewnGrid()
  // The computed key overwrites one of the two zeros. For a stitch two columns wide, a shift to
  // the left gives `rows: 0, columns: -2`.
  const by = { rows: 0, columns: 0, [axis]: direction * stitchUnitWidth(sewn.layout, axis, 0) }
  const isContinuous = (axis === 'rows' ? continuousRowsProvider : continuousColumnsProvider).getState()
  const atEdge = isContinuous ? 'wrap' : 'stop'
  return runEdit('shiftPattern', (grid) =>
    sewn.layout.requiresEmptyCellLock
      ? withColoursShifted(grid, sewn, by, atEdge)
      : withPatternShifted(grid, sewn, by, drawColorProvider.getState(), atEdge),
  )
}

export function shiftPeyoteAlignment(): boolean {
  const sewn = openSewnGrid()
  // Other styles return false without starting an edit.
  return sewn.style === 'peyote' && runEdit('shiftPattern', (grid) => withHighColumnsLowered(grid, sewn))
}

/**
 * Switches peyote between its standard stagger and the design's own layout. Only recorded as an undo step when beads
 * move.
 */
export function togglePeyoteStagger(): void {
  const { style, layout } = currentStitch()
  if (style !== 'peyote') return
  const standard = defaultStaggerLayout(style)
  if (layout && !hasSameStagger(layout, standard)) {
    // The grid is returned as it is, but the given stitch makes this a conversion, which the
    // pipeline records even when no bead changes. The step stores the previous stitch, so undo
    // brings the old layout back.
    runEdit('convert', (grid) => grid, { stitch: stitchOf(style, null) })
  } else {
    applyStaggerLayout(layout ? null : standard)
    // The grid itself has not changed, so the views must be made to repaint with the new layout.
    refreshGrid()
  }
}

/**
 * Compares where the columns actually lie at the current size, not how the layouts are built: the
 * phases along row 0 must agree in every column, and the variants must match.
 */
function hasSameStagger(layout: StaggerLayout, other: StaggerLayout): boolean {
  const { rows, columns } = openGridSize()
  const hasSamePhase = (_: unknown, column: number) =>
    phaseAt(layout, 0, column, rows, columns) === phaseAt(other, 0, column, rows, columns)
  return layout.variant === other.variant && Array.from({ length: columns }, hasSamePhase).every(Boolean)
}
