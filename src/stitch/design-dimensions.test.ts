/*
 * Compares label and millimetres for flat, rope and shaped pieces, with a tolerance of 0.0005 mm.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import { designDimensions } from './design-dimensions'
import { pieceOf } from './piece'
import { straightLayout } from './stagger-layout'

// Loom: 20 x 1.24 = 24.8 wide and 10 x 1.6 = 16 high. Brick turns the bead: 20 x 1.6 = 32 and 10 x
// 1.24 = 12.4.
test.each([
  ['loom', 'standard', 10, 20, '10 x 20', 24.8, 16],
  ['brick', 'standard', 10, 20, '10 x 20', 32, 12.4],
  ['crochet', 'rope', 10, 20, '10 x 20', 32, 12.4],
  ['triangle', 'triangle', 3, 5, '2 rows', 7.408, 7.239],
  ['warpedSquare', 'warpedSquare', 4, 5, '2 rows', 7.867, 7.867],
  ['warpedSquare', 'warpedSquareStar5Pin', 20, 20, '6 rows', 26.193, 24.911],
] as const)('%s, %s, %i rows of %i Delicas: %s', (style, variant, rows, columns, label, width, height) => {
  expect(
    designDimensions(pieceOf(filledGrid(rows, columns), { style, layout: straightLayout(variant) })),
  ).toEqual({
    label,
    widthMm: expect.closeTo(width, 3),
    heightMm: expect.closeTo(height, 3),
  })
})
