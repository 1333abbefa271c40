import type { Rect } from '../../basics/rect'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { BeadShape } from '../bead-size/bead-sizes'

interface BeadOutline extends Rect {
  /** The corner radius. */
  readonly radius: number
}

/** Round beads have fully rounded ends, all others are cut straight. */
export function beadShapeRect(shape: BeadShape, rect: Rect): BeadOutline {
  const radius = shape === 'round' ? Math.min(rect.width, rect.height) / 2 : 0
  return { ...rect, radius }
}

/** Adds the bead's outline to the canvas path, to be filled or stroked. */
export function traceBead(canvas: Canvas2d, { left, top, width, height, radius }: BeadOutline): void {
  canvas.beginPath()
  if (radius > 0) canvas.roundRect(left, top, width, height, radius)
  else canvas.rect(left, top, width, height)
}
