import type { Point } from '../basics/rect'
import type { SpacePoint } from '../basics/space'

/** How steeply the sides of a warped square rise and fall, in radians. */
const fold = 0.7

/** One side of a square that folds up or down along the line from its middle to its edge. */
export interface FoldedSide {
  /** Rotation of the side about the vertical axis, in radians. */
  readonly angle: number
  readonly folds: 'up' | 'down'
  /** Additional twist of the side. */
  readonly warp: number
}

/** A warped square forms a saddle: two opposite sides fold down, the two between them up. */
export const saddleSides: readonly FoldedSide[] = [0, 1, 2, 3].map((side) => ({
  angle: (side * Math.PI) / 2,
  folds: side % 2 ? 'up' : 'down',
  warp: 0.6,
}))

/**
 * The 3-D position of a point of the flat side. `reach` is the distance from the side's outermost bead to the centre.
 * Here y grows upwards.
 */
export function foldedPoint({ x, y }: Point, { angle, folds, warp }: FoldedSide, reach: number): SpacePoint {
  const direction = folds === 'up' ? 1 : -1
  const bend = (direction * warp * x * y) / reach
  const height = direction * y * Math.sin(fold) + bend
  // The bend raises the bead without making the side longer.
  const flatDepth = y * Math.cos(fold)
  const length = Math.hypot(flatDepth, height)
  const depth = bend !== 0 && length > 0.001 ? (flatDepth * Math.abs(y)) / length : flatDepth
  return {
    x: x * Math.cos(angle) - depth * Math.sin(angle),
    y: height,
    z: x * Math.sin(angle) + depth * Math.cos(angle),
  }
}

/** The 3-D directions of the flat side's x and y axes. */
export function foldedDirections({ angle, folds }: FoldedSide): { x: SpacePoint; y: SpacePoint } {
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  const rise = folds === 'up' ? Math.sin(fold) : -Math.sin(fold)
  return {
    x: { x: cos, y: 0, z: sin },
    y: { x: -Math.cos(fold) * sin, y: rise, z: Math.cos(fold) * cos },
  }
}
