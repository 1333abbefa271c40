import type { Point } from '../../basics/rect'
import { eachFrame } from '../../ui/motion'

interface TimedPoint extends Point {
  readonly time: number
}

/** The finger's speed is measured over this time. */
const speedWindowMs = 100
/** In pixels per millisecond. After a slower release the view stays. */
const minSpeed = 0.25
/** After this time the speed has dropped to about a third. */
const decayMs = 325

/** Moves the view on when the finger is released in motion, ever more slowly. */
export class ViewGlide {
  private positions: TimedPoint[] = []
  private stopAnimation = () => {}

  /** Records a position of the finger. */
  record(at: TimedPoint): void {
    this.positions = [...this.positions.filter(({ time }) => at.time - time < speedWindowMs), at]
  }

  /** Stops the glide and forgets the recorded positions. */
  stop(): void {
    this.stopAnimation()
    this.positions = []
  }

  /** Starts the glide. `moveBy` is called for each frame with the distance to move. */
  start(now: number, moveBy: (distance: Point) => void): void {
    const [first, last] = [this.positions[0], this.positions.at(-1)]
    this.stop()
    const time = first && last ? last.time - first.time : 0
    if (time < speedWindowMs / 4 || now - last!.time > speedWindowMs / 2) return
    const speed = { x: (last!.x - first.x) / time, y: (last!.y - first.y) / time }
    if (Math.hypot(speed.x, speed.y) < minSpeed || matchMedia('(prefers-reduced-motion: reduce)').matches)
      return
    let remaining = 1
    this.stopAnimation = eachFrame((seconds) => {
      const next = Math.exp((-1000 * seconds) / decayMs)
      const length = decayMs * (remaining - next)
      moveBy({ x: speed.x * length, y: speed.y * length })
      remaining = next
      return remaining > 0.01
    })
  }
}
