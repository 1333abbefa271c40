import type { Point, Rect, Size } from '../../basics/rect'

/** A view rotated by multiples of 90 degrees. The rotated drawing starts at the origin again. */
export class QuarterTurns {
  /** Clockwise quarter turns of the view, 0 to 3. */
  readonly count: number
  readonly angle: number
  readonly size: Size
  /** In the order of `CanvasTransform.transform`. */
  readonly matrix: readonly [a: number, b: number, c: number, d: number, e: number, f: number]

  constructor(quarterTurns: number, drawing: Size) {
    this.count = ((quarterTurns % 4) + 4) % 4
    this.angle = (this.count * Math.PI) / 2
    const { width, height } = drawing
    this.size = this.count % 2 ? { width: height, height: width } : drawing
    this.matrix = (
      [
        [1, 0, 0, 1, 0, 0],
        [0, 1, -1, 0, height, 0],
        [-1, 0, 0, -1, width, height],
        [0, -1, 1, 0, 0, width],
      ] as const
    )[this.count]
  }

  rotate({ x, y }: Point): Point {
    const [a, b, c, d, e, f] = this.matrix
    return { x: a * x + c * y + e, y: b * x + d * y + f }
  }

  unrotate({ x, y }: Point): Point {
    const [a, b, c, d, e, f] = this.matrix
    return { x: a * (x - e) + b * (y - f), y: c * (x - e) + d * (y - f) }
  }

  rotateRect({ left, top, width, height }: Rect): Rect {
    return this.boxOf(this.rotate({ x: left, y: top }), this.rotate({ x: left + width, y: top + height }))
  }

  /** The area of the unrotated drawing that corresponds to this one. */
  unrotateRect({ left, top, width, height }: Rect): Rect {
    return this.boxOf(this.unrotate({ x: left, y: top }), this.unrotate({ x: left + width, y: top + height }))
  }

  private boxOf(from: Point, to: Point): Rect {
    return {
      left: Math.min(from.x, to.x),
      top: Math.min(from.y, to.y),
      width: Math.abs(to.x - from.x),
      height: Math.abs(to.y - from.y),
    }
  }
}
