import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { drawnBeads } from './drawn-beads.fixture'
import { warpedSquarePreviewPainter } from './warped-square-preview-painter'

/** Four side rows: 14 beads a side. */
test.each([
  ['flat', 4, 'warpedSquare', 56],
  ['folded', 4, 'warpedSquare', 56],
  ['horizontal', 4, 'warpedSquare', 56],
  ['vertical', 4, 'warpedSquare', 56],
  ['flatStar', 20, 'warpedSquareStar5Pin', 125],
  ['flatStarBack', 24, 'warpedSquareStar6Pin', 150],
  ['star3D', 20, 'warpedSquareStar5Pin', 245],
] as const)('%s shows all its beads within the canvas', (view, rows, variant, beads) => {
  const grid = filledGrid(rows, 14, 0xffff0000)
  for (const turn of [0, 1]) {
    const { copied } = drawnBeads(
      warpedSquarePreviewPainter({ grid, variant, beadShape: 'delica' }, view, { turn }),
    )
    expect(copied.length).toBe(beads)
    expect(copied.every(({ x, y }) => Math.min(x, y) > 0 && Math.max(x, y) < 300)).toBe(true)
  }
})
