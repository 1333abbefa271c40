import type { Point } from '../../basics/rect'
import { eachFrame } from '../../ui/motion'

interface Passed extends Point {
  readonly time: number
}

/** Of the finger, in milliseconds: what lies further back does not count. */
const memory = 100
/** Pixels a millisecond. A slower finger puts the view down. */
const slowest = 0.25
/** After so many milliseconds, about a third of the speed is left. */
const slowing = 325

/** The view runs on when a finger lets go of it in motion, as paper does on a table. */
export class ViewGlide {
  private way: Passed[] = []
  private end = () => {}

  /** The finger has moved the view. */
  follow(at: Passed): void {
    this.way = [...this.way.filter(({ time }) => at.time - time < memory), at]
  }

  /** The finger holds the view, or others do. */
  stop(): void {
    this.end()
    this.way = []
  }

  /** The finger lets go. Told how far the view is to move in each frame. */
  run(now: number, moveBy: (way: Point) => void): void {
    const [first, last] = [this.way[0], this.way.at(-1)]
    this.stop()
    const time = first && last ? last.time - first.time : 0
    if (time < memory / 4 || now - last!.time > memory / 2) return
    const speed = { x: (last!.x - first.x) / time, y: (last!.y - first.y) / time }
    if (Math.hypot(speed.x, speed.y) < slowest || matchMedia('(prefers-reduced-motion: reduce)').matches)
      return
    let rest = 1
    this.end = eachFrame((seconds) => {
      const next = Math.exp((-1000 * seconds) / slowing)
      const length = slowing * (rest - next)
      moveBy({ x: speed.x * length, y: speed.y * length })
      rest = next
      return rest > 0.01
    })
  }
}
