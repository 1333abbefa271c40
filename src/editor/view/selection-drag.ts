import { type Point, rectFromCorners } from '../../basics/rect'
import { cellsInLasso, cellsInRect } from '../../stitch/cells-in-region'
import { moveDeltaInCells } from '../operations/move-selection'
import { mainDropPreview, previewMove } from '../state/clipboard-content'
import { moveSelection } from '../state/selection-edits'
import {
  clearSelection,
  endMove,
  finalizeSelection,
  mainSelection,
  startLassoSelection,
  startMove,
  startRectSelection,
  updateLassoSelection,
  updateMove,
  updateRectSelection,
} from '../state/selection-store'
import { cutModeProvider, selectionToolMode } from '../state/tool-modes'
import type { Interaction } from './interaction'
import { cellUnder, openCanvas } from './open-canvas'
import { gridRotationProvider, zoomScaleProvider } from './view-transform'

/** A drag that starts on the selection moves it; any other starts a new selection. */
export function selectionDragAt(at: Point): Interaction {
  return isOnSelection(at) ? selectionMove : regionSelection
}

export function isOnSelection(at: Point): boolean {
  const { selectedCells } = mainSelection.getState()
  if (selectedCells.size === 0) return false
  const cell = cellUnder(at)
  return cell !== null && selectedCells.has(cell.row, cell.column)
}

/** The point where the drag began. */
let from: Point = { x: 0, y: 0 }

/** Selects beads with a rectangle or a freehand line. */
const regionSelection: Interaction = {
  start: (at) => {
    const canvas = openCanvas()
    from = canvas.screenToGrid(at)
    const cell = canvas.cellAt(from)
    mainDropPreview.setState(null, true)
    if (selectionToolMode.getState() === 'lasso') startLassoSelection(cell, from)
    else startRectSelection(cell)
  },
  move: (at) => {
    const canvas = openCanvas()
    const to = canvas.screenToGrid(at)
    const { lassoPoints } = mainSelection.getState()
    if (lassoPoints.length > 0) updateLassoSelection(canvas.cellAt(to), [...lassoPoints, to])
    else updateRectSelection(canvas.cellAt(to), rectFromCorners(from, to))
  },
  end: () => {
    const { selectionRect, lassoPoints } = mainSelection.getState()
    const canvas = openCanvas()
    finalizeSelection(selectionRect ? cellsInRect(canvas, selectionRect) : cellsInLasso(canvas, lassoPoints))
  },
  cancel: clearSelection,
}

/** Moves or copies the selected beads to the place that the preview shows. */
const selectionMove: Interaction = {
  start: (at) => {
    from = at
  },
  move: (at) => {
    if (!mainSelection.getState().isMoving) startMove(from)
    updateMove(at)
    const { rows, columns } = moveDelta(at)
    previewMove(rows, columns)
  },
  end: () => {
    const { isMoving, moveOffset, selectedCells } = mainSelection.getState()
    if (!isMoving || !moveOffset) {
      clearSelection()
      return
    }
    const { rows, columns } = moveDelta({ x: from.x + moveOffset.x, y: from.y + moveOffset.y })
    if (rows || columns) moveSelection(selectedCells, rows, columns, cutModeProvider.getState())
    finishMove()
  },
  cancel: finishMove,
}

function finishMove(): void {
  endMove()
  mainDropPreview.setState(null, true)
}

/**
 * The rows and columns that the beads move. A shaped piece has no straight rows and columns on the screen, so the
 * distance is measured between the beads under the finger.
 */
function moveDelta(to: Point): { readonly rows: number; readonly columns: number } {
  const canvas = openCanvas()
  if (canvas.isPlain) {
    const drag = { x: to.x - from.x, y: to.y - from.y }
    const view = { zoom: zoomScaleProvider.getState(), quarterTurns: gridRotationProvider.getState() }
    return moveDeltaInCells(drag, view, canvas.places.geometry)
  }
  const [first, last] = [cellUnder(from), cellUnder(to)]
  return first && last
    ? { rows: last.row - first.row, columns: last.column - first.column }
    : { rows: 0, columns: 0 }
}
