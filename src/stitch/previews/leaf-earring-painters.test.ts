/*
 * Pins the projected places of single beads in both leaf earrings, on the fixture's canvas of 300
 * by 300 and in the default pose.
 */
import { expect, test } from 'vitest'
import { filledGrid, withBead } from '../../basics/grid'
import { pieceOf } from '../piece'
import { leafEarringLayout, russianLeafLayout } from '../templates/layout-builders'
import { drawnBeads } from './drawn-beads.fixture'
import { leafEarringPreviewPainter, russianLeafPreviewPainter } from './leaf-earring-painters'

const red = 0xffff0000
const near = (x: number, y: number) => ({ x: expect.closeTo(x, 3), y: expect.closeTo(y, 3) })

// Of three rows, the middle one is left out, so row 0 is the whole front and row 2 the whole back.
test.each([
  ['front', 0, [near(154.287, 141.26), near(148.921, 147.049), near(155.077, 152.993)]],
  ['back', 2, [near(148.917, 142), near(149.668, 147.371), near(149.605, 152.587)]],
])('the %s of a folded leaf', (_, row, places) => {
  for (const [column, place] of places.entries()) {
    const grid = withBead(filledGrid(3, 3), row, column, red)
    const piece = pieceOf(grid, { style: 'loom', layout: leafEarringLayout })
    // Matching against a list of one place also checks that no other bead was copied.
    expect(drawnBeads(leafEarringPreviewPainter(piece)).copied).toMatchObject([place])
  }
})

test.each([
  [1, 0, near(126.382, 62.616)],
  [13, 7, near(154.136, 151.825)],
  [25, 7, near(155.574, 242.032)],
])('the bead (%i, %i) of a bent leaf', (row, column, place) => {
  // Only the bead under test is coloured, so its place cannot be confused with another's.
  const grid = withBead(filledGrid(26, 15), row, column, red)
  const piece = pieceOf(grid, { style: 'brick', layout: russianLeafLayout })
  expect(drawnBeads(russianLeafPreviewPainter(piece)).copied).toMatchObject([place])
})
