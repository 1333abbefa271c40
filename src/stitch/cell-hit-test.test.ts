/*
 * Checks that a point in the drawing leads to the right bead. The first test uses fixed points on
 * and between beads; the second feeds every bead's centre back into the hit test, over all stitch
 * styles and some special layouts and bead proportions.
 */
import { expect, test } from 'vitest'
import { layoutCellAt } from './cell-hit-test'
import { ropeLayout, straightLayout } from './stagger-layout'
import { type PieceDescription, StitchGeometry } from './stitch-geometry'
import { type StitchStyle, stitchStyles } from './stitch-style'

const piece = (style: StitchStyle, more: Partial<PieceDescription> = {}) =>
  new StitchGeometry({ columns: 4, rows: 3, style, bead: { width: 1.24, height: 1.6 }, ...more })

// The loom point (4.9, 4.7) is just inside the last bead, since 4 x 1.24 = 4.96 and 3 x 1.6 = 4.8.
test.each<[StitchStyle, number, number, [number, number] | null]>([
  ['peyote', 0.6, 1, [0, 0]],
  ['peyote', 1.9, 1, [0, 1]],
  ['peyote', 1.9, 0.5, null],
  ['brick', 2, 1.9, [1, 0]],
  ['brick', 0.4, 1.9, null],
  ['loom', -0.1, 1, null],
  ['loom', 4.9, 4.7, [2, 3]],
])('on 3 rows of 4 %s beads, (%f, %f) is %j', (style, x, y, cell) => {
  // A null cell passes through the && and is expected as null.
  expect(layoutCellAt(piece(style), x, y)).toEqual(cell && { row: cell[0], column: cell[1] })
})

/**
 * Styles not listed here are tested with 9 columns.
 */
const sideColumns: Partial<Record<StitchStyle, number>> = { triangle: 35, warpedSquare: 20 }
const slim = { width: 1.2, height: 3.43 }
const wide = { width: 4, height: 1.6 }

test.each([
  ...stitchStyles.map((style) => ({
    name: style,
    geometry: piece(style, { columns: sideColumns[style] ?? 9 }),
  })),
  { name: 'rope', geometry: piece('crochet', { layout: ropeLayout }) },
  {
    name: 'reversed herringbone',
    geometry: piece('herringbone', { layout: straightLayout('herringbone', { herringboneReversed: true }) }),
  },
  { name: 'slim herringbone', geometry: piece('herringbone', { bead: slim }) },
  { name: 'wide herringbone', geometry: piece('herringbone', { bead: wide }) },
])('a hit test at the centre of each bead finds it: $name', ({ geometry }) => {
  for (let row = 0; row < geometry.rows; row++) {
    for (let column = 0; column < geometry.columns; column++) {
      // The distance to the bead's own centre is zero, so it must win even where neighbours
      // overlap it.
      const found = layoutCellAt(geometry, geometry.centreX(row, column), geometry.centreY(row, column))
      expect(found).toEqual({ row, column })
    }
  }
})
