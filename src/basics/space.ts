import type { Point } from './rect'

/** A point in 3-D space; z points towards the viewer. */
export interface SpacePoint extends Point {
  readonly z: number
}

/** Rotates a point about the x axis (`tilt`), then about the y axis (`turn`), in radians. */
export function rotateInSpace({ x, y, z }: SpacePoint, { tilt = 0, turn = 0 }): SpacePoint {
  const tiltedZ = y * Math.sin(tilt) + z * Math.cos(tilt)
  return {
    x: x * Math.cos(turn) + tiltedZ * Math.sin(turn),
    y: y * Math.cos(tilt) - z * Math.sin(tilt),
    z: tiltedZ * Math.cos(turn) - x * Math.sin(turn),
  }
}
