import type { Point } from '../basics/rect'
import type { SpacePoint } from '../basics/space'

/** How far the sides of a warped square are tilted, in radians. */
const fold = 0.7

/** One side of a warped square, tilted about the line from the square's centre to the middle of the side's edge. */
export interface FoldedSide {
  /** Rotation of the side about the vertical axis, in radians. */
  readonly angle: number
  /** The direction in which the half with positive y is tilted. */
  readonly folds: 'up' | 'down'
  /** Additional twist of the side. */
  readonly warp: number
}

/** The sides are tilted in alternating directions, so that two opposite corners are high and the other two low. */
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
