/**
 * A movement of the wheel, measured in items: from `from` to `to`, with an initial speed of `speed` items per second.
 */
export interface WheelTurn {
  readonly from: number
  readonly to: number
  readonly speed: number
}

/** How far a released wheel keeps rolling, as a factor of its speed (in seconds). */
const inertia = 0.45

/** The movement after the wheel is released: it rolls on and stops at a whole item. */
export function releaseWheel(at: number, speed: number, lastItem: number): WheelTurn {
  const to = Math.min(Math.max(Math.round(at + speed * inertia), 0), lastItem)
  return { from: at, to, speed }
}

/** The position after some seconds. The wheel moves like a damped spring, so that it never jerks. */
export function wheelPosition({ from, to, speed }: WheelTurn, seconds: number): number {
  const distance = from - to
  const pull = Math.abs(distance) < 1.5 ? 16 : 5
  return to + (distance + (speed + pull * distance) * seconds) * Math.exp(-pull * seconds)
}

/** Beyond its ends the wheel resists increasingly and moves one item at most. */
export function withinBounce(position: number, lastItem: number): number {
  const soft = (beyond: number) => beyond / (beyond + 1)
  if (position < 0) return -soft(-position)
  if (position > lastItem) return lastItem + soft(position - lastItem)
  return position
}
