import type { Point } from '../../basics/rect'
import type { Canvas2d } from '../../ui/pictures/canvas'

const strokes = [
  ['#7d5a1c', 0.34],
  ['#c99a3f', 0.24],
  ['#f3d992', 0.08],
] as const

/** Draws a golden ring on the piece, and the hook of the ear wire. `size` is the width of the ring. */
export function drawEarWire(canvas: Canvas2d, { x, y }: Point, size: number): void {
  canvas.save()
  canvas.translate(x, y)
  canvas.scale(size, size)
  canvas.lineCap = 'round'
  canvas.lineJoin = 'round'
  for (const [colour, width] of strokes) {
    canvas.strokeStyle = colour
    canvas.lineWidth = width
    canvas.beginPath()
    canvas.arc(0, -0.35, 0.42, 0, 2 * Math.PI)
    canvas.stroke()
    canvas.beginPath()
    canvas.moveTo(0, -0.8)
    canvas.lineTo(0, -2.6)
    canvas.arc(-1.15, -2.7, 1.15, 0, Math.PI, true)
    canvas.bezierCurveTo(-2.35, -1.9, -2.3, -1.3, -2.05, -0.7)
    canvas.stroke()
  }
  canvas.restore()
}
