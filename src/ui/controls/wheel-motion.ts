/** A turning wheel, measured in items: it runs from `from` to `to` and started with `speed` items a second. */
export interface WheelTurn {
  readonly from: number
  readonly to: number
  readonly speed: number
}

/** How far a wheel rolls on after it was let go, in seconds of its speed. */
const inertia = 0.45

/** The turn that follows when a wheel is let go: it rolls on and stops on a whole item. */
export function releaseWheel(at: number, speed: number, lastItem: number): WheelTurn {
  const to = Math.min(Math.max(Math.round(at + speed * inertia), 0), lastItem)
  return { from: at, to, speed }
}

/** Where the wheel stands after some seconds: drawn to its goal like a damped spring, so that it never jerks. */
export function wheelPosition({ from, to, speed }: WheelTurn, seconds: number): number {
  const distance = from - to
  const pull = Math.abs(distance) < 1.5 ? 16 : 5
  return to + (distance + (speed + pull * distance) * seconds) * Math.exp(-pull * seconds)
}

/** Beyond its ends a wheel gives way less and less, by one item at most. */
export function withinBounce(position: number, lastItem: number): number {
  const soft = (beyond: number) => beyond / (beyond + 1)
  if (position < 0) return -soft(-position)
  if (position > lastItem) return lastItem + soft(position - lastItem)
  return position
}
