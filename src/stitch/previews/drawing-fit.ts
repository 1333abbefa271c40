import type { Point, Rect, Size } from '../../basics/rect'
import type { Canvas2d } from '../../ui/pictures/canvas'

/** Paints one picture onto a canvas of this size. */
export type Painter = (canvas: Canvas2d, size: Size) => void

export interface DrawingFit {
  /** The fraction of the canvas that the drawing may fill. */
  readonly fillFraction: number
  /** The largest scale, for small drawings. */
  readonly maxScale?: number
  readonly zoom?: number
  /** Rotation of the whole drawing about its centre, in radians. */
  readonly turn?: number
}

/** Translates and scales the canvas so that the drawing is centred. */
export function fitDrawing(
  canvas: Canvas2d,
  size: Size,
  drawing: Rect,
  { fillFraction, maxScale = Number.POSITIVE_INFINITY, zoom = 1, turn = 0 }: DrawingFit,
): void {
  const fitting = Math.min(size.width / drawing.width, size.height / drawing.height) * fillFraction
  const scale = Math.min(fitting, maxScale) * zoom
  canvas.translate(size.width / 2, size.height / 2)
  canvas.rotate(turn)
  canvas.scale(scale, scale)
  canvas.translate(-drawing.left - drawing.width / 2, -drawing.top - drawing.height / 2)
}

/** The bounding box of the points, enlarged by a margin on each side. */
export function boundsOf(points: readonly Point[], marginX: number, marginY = marginX): Rect {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  for (const { x, y } of points) {
    left = Math.min(left, x)
    right = Math.max(right, x)
    top = Math.min(top, y)
    bottom = Math.max(bottom, y)
  }
  return {
    left: left - marginX,
    top: top - marginY,
    width: right - left + 2 * marginX,
    height: bottom - top + 2 * marginY,
  }
}
