/*
 * Checks the positions, turns and overall sizes that `StitchGeometry` gives for each stitch style,
 * using Delica proportions of 1.24 by 1.6. Flat stitches are compared by the edges of a cell.
 * Triangles and warped squares are compared by centre and angle, with the row argument standing
 * for a side of the piece.
 */
import { expect, test } from 'vitest'
import { beadProportionsFor } from './bead-proportions'
import { ropeLayout, staggeredLayout, straightLayout } from './stagger-layout'
import { type PieceDescription, StitchGeometry } from './stitch-geometry'
import type { StitchStyle } from './stitch-style'

const delica = beadProportionsFor({ widthMm: 1.24, heightMm: 1.6 })

/**
 * Four columns and three rows unless a case overrides them; `more` is spread last, so it can also
 * replace the bead or the style.
 */
const piece = (style: StitchStyle, more: Partial<PieceDescription> = {}) =>
  new StitchGeometry({ columns: 4, rows: 3, style, bead: delica, ...more })

const edges = (geometry: StitchGeometry, row: number, column: number) => {
  const { left, top, width, height } = geometry.cellRect(row, column)
  return rounded(left, top, left + width, top + height)
}

/**
 * Four decimals hide floating-point noise, so the edges can be compared exactly.
 */
const rounded = (...values: number[]) => values.map((value) => Math.round(value * 10_000) / 10_000)

// The small bead keeps its ratio: 1.13 / 1.3 × 1.6 = 1.3908. The slim one does not, as 1.2 /
// 3.4286 is 0.35 instead of 0.1.
test.each([
  ['a Delica', 1.24, 1.6, [1.24, 1.6]],
  ['a small bead is drawn as high as a Delica', 1.13, 1.3, [1.3908, 1.6]],
  ['a slim bead grows higher instead of vanishing', 0.1, 1, [1.2, 3.4286]],
  ['a bead without a height is square', 2, 0, [1.6, 1.6]],
])('%s', (_, widthMm, heightMm, expected) => {
  const { width, height } = beadProportionsFor({ widthMm, heightMm })
  expect(rounded(width, height)).toEqual(expected)
})

// Half a bead is 0.8 along the 1.6 side. The 'neg' phase moves 0.35 of a bead, so column 2 starts
// at -0.56, above the origin. The brick case without a stagger needs two rows: with three, the
// first row would have the same parity from either end.
test.each<[string, StitchGeometry, number, number, number[]]>([
  ['loom beads sit side by side', piece('loom'), 0, 1, [1.24, 0, 2.48, 1.6]],
  ['odd peyote columns hang half a bead lower', piece('peyote'), 0, 3, [3.72, 0.8, 4.96, 2.4]],
  ['brick beads lie, and odd rows are pushed', piece('brick'), 1, 1, [2.4, 1.24, 4, 2.48]],
  ['herringbone falls away from the centre', piece('herringbone'), 0, 0, [0, 0.795, 1.6, 2.035]],
  ['with a gap in its middle', piece('herringbone'), 0, 3, [4.4855, 0.795, 6.0855, 2.035]],
  [
    'beads of the third phase move 0.7 of the way',
    piece('peyote', { layout: staggeredLayout('columns', { sequence: ['neg', 'zero'] }) }),
    0,
    2,
    [2.48, -0.56, 3.72, 1.04],
  ],
  [
    'brick without a stagger of its own counts from the last row',
    piece('brick', { layout: straightLayout('standard'), rows: 2 }),
    0,
    0,
    [0.8, 0, 2.4, 1.24],
  ],
  ['a crochet rope lies like brick', piece('crochet', { layout: ropeLayout }), 1, 0, [0.8, 1.24, 2.4, 2.48]],
])('%s', (_, geometry, row, column, expected) => {
  expect(edges(geometry, row, column)).toEqual(expected)
})

// Peyote is 0.8 higher than loom because of its hanging columns. Crochet gets no layout here and
// measures the same as loom.
test.each<[StitchStyle, number[]]>([
  ['loom', [4.96, 4.8]],
  ['peyote', [4.96, 5.6]],
  ['brick', [6.84, 4.08]],
  ['herringbone', [6.0855, 4.8417]],
  ['crochet', [4.96, 4.8]],
])('the size of 3 rows of 4 beads: %s', (style, size) => {
  const { patternSize } = piece(style)
  expect(rounded(patternSize.width, patternSize.height)).toEqual(size)
  // Without columns the width must be exactly 0, with no half bead or middle gap left over.
  expect(piece(style, { columns: 0 }).patternSize.width).toBe(0)
})

// Loom columns widen by 5 percent, from 1.24 to 1.302, and rows by 4 percent, from 1.6 to 1.664.
test.each<[StitchStyle, number[]]>([
  ['loom', [1.302, 1.664]],
  ['herringbone', [1.4579, 1.4595]],
])('3-D models have wider spacing: %s', (style, pitches) => {
  const { columnPitch, rowPitch } = piece(style, { widenedSpacing: true })
  expect(rounded(columnPitch, rowPitch)).toEqual(pitches)
})

test('the halves of a herringbone piece lean towards each other, or away when reversed', () => {
  // Columns 1 and 2 are the neighbours on either side of the middle, so their turns, in radians,
  // must have opposite signs.
  const turns = (geometry: StitchGeometry) => [1, 2].map((column) => geometry.cellTurn(0, column))
  expect(turns(piece('herringbone'))).toEqual([-0.52, 0.52])
  const layout = straightLayout('herringbone', { herringboneReversed: true })
  expect(turns(piece('herringbone', { layout }))).toEqual([0.52, -0.52])
  // Reversing also swaps the slope: the outer column now starts at 0 and the inner one at 0.795.
  expect(edges(piece('herringbone', { layout }), 0, 0)).toEqual([0, 0, 1.6, 1.24])
  expect(edges(piece('herringbone', { layout }), 0, 1)).toEqual([1.3885, 0.795, 2.9885, 2.035])
})

const degrees = 180 / Math.PI
const spot = (geometry: StitchGeometry, side: number, column: number) => [
  ...rounded(geometry.centreX(side, column), geometry.centreY(side, column)),
  Math.round(geometry.cellTurn(side, column) * degrees),
]

// The sides are 120 degrees apart, as 90 and 210 show. Column 4 is the corner bead, turned 30
// degrees less than its side: 60 on side 0.
test('a triangle of two side rows', () => {
  const triangle = piece('triangle', { columns: 5 })
  expect(spot(triangle, 0, 0)).toEqual([5.4557, 6.219, 90])
  expect(spot(triangle, 0, 4)).toEqual([1.4028, 5.8997, 60])
  expect(spot(triangle, 1, 1)).toEqual([3.1391, 3.769, 210])
  expect(spot(triangle, 2, 4)).toEqual([6.8051, 5.8573, 300])
  expect(rounded(triangle.patternSize.width, triangle.patternSize.height)).toEqual([8.2079, 8.039])
})

// Here the sides are 90 degrees apart, so side 2 stands at 270, and the corner bead again turns
// back by 30.
test('a warped square of two side rows', () => {
  const square = piece('warpedSquare', { columns: 5, rows: 4 })
  expect(spot(square, 0, 0)).toEqual([7.0667, 3.0933, 90])
  expect(spot(square, 0, 4)).toEqual([7.1473, 6.7742, 60])
  expect(spot(square, 2, 1)).toEqual([2.8, 4.3333, 270])
  expect(spot(square, 3, 4)).toEqual([6.7742, 1.5193, 330])
  expect(rounded(square.patternSize.width, square.patternSize.height)).toEqual([8.6667, 8.6667])
})

// The number of places comes from the side's shape and may differ from the columns: 13 columns
// still get 14 places, and 36 get only 35.
test.each([
  [35, 35],
  [13, 14],
  [36, 35],
])('a triangle design of %i columns has places for %i beads a side', (columns, beads) => {
  const triangle = piece('triangle', { columns })
  expect([beads - 1, beads].map((column) => triangle.hasCell(2, column))).toEqual([true, false])
  expect(triangle.hasCell(3, 0)).toBe(false)
  // A cell without a place yields an empty rectangle at the origin.
  expect(edges(triangle, 0, beads)).toEqual([0, 0, 0, 0])
})

test('seven side rows of Delicas', () => {
  const { width, height } = piece('triangle', { columns: 35 }).patternSize
  expect([width, height]).toEqual([expect.closeTo(21.902, 3), expect.closeTo(19.945, 3)])
})
