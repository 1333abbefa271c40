import type { Point } from '../basics/rect'
import type { SpacePoint } from '../basics/space'

/** How steeply the sides of a warped square rise and fall, in radians. */
const fold = 0.7
const warp = 0.6

/**
 * A warped square does not lie flat: two of its sides fold down, the two between them up. Where a point of the
 * flat side `squareSide` (0 to 3) then lies; `reach` is how far the side's outermost bead is from the centre. Here y grows upwards.
 */
export function saddlePoint({ x, y }: Point, squareSide: number, reach: number): SpacePoint {
  const direction = squareSide % 2 ? 1 : -1
  const bend = (direction * warp * x * y) / reach
  const height = direction * y * Math.sin(fold) + bend
  // The bend lifts the bead, it does not make the side longer.
  const flatDepth = y * Math.cos(fold)
  const length = Math.hypot(flatDepth, height)
  const depth = bend !== 0 && length > 0.001 ? (flatDepth * Math.abs(y)) / length : flatDepth
  const angle = (squareSide * Math.PI) / 2
  return {
    x: x * Math.cos(angle) - depth * Math.sin(angle),
    y: height,
    z: x * Math.sin(angle) + depth * Math.cos(angle),
  }
}
