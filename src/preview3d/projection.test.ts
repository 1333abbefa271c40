/*
 * Checks the projected preview's state functions as plain calculations on sample pieces, with no
 * rendering. Pieces of differing style and layout go through `firstProjection`, and the resulting
 * state is then turned, switched, reset or scaled and compared with exact angles and limits. The
 * sample pieces are shared between tests, and each call yields a new state to compare with the old
 * one.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import { type Piece, pieceOf } from '../stitch/piece'
import { ropeLayout } from '../stitch/stagger-layout'
import { leafEarringLayout, loomVLayout, star5PinLayout } from '../stitch/templates/layout-builders'
import { firstProjection, modesOf, resetPosition, turnedBy, withBeadScale, withMode } from './projection'

const pieceAs = (given: Partial<Piece>) => pieceOf(filledGrid(8, 14, 0xffff0000), given)
const band = pieceAs({ style: 'peyote' })
const square = pieceAs({ style: 'warpedSquare' })
const star = pieceAs({ style: 'warpedSquare', layout: star5PinLayout })

test.each([
  ['a band', band, 'horizontal', 'vertical'],
  ['brick', pieceAs({ style: 'brick' }), 'vertical', 'vertical'],
  ['a rope', pieceAs({ style: 'crochet', layout: ropeLayout }), 'vertical', 'rope'],
  ['a loom V', pieceAs({ layout: loomVLayout }), 'loomV', 'loomV'],
  ['a warped square', square, 'vertical', 'vertical'],
  ['a star', star, 'star3D', 'star3D'],
  ['a triangle', pieceAs({ style: 'triangle' }), 'flat', undefined],
])('how %s is shown first, and its last button', (_, piece, first, last) => {
  expect([firstProjection(piece).mode, modesOf(piece).at(-1)]).toEqual([first, last])
})

test('a locked tube turns only about its axis, an unlocked one tips by five degrees at most', () => {
  const shown = firstProjection(band)
  // 20 pixels down make 0.2 radians at 0.01 per pixel. The 500 sideways are ignored because the
  // band is locked.
  expect(turnedBy(band, shown, 500, 20)).toEqual({ ...shown, angleX: shown.angleX + 0.2 })
  const tipped = turnedBy(band, { ...shown, isLocked: false }, 500, 0)
  // 500 pixels would be 5 radians, so the result stops at the limit, five degrees beyond the
  // resting angle π.
  expect(tipped.angleY).toBeCloseTo(Math.PI + (5 * Math.PI) / 180)
})

test('an unlocked leaf does not jump when it is touched', () => {
  const leaf = pieceAs({ style: 'peyote', layout: leafEarringLayout })
  const shown = { ...firstProjection(leaf), isLocked: false }
  // The tilt limit must centre on the leaf's own resting angle 0. Centred on π, the first touch
  // would throw it to π minus five degrees.
  expect(turnedBy(leaf, shown, 1, 1)).toMatchObject({ angleX: shown.angleX - 0.01, angleY: 0.01 })
})

test('the position is reset, also of a square that lies flat; a star keeps its view', () => {
  const flat = withMode(square, firstProjection(square), 'flat')
  // The square goes from `flat` to `vertical`, and zoom from 2 to 1.
  expect(resetPosition(square, { ...flat, zoom: 2 })).toEqual(firstProjection(square))
  const front = withMode(star, firstProjection(star), 'flatStar')
  expect(resetPosition(star, { ...front, angleX: 1 })).toEqual(front)
})

test('beads grow and shrink between 30 and 500 %', () => {
  const steps = (step: 1 | -1) =>
    Array.from({ length: 60 }).reduce<ReturnType<typeof firstProjection>>(
      (shown) => withBeadScale(shown, step),
      firstProjection(band),
    ).beadScale
  // From 0.7, sixty steps of 0.1 would reach −5.3 and 6.7 without the limits.
  expect([steps(-1), steps(1)]).toEqual([0.3, 5])
})
