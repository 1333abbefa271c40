/*
 * Checks points on the leaf surface against values worked out by hand, at the middle, at an edge
 * and off the surface.
 */
import { expect, test } from 'vitest'
import { leafPoint, leafSurface } from './leaf-surface'

/**
 * Gives radius 8, half width 5 and bulge 0.25 x 8 = 2.
 */
const surface = leafSurface(10, 2.05 * Math.PI * 8, 0.25)

test('the middle of a leaf is an oval, its edges are a narrower circle', () => {
  // Cancels the starting angle of 0.15, leaving exactly a quarter turn.
  const quarterTurn = (Math.PI / 2 - 0.15) * 8
  expect(leafPoint(surface, 0, -0.15 * 8, 0)).toMatchObject({
    x: expect.closeTo(10),
    y: expect.closeTo(0),
    taper: 1,
  })
  // The short axis: 8 - 2 = 6.
  expect(leafPoint(surface, 0, quarterTurn, 0)).toMatchObject({ x: expect.closeTo(0), y: expect.closeTo(6) })
  // At the edge the bulge vanishes: 8 x 0.7 = 5.6.
  expect(leafPoint(surface, 5, quarterTurn, 0)).toMatchObject({ y: expect.closeTo(5.6), z: 5, taper: 0.7 })
})

test('the two layers lie on either side of the surface', () => {
  const layer = (lift: number) => leafPoint(surface, 2, 3, lift)
  const [outer, inner] = [layer(1), layer(-1)]
  expect(Math.hypot(outer.x - inner.x, outer.y - inner.y, outer.z - inner.z)).toBeCloseTo(2)
  expect(Math.hypot(outer.x, outer.y)).toBeGreaterThan(Math.hypot(inner.x, inner.y))
})
