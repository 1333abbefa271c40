import { isEmptyBeadColor } from '../../basics/argb'
import { type Grid, smallestGridSide } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { isShapedPiece } from '../../stitch/piece'
import { defaultStaggerLayout, type OffsetAxis } from '../../stitch/stagger-layout'
import { stitchUnitWidth } from '../../stitch/stagger-remap'
import { layoutForTemplate } from '../../stitch/templates/layout-catalogue'
import { withEvenColumnsLowered, withPatternShifted, withShapeFilledAnew } from '../operations/pattern-shift'
import { resizedGrid } from '../operations/resize-grid'
import { layoutWithLines, withLinesInserted, withLinesRemoved } from '../operations/row-column-operations'
import { type EditDetails, isWithinLimits, refreshGrid, runEdit } from './edit-pipeline'
import { type GridDetails, gridProvider, openGrid, openGridSize } from './grid-store'
import { openSewnGrid } from './open-piece'
import {
  applyStaggerLayout,
  currentStitch,
  drawColorProvider,
  stitchOf,
  stitchStyleProvider,
} from './stitch-state'

/** Another size, with all beads where they were from the top left. Tells whether the grid may have it. */
export function resizeGrid(rows: number, columns: number): boolean {
  if (!isWithinLimits(rows, columns)) return false
  runEdit('resize', (grid) => resizedGrid(grid, rows, columns))
  return true
}

/** The sides of a triangle, a warped square or a star belong together: none of them grows or shrinks alone. */
export const hasFreeEdges = () => !isShapedPiece(openSewnGrid())

export function canRemoveLines(axis: OffsetAxis): boolean {
  return hasFreeEdges() && openGridSize()[axis] > smallestGridSide
}

export const insertRowAt = (row: number) => insertLines('rows', row)
export const insertColumnAt = (column: number) => insertLines('columns', column)
export const removeRowAt = (row: number) => removeLines('rows', row)
export const removeColumnAt = (column: number) => removeLines('columns', column)

export const addRowTop = () => insertLines('rows', 0)
export const addRowBottom = () => insertLines('rows', openGridSize().rows)
export const addColumnLeft = () => insertLines('columns', 0)
export const addColumnRight = () => insertLines('columns', openGridSize().columns)
export const removeRowTop = () => removeLines('rows', 0)
export const removeRowBottom = () => removeLines('rows', openGridSize().rows - 1)
export const removeColumnLeft = () => removeLines('columns', 0)
export const removeColumnRight = () => removeLines('columns', openGridSize().columns - 1)

function insertLines(axis: OffsetAxis, at: number): boolean {
  const sewn = openSewnGrid()
  return runEdit(
    'resize',
    (grid) => withLinesInserted(grid, sewn, axis, at, drawColorProvider.getState()),
    turnedLayout(sewn, axis, at, 'inserted'),
  )
}

function removeLines(axis: OffsetAxis, at: number): boolean {
  const sewn = openSewnGrid()
  return runEdit('resize', (grid) => withLinesRemoved(grid, sewn, axis, at, drawColorProvider.getState()), {
    ...turnedLayout(sewn, axis, at, 'removed'),
    ...(at === 0 && phaseShiftWithoutFirst(axis)),
  })
}

/** Only where the beads of this axis lie aside. */
function turnedLayout(...change: Parameters<typeof layoutWithLines>): Pick<EditDetails, 'layout'> {
  const [{ layout }, axis] = change
  return layout.segments.some(({ pattern }) => pattern.axis === axis)
    ? { layout: layoutWithLines(...change) }
    : {}
}

/** The design keeps count of how far its stagger has moved on since beads were taken from its start. */
function phaseShiftWithoutFirst(axis: OffsetAxis): Partial<GridDetails> {
  const { layout } = openSewnGrid()
  const width = stitchUnitWidth(layout, axis, 0)
  const lost = axis === 'rows' ? openGrid().slice(0, width) : openGrid().map((cells) => cells.slice(0, width))
  if (lost.every((cells) => cells.every(isEmptyBeadColor))) return {}
  const pattern = layout.segments.find((segment) => segment.pattern.axis === axis)?.pattern
  const cycle = pattern ? width * pattern.sequence.length : 1
  const { rowPhaseShift, columnPhaseShift } = gridProvider.getState()
  return axis === 'rows'
    ? { rowPhaseShift: (rowPhaseShift + width) % cycle }
    : { columnPhaseShift: (columnPhaseShift + width) % cycle }
}

/** Whether beads that are shifted over an edge come in again on the other side. */
export const continuousRowsProvider = createStore<boolean>(false)
export const continuousColumnsProvider = createStore<boolean>(false)

export const shiftUp = () => shift('rows', -1)
export const shiftDown = () => shift('rows', 1)
export const shiftLeft = () => shift('columns', -1)
export const shiftRight = () => shift('columns', 1)

/** Moves all beads by one stitch. */
function shift(axis: OffsetAxis, direction: 1 | -1): boolean {
  const sewn = openSewnGrid()
  const by = { rows: 0, columns: 0, [axis]: direction * stitchUnitWidth(sewn.layout, axis, 0) }
  const isContinuous = (axis === 'rows' ? continuousRowsProvider : continuousColumnsProvider).getState()
  const atEdge = isContinuous ? 'wrap' : 'stop'
  return runEdit('shiftPattern', (grid) =>
    sewn.layout.requiresEmptyCellLock
      ? withShapeFilledAnew(grid, sewn, by, atEdge)
      : withPatternShifted(grid, sewn, by, drawColorProvider.getState(), atEdge),
  )
}

export function shiftPeyoteAlignment(): boolean {
  const { requiresEmptyCellLock } = openSewnGrid().layout
  const lower = (grid: Grid) => withEvenColumnsLowered(grid, requiresEmptyCellLock)
  return stitchStyleProvider.getState() === 'peyote' && runEdit('shiftPattern', lower)
}

/** Peyote with a layout of its own, or with the one that all peyote has. Drops and leaves can be taken back. */
export function togglePeyoteStagger(): void {
  const { style, layout } = currentStitch()
  if (style !== 'peyote') return
  if (layout && layoutForTemplate(layout, style).id !== 'peyote_1drop') {
    runEdit('convert', (grid) => grid, { stitch: stitchOf(style, null) })
  } else {
    applyStaggerLayout(layout ? null : defaultStaggerLayout(style))
    refreshGrid()
  }
}
