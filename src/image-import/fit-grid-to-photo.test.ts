/*
 * Checks which grid size suits a photograph, for grids with beads in several stitches and for a
 * blank one.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import { pieceOf } from '../stitch/piece'
import { fitGridToPhoto } from './fit-grid-to-photo'

// For loom at 3000 by 1000 the longest side stays 100 and the rows shrink to 26; brick at 20 by 20
// already fits closely enough to stay.
test.each([
  ['loom', [20, 20], [1600, 1200], [29, 50]],
  ['peyote', [20, 20], [1600, 1200], [28, 50]],
  ['brick', [20, 20], [1600, 1200], [20, 20]],
  ['loom', [20, 15], [1200, 1600], [50, 48]],
  ['loom', [100, 100], [3000, 1000], [26, 100]],
] as const)('%s of %j for a photograph of %j', (style, [rows, columns], [width, height], expected) => {
  const fitted = fitGridToPhoto(pieceOf(filledGrid(rows, columns, 0xff1a2129), { style }), { width, height })
  expect([fitted.rows, fitted.columns]).toEqual(expected)
})

test('a grid without a coloured bead makes room for a whole picture, also an upright one', () => {
  const blank = pieceOf(filledGrid(10, 10, 0xffffffff))
  expect(fitGridToPhoto(blank, { width: 1240, height: 1600 })).toEqual({ rows: 80, columns: 80 })
})
