import type { Point } from './rect'

/** An affine transform, with the numbers in the order of the canvas method `setTransform`. */
export type Affine = readonly [a: number, b: number, c: number, d: number, e: number, f: number]

export const transformPoint = ([a, b, c, d, e, f]: Affine, { x, y }: Point): Point => ({
  x: a * x + c * y + e,
  y: b * x + d * y + f,
})

/** The transform that applies `first`, then `then`. */
export function combineTransforms(first: Affine, then: Affine): Affine {
  const [a, b, c, d, e, f] = first
  const [ta, tb, tc, td] = then
  const end = transformPoint(then, { x: e, y: f })
  return [ta * a + tc * b, tb * a + td * b, ta * c + tc * d, tb * c + td * d, end.x, end.y]
}

export function inverse([a, b, c, d, e, f]: Affine): Affine {
  const determinant = a * d - b * c
  return [
    d / determinant,
    -b / determinant,
    -c / determinant,
    a / determinant,
    (c * f - d * e) / determinant,
    (b * e - a * f) / determinant,
  ]
}
