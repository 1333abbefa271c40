import type { Point } from '../../basics/rect'
import { eachFrame } from '../../ui/motion'

interface Passed extends Point {
  readonly time: number
}

/** The time over which the finger's speed is measured, in milliseconds. */
const memory = 100
/** In pixels per millisecond. After a slower release the view stays. */
const slowest = 0.25
/** In milliseconds. After this time the speed has dropped to about a third. */
const slowing = 325

/** Lets the view glide on when the finger is released in motion. */
export class ViewGlide {
  private way: Passed[] = []
  private end = () => {}

  /** Records a position of the finger. */
  follow(at: Passed): void {
    this.way = [...this.way.filter(({ time }) => at.time - time < memory), at]
  }

  /** Stops the glide, because a finger or another function controls the view. */
  stop(): void {
    this.end()
    this.way = []
  }

  /** Starts the glide. `moveBy` is called for each frame with the distance to move. */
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
