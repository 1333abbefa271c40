import type { Point } from './rect'

/** An affine transform, in the order of `CanvasTransform.setTransform`. */
export type Affine = readonly [a: number, b: number, c: number, d: number, e: number, f: number]

export const mapped = ([a, b, c, d, e, f]: Affine, { x, y }: Point): Point => ({
  x: a * x + c * y + e,
  y: b * x + d * y + f,
})

/** The transform that applies `first`, then `then`. */
export function followedBy(first: Affine, then: Affine): Affine {
  const [a, b, c, d, e, f] = first
  const [ta, tb, tc, td] = then
  const end = mapped(then, { x: e, y: f })
  return [ta * a + tc * b, tb * a + td * b, ta * c + tc * d, tb * c + td * d, end.x, end.y]
}

export function inverse([a, b, c, d, e, f]: Affine): Affine {
  const size = a * d - b * c
  return [d / size, -b / size, -c / size, a / size, (c * f - d * e) / size, (b * e - a * f) / size]
}
