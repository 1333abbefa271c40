/*
 * Runs thumbnail painters on a canvas of 300 by 300 without pixels and checks the place, size and
 * turn recorded at each fill.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { pieceOf } from '../piece'
import { rotatedHeight, rotatedWidth } from '../shaped-placement'
import { herringboneLayout } from '../templates/layout-builders'
import { designThumbnailPainter } from './design-thumbnail-painter'
import { drawnBeads } from './drawn-beads.fixture'

test('a single bead fills nine tenths of the picture', () => {
  const design = pieceOf(filledGrid(1, 1, 0xffff0000))
  const { filled } = drawnBeads(designThumbnailPainter(design))
  // The height limits the scale: 0.9 * 300 = 270. The width follows from the bead's proportions,
  // 0.775 * 270 = 209.25.
  expect(filled).toEqual([
    { x: 150, y: 150, turn: 0, width: expect.closeTo(209.25), height: expect.closeTo(270) },
  ])
})

const reversed = { ...herringboneLayout, herringboneReversed: true }
test.each([
  ['a narrow brick piece', 'brick', 2, null],
  ['a reversed herringbone', 'herringbone', 20, reversed],
] as const)('%s lies within its picture', (_, style, side, layout) => {
  const { filled } = drawnBeads(
    designThumbnailPainter(pieceOf(filledGrid(side, side, 0xffff0000), { style, layout })),
  )
  const outside = filled.filter(({ x, y, turn, ...bead }) => {
    const [reachX, reachY] = [rotatedWidth(bead, turn) / 2, rotatedHeight(bead, turn) / 2]
    return x < reachX || y < reachY || x > 300 - reachX || y > 300 - reachY
  })
  // The count is compared as well, because an empty list of outside beads would also result if
  // nothing had been filled.
  expect([filled.length, outside]).toEqual([side * side, []])
})
