/*
 * Turns touches, dropped beads and keys into changes of the scratch grid's view, selection and
 * content. A press is first planned: it moves the view, draws a selection rectangle or lifts the
 * selected beads, depending on the select mode and the cell under it. The rectangle lives in its
 * own store until the finger is lifted, and then becomes a selection of cells. Keys reach the same
 * selection through the cursor, and hovering and dropping compute the target cell in the same way.
 */
import { type CellReference, columnCount, rowCount } from '../../basics/grid'
import { type Point, rectFromCorners } from '../../basics/rect'
import { cellsWhere } from '../../stitch/cell-mask'
import { zoomAbout } from '../../ui/pictures/pan-zoom'
import { pasteAnchorCell } from '../operations/paste-cells'
import type { ClipboardContent } from '../state/clipboard-content'
import { type BeadDropTarget, liftDelayMs, type Press, startBeadDrag } from '../view/bead-drag'
import { beadAfterArrow, isArrowKey } from '../view/cell-cursor'
import type { TouchedGrid } from '../view/grid-gestures'
import type { Interaction } from '../view/interaction'
import type { TouchPlan } from '../view/touch-plan'
import { gridZoomLimits, pointInView } from '../view/view-transform'
import {
  clearScratchSelection,
  scratchGridProvider,
  scratchSelectionProvider,
  scratchSelectMode,
} from './scratch-grid-store'
import { makeRoomForGrid, scratchPaneProvider, setScratchSelectMode } from './scratch-pane'
import { dropOnScratch, scratchSelectionContent } from './scratch-transfer'
import {
  scratchCanvas,
  scratchCursor,
  scratchDropPreview,
  scratchSelectionRect,
  scratchViewProvider,
  selectScratchCells,
} from './scratch-view'

/** One finger moves the view, or selects beads and drags them out. */
export const touchedScratch: TouchedGrid = {
  planTouch,
  view: scratchViewProvider.getState,
  // Replaces the whole view instead of merging into it.
  showView: (view) => scratchViewProvider.setState(view, true),
  shownSize: () => scratchCanvas().shownSize,
}

function planTouch(at: Point, press: PointerEvent): TouchPlan {
  // A plan without a drag leaves the finger to the view, and a tap changes nothing.
  if (!scratchSelectMode.getState()) return { tap: () => {} }
  const cell = cellUnder(at)
  const selection = scratchSelectionProvider.getState()
  if (!cell || !selection.has(cell.row, cell.column)) {
    // A tap outside the cells, or on an unselected cell while others are selected, clears the
    // selection. With nothing selected, a tap on a cell selects that cell alone.
    const tap = selection.size > 0 || !cell ? clearScratchSelection : () => selectBox(cell, cell)
    return { drag: rectangleFrom(at), tap }
  }
  // Moving the finger or holding it still for liftDelayMs both lift the beads. The drag started by
  // liftBeads then follows the press itself, so the remaining steps of this interaction are empty.
  const lift = () => liftBeads(press)
  return {
    drag: { start: lift, move: () => {}, end: () => {}, cancel: () => {} },
    hold: { delay: liftDelayMs, begin: lift },
    tap: () => {},
  }
}

function cellUnder(at: Point): CellReference | null {
  const canvas = scratchCanvas()
  return canvas.cellAt(canvas.screenToGrid(at))
}

function liftBeads(press: Press): null {
  const content = scratchSelectionContent()
  // A selection that yields no content starts no drag, and the pane stays as it is.
  if (content) {
    startBeadDrag(content, press)
    if (scratchPaneProvider.getState().presentation === 'docked') makeRoomForGrid()
  }
  return null
}

function rectangleFrom(touched: Point): Interaction {
  // The first corner is kept in grid coordinates, so it stays on the same spot of the grid even if
  // the view changes during the drag.
  const from = scratchCanvas().screenToGrid(touched)
  const clearRect = () => scratchSelectionRect.setState(null, true)
  return {
    start: clearScratchSelection,
    move: (at) => {
      const to = scratchCanvas().screenToGrid(at)
      scratchSelectionRect.setState(rectFromCorners(from, to), true)
    },
    // Without a move there is no rectangle, and the selection stays empty as start left it. The
    // rectangle is read before it is cleared, because the cells are found from it.
    end: () => {
      const rect = scratchSelectionRect.getState()
      if (rect) selectScratchCells(rect)
      clearRect()
    },
    cancel: clearRect,
  }
}

/** Shows dragged beads at their target cells, centred under the finger, and places them there when they are dropped. */
export function dropOnScratchGrid(frame: Element): BeadDropTarget {
  return {
    hover: (content, at) => {
      const origin = anchorAt(pointInView(frame, at), content)
      const shown = scratchDropPreview.getState()?.origin
      // Hovering repeats with each movement, so the preview is replaced only when the target cell
      // changes. No preview and no possible target also count as equal, since both sides are then
      // undefined.
      const isShown = shown?.row === origin?.row && shown?.column === origin?.column
      if (!isShown) scratchDropPreview.setState(origin && { content, origin }, true)
      return origin !== null
    },
    leave: () => scratchDropPreview.setState(null, true),
    drop: (content, at) => {
      // The target is computed again from the point of the drop and does not depend on the
      // preview. Where the content has no anchor, nothing is placed.
      const anchor = anchorAt(pointInView(frame, at), content)
      if (anchor) dropOnScratch(content, anchor)
    },
  }
}

function anchorAt(at: Point, content: ClipboardContent): CellReference | null {
  const canvas = scratchCanvas()
  const { point, cells } = canvas.pointAmongCells(canvas.screenToGrid(at))
  return pasteAnchorCell(cells, point, content)
}

/** The cell where a keyboard selection began. */
let corner: CellReference | null = null

/**
 * The plus sign often shares its key with the equals sign, so zooming in works without Shift too.
 * The factors are reciprocal: one step in and one step out give 1.2 × 1 / 1.2 = 1, unless a zoom
 * limit intervenes.
 */
const otherKeys: Readonly<Record<string, () => void>> = {
  ' ': selectAtCursor,
  Enter: selectAtCursor,
  '+': () => zoom(1.2),
  '=': () => zoom(1.2),
  '-': () => zoom(1 / 1.2),
}

/** The arrow keys move the cursor and, with Shift, select. Returns true when the grid has used the key. */
export function handleScratchKey({ key, shiftKey }: Pick<KeyboardEvent, 'key' | 'shiftKey'>): boolean {
  if (isArrowKey(key)) moveCursor(key, shiftKey)
  else if (key in otherKeys) otherKeys[key]()
  else return false
  // Reached for arrows even when the cursor could not move, so the key still counts as used.
  return true
}

function moveCursor(key: string, selects: boolean): void {
  const canvas = scratchCanvas()
  const cursor = scratchCursor.getState()
  const next = beadAfterArrow(canvas, cursor && canvas.beadOf(cursor, cursor), key)
  if (!next) return
  scratchCursor.setState(next, true)
  // A move without Shift sets the corner, and moves with Shift leave it in place. With the corner
  // at row 2, column 2, a cursor arriving at row 2, column 4 selects three cells, and going back
  // to column 3 shrinks that to two.
  if (selects) selectBox(corner ?? next, next)
  else corner = next
}

function selectAtCursor(): void {
  const cursor = scratchCursor.getState()
  if (cursor) selectBox(cursor, cursor)
}

/** Selects the rectangle between two cells. */
function selectBox(from: CellReference, to: CellReference): void {
  // Turning on the select mode lets a finger drag out what the keyboard has selected. The scratch
  // grid must be open here, because its size is needed for the mask.
  setScratchSelectMode(true)
  const { grid } = scratchGridProvider.getState()!
  // Both ends count and their order is free: from row 3 to row 1 covers rows 1, 2 and 3.
  const isBetween = (index: number, a: number, b: number) =>
    index >= Math.min(a, b) && index <= Math.max(a, b)
  const cells = cellsWhere(
    rowCount(grid),
    columnCount(grid),
    (row, column) => isBetween(row, from.row, to.row) && isBetween(column, from.column, to.column),
  )
  scratchSelectionProvider.setState(cells, true)
}

function zoom(factor: number): void {
  const view = scratchViewProvider.getState()
  scratchViewProvider.setState(zoomAbout(view, { x: 0, y: 0 }, factor, gridZoomLimits), true)
}
