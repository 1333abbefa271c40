/*
 * Paints full grids in each view, with and without a turn, and checks the number and position of
 * the beads drawn.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { pieceOf } from '../piece'
import { star5PinLayout, star6PinLayout, warpedSquareLayout } from '../templates/layout-builders'
import { drawnBeads } from './drawn-beads.fixture'
import { warpedSquarePreviewPainter } from './warped-square-preview-painter'

/** Four side rows: 14 beads a side. */
test.each([
  ['flat', 4, warpedSquareLayout, 56],
  ['folded', 4, warpedSquareLayout, 56],
  ['horizontal', 4, warpedSquareLayout, 56],
  ['vertical', 4, warpedSquareLayout, 56],
  ['flatStar', 20, star5PinLayout, 125],
  ['flatStarBack', 24, star6PinLayout, 150],
  ['star3D', 20, star5PinLayout, 245],
] as const)('%s shows all its beads within the canvas', (view, rows, layout, beads) => {
  const grid = filledGrid(rows, 14, 0xffff0000)
  for (const turn of [0, 1]) {
    const { copied } = drawnBeads(
      warpedSquarePreviewPainter(pieceOf(grid, { style: 'warpedSquare', layout }), view, { turn }),
    )
    // For the 3-D star, 245 is 125 beads on each of two faces less the 5 at the tips, which the
    // faces share. Flat stars show one face, with 25 beads per pin.
    expect(copied.length).toBe(beads)
    expect(copied.every(({ x, y }) => Math.min(x, y) > 0 && Math.max(x, y) < 300)).toBe(true)
  }
})
