import type { Point } from '../../basics/rect'
import { createStore } from '../../basics/store'
import { tapGridAt } from '../tools/tools'
import type { CanvasGeometry, ShownBead } from './canvas-geometry'
import { openCanvas } from './open-canvas'
import { bringIntoView, zoomByStep } from './view-steps'

/** The bead that was reached with the arrow keys. */
export const cellCursor = createStore<ShownBead | null>(null)

const directions: Readonly<Record<string, Point>> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
}

const otherKeys: Readonly<Record<string, () => void>> = {
  ' ': touchBead,
  Enter: touchBead,
  '+': () => zoomByStep('in'),
  '=': () => zoomByStep('in'),
  '-': () => zoomByStep('out'),
}

/** Returns true when the grid has used the key. */
export function handleGridKey(key: string): boolean {
  if (isArrowKey(key)) moveCursor(key)
  else if (key in otherKeys) otherKeys[key]()
  else return false
  return true
}

export const isArrowKey = (key: string) => key in directions

function moveCursor(key: string): void {
  const canvas = openCanvas()
  const next = beadAfterArrow(canvas, cursorBead(canvas), key)
  if (!next) return
  cellCursor.setState(next, true)
  bringIntoView(canvas.gridToScreen(next))
}

/** The bead that an arrow key leads to. Without a current bead, it is the one in the centre of the view. */
export function beadAfterArrow(
  canvas: CanvasGeometry,
  from: ShownBead | null,
  key: string,
): ShownBead | null {
  return from ? beadBeside(canvas, from, directions[key]) : canvas.nearestBead(canvas.screenToGrid(middle))
}

const middle: Point = { x: 0, y: 0 }

/** The bead at the cursor, or null when the grid no longer contains it. */
export function cursorBead(canvas: CanvasGeometry): ShownBead | null {
  const cursor = cellCursor.getState()
  return cursor && canvas.beadOf(cursor, cursor)
}

/**
 * The next bead in a direction of the screen. In a shaped piece this is the nearest bead whose direction is closer to
 * this one than to the perpendicular.
 */
function beadBeside(canvas: CanvasGeometry, from: ShownBead, direction: Point): ShownBead | null {
  const origin = canvas.screenToGrid(middle)
  const target = canvas.screenToGrid(direction)
  const [right, down] = [Math.sign(target.x - origin.x), Math.sign(target.y - origin.y)]
  if (canvas.isPlain) return canvas.beadOf({ row: from.row + down, column: from.column + right }, from)
  return canvas.nearestBead(from, ({ x, y }) => {
    const ahead = (x - from.x) * right + (y - from.y) * down
    const sideways = (x - from.x) * down - (y - from.y) * right
    return ahead > 0 && Math.abs(sideways) <= ahead
  })
}

/** Does what a tap on the bead would do. */
function touchBead(): void {
  const canvas = openCanvas()
  const bead = cursorBead(canvas)
  if (bead) tapGridAt(canvas.gridToScreen(bead))
}
