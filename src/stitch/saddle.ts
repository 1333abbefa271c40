import type { Point } from '../basics/rect'
import type { SpacePoint } from '../basics/space'

/** How steeply the sides of a warped square rise and fall, in radians. */
const fold = 0.7

/** One side of a square that folds up or down along the line from its middle to its edge. */
export interface FoldedSide {
  /** Of the side about the upright axis, in radians. */
  readonly angle: number
  readonly folds: 'up' | 'down'
  /** How much it twists besides. */
  readonly warp: number
}

/** A warped square does not lie flat: two of its sides fold down, the two between them up. */
export const saddleSides: readonly FoldedSide[] = [0, 1, 2, 3].map((side) => ({
  angle: (side * Math.PI) / 2,
  folds: side % 2 ? 'up' : 'down',
  warp: 0.6,
}))

/**
 * Where a point of the flat side lies once it is folded; `reach` is how far the side's outermost bead is from
 * the centre. Here y grows upwards.
 */
export function foldedPoint({ x, y }: Point, { angle, folds, warp }: FoldedSide, reach: number): SpacePoint {
  const direction = folds === 'up' ? 1 : -1
  const bend = (direction * warp * x * y) / reach
  const height = direction * y * Math.sin(fold) + bend
  // The bend lifts the bead, it does not make the side longer.
  const flatDepth = y * Math.cos(fold)
  const length = Math.hypot(flatDepth, height)
  const depth = bend !== 0 && length > 0.001 ? (flatDepth * Math.abs(y)) / length : flatDepth
  return {
    x: x * Math.cos(angle) - depth * Math.sin(angle),
    y: height,
    z: x * Math.sin(angle) + depth * Math.cos(angle),
  }
}

/** The directions in which x and y of the flat side then run. */
export function foldedDirections({ angle, folds }: FoldedSide): { x: SpacePoint; y: SpacePoint } {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const rise = folds === 'up' ? Math.sin(fold) : -Math.sin(fold)
  return {
    x: { x: cos, y: 0, z: sin },
    y: { x: -Math.cos(fold) * sin, y: rise, z: Math.cos(fold) * cos },
  }
}
