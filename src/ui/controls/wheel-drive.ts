import { eachFrame, glide } from '../motion'
import { releaseWheel, type WheelTurn, wheelPosition, withinBounce } from './wheel-motion'

interface WheelHost {
  /** Shows the wheel at a position, measured in items. */
  draw(position: number): void
  /** Called when another item is centred; `byHand` is true when the user turned the wheel. */
  centre(item: number, byHand: boolean): void
  /** Called when the wheel has stopped after the user turned it. */
  rest(): void
}

interface Grip {
  readonly from: number
  trail: readonly { readonly at: number; readonly time: number }[]
}

/** The speed at release is measured over this time, in milliseconds. */
const trailMs = 80

/** Moves a wheel: by hand, by inertia, and to values that are set from outside. All lengths are in items. */
export class WheelDrive {
  /** True while the user turns the wheel. Values from outside have to wait. */
  inUse = false
  private position: number
  private centred: number
  private goal: number
  private speed = 0
  private grip: Grip | null = null
  private endMove = () => {}

  constructor(
    item: number,
    public lastItem: number,
    private readonly host: WheelHost,
  ) {
    this.position = item
    this.centred = item
    this.goal = item
  }

  grab(time: number): void {
    this.stop()
    this.inUse = true
    this.grip = { from: this.position, trail: [{ at: this.position, time }] }
  }

  drag(distance: number, time: number): void {
    if (!this.grip) return
    this.place(this.grip.from + distance)
    this.grip.trail = [...this.trail(time), { at: this.position, time }]
  }

  release(time: number): void {
    const [first] = this.trail(time)
    this.grip = null
    const speed = first && time > first.time ? ((this.position - first.at) / (time - first.time)) * 1000 : 0
    this.roll(releaseWheel(this.position, speed, this.lastItem))
  }

  /** Adds to the target that the wheel is already moving to. Fractions of items accumulate. */
  turnBy(items: number): void {
    this.turnTo(this.goal + items)
  }

  turnTo(item: number): void {
    const speed = this.speed
    const goal = this.withinEnds(item)
    this.stop()
    this.inUse = true
    this.roll({ from: this.position, to: Math.round(goal), speed })
    this.goal = goal
  }

  /** Moves to another item without reporting it. */
  show(item: number, seconds: number): void {
    this.stop()
    this.goal = item
    if (seconds === 0) this.place(item)
    else this.endMove = glide(this.position, item, seconds, (position) => this.place(position))
  }

  /** Jumps to the target of a movement that the user started. */
  settle(): void {
    if (!this.inUse || this.grip) return
    this.stop()
    this.place(Math.round(this.goal))
    this.inUse = false
    this.host.rest()
  }

  stop(): void {
    this.endMove()
    this.speed = 0
  }

  private roll(turn: WheelTurn): void {
    this.goal = turn.to
    let before = { seconds: 0, position: turn.from }
    this.endMove = eachFrame((seconds) => {
      const position = wheelPosition(turn, seconds)
      if (seconds > before.seconds) {
        this.speed = (position - before.position) / (seconds - before.seconds)
        before = { seconds, position }
      }
      const resting = seconds > 0 && Math.abs(position - turn.to) < 0.01 && Math.abs(this.speed) < 0.5
      this.place(resting ? turn.to : position)
      if (!resting) return true
      this.speed = 0
      this.inUse = false
      this.host.rest()
      return false
    })
  }

  private place(position: number): void {
    this.position = position
    this.host.draw(withinBounce(position, this.lastItem))
    const item = Math.round(this.withinEnds(position))
    if (item === this.centred) return
    this.centred = item
    this.host.centre(item, this.inUse)
  }

  private trail(time: number) {
    return this.grip?.trail.filter((point) => time - point.time < trailMs) ?? []
  }

  private withinEnds(item: number): number {
    return Math.min(Math.max(item, 0), this.lastItem)
  }
}
