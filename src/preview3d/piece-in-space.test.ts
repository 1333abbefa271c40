/*
 * Checks where beads end up when a piece takes its 3-D shape. Small pieces filled with one colour
 * go through `pieceInSpace`, and the tests compare single bead places, the side from which letters
 * are readable, whole sets of matrices, the ground and the order of the leaf layers. The grids are
 * mostly full, so that a bead's index follows from its row and column.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../basics/grid'
import { type Piece, pieceOf } from '../stitch/piece'
import { type OffsetPhase, ropeLayout, staggeredLayout } from '../stitch/stagger-layout'
import {
  leafEarringLayout,
  loomVLayout,
  russianLeafLayout,
  star5PinLayout,
} from '../stitch/templates/layout-builders'
import { pieceInSpace, restingViewOf } from './piece-in-space'
import { directionBetween } from './placed-beads'
import { firstShapeOf, type LeafEarringLayers, type PreviewShape } from './preview-shape'

const red = 0xffff0000
/**
 * Three digits mean that a coordinate may be off by less than 0.0005 mm.
 */
const near = (x: number, y: number, z: number) => ({
  x: expect.closeTo(x, 3),
  y: expect.closeTo(y, 3),
  z: expect.closeTo(z, 3),
})

/**
 * Only the leaf earring reads `leafLayers`, so its value does not matter for the shapes that are
 * placed through this helper.
 */
function placed(piece: Piece, shape: PreviewShape) {
  return pieceInSpace(piece, { shape, leafLayers: 'firstOuterSecondInner' })
}

const loom = pieceOf(filledGrid(6, 10, red))
const peyote = pieceOf(filledGrid(60, 12, red), { style: 'peyote' })
const square = pieceOf(filledGrid(4, 5, red), { style: 'warpedSquare' })
const star = pieceOf(filledGrid(20, 20, red), { style: 'warpedSquare', layout: star5PinLayout })

// The number is a bead index. In the full loom grid, 59 is row 5, column 9. In the peyote band of
// 12 columns, 360 is the start of row 30 of 60, half way round, so its y has the opposite sign to
// that of bead 0.
test.each([
  ['a loom panel', loom, 'flat', 0, near(4.96, 0, -6.479)],
  ['its last bead', loom, 'flat', 59, near(-3.0272, 0, 4.7703)],
  ['a peyote bracelet', peyote, 'circle', 0, near(0.2982, -15.3654, -7.781)],
  ['its far side', peyote, 'circle', 360, near(0.0596, 15.3682, -7.781)],
  ['an arch', peyote, 'arch', 0, near(31.4168, 2.3566, -7.781)],
  ['a warped square', square, 'warpedSquare', 0, near(1.8, 1.2679, -0.7427)],
  ['a star', star, 'star5', 0, near(-0.5709, 10.812, 0.7252)],
] as const)('where a bead lies: %s', (_, piece, shape, bead, place) => {
  expect(placed(piece, shape).beads.poseOf(bead).at).toEqual(place)
})

/**
 * The surface normal on the side from which letters are readable, calculated from three beads. `corner` is the first of
 * them.
 */
function front(piece: Piece, shape: PreviewShape, corner: number, right: number, below: number) {
  const { beads } = placed(piece, shape)
  const at = beads.poseOf(corner).at
  const across = directionBetween(at, beads.poseOf(right).at)
  const down = directionBetween(at, beads.poseOf(below).at)
  // This is down × across. On a flat panel the rows advance towards negative x and the columns
  // towards positive z, so (-1, 0, 0) × (0, 0, 1) gives (0, 1, 0), which points up from the table.
  return {
    x: down.y * across.z - down.z * across.y,
    y: down.z * across.x - down.x * across.z,
    z: down.x * across.y - down.y * across.x,
    at,
  }
}

const band = (style: Piece['style']) => pieceOf(filledGrid(80, 80, red), { style })
/**
 * Holds only while every cell has a bead, because empty cells take no index.
 */
const bead = (row: number, column: number) => 80 * row + column

test.each([
  ['a panel', 'loom', 'flat', 40, 40],
  ['a bracelet', 'loom', 'circle', 40, 40],
  ['a bracelet of beads that lie sideways', 'brick', 'circle', 40, 40],
  ['an arch', 'loom', 'arch', 40, 40],
  ['an arch of beads that lie sideways', 'herringbone', 'arch', 40, 50],
  ['a ball', 'crochet', 'ornament', 40, 40],
] as const)('letters on the outside of %s can be read', (_, style, shape, row, column) => {
  // Steps of two reach a cell with the same stagger, where a direct neighbour could be shifted by
  // half a bead and tilt the direction.
  const places = [bead(row, column), bead(row, column + 2), bead(row + 2, column)] as const
  const { at, ...normal } = front(band(style), shape, ...places)
  const outwards =
    shape === 'flat' ? { x: 0, y: 1, z: 0 } : shape === 'ornament' ? at : { x: 0, y: at.y, z: 0 }
  // Except on the flat panel, `outwards` is in millimetres and not of length one, so there the
  // sign of the product matters more than its size.
  expect(normal.x * outwards.x + normal.y * outwards.y + normal.z * outwards.z).toBeGreaterThan(0.8)
})

test('a ball keeps its motif when a column comes before the first one', () => {
  const columns = (sequence: readonly OffsetPhase[]) => {
    const layout = staggeredLayout('columns', { sequence }, { variant: 'ornament' })
    const { beads } = placed(pieceOf(filledGrid(8, 4, red), { style: 'crochet', layout }), 'ornament')
    return [0, 1, 2, 3].map((column) => {
      const { x, z } = beads.poseOf(column).at
      // Angles are counted in 32nds of a turn. With eight rows around the ball, a row takes 4 of
      // them, and the half step of a shifted column takes 2.
      return Math.round((Math.atan2(x, z) / Math.PI) * 16)
    })
  }
  expect(columns(['zero', 'pos'])).toEqual([0, 2, 0, 2])
  expect(columns(['pos', 'zero'])).toEqual([2, 0, 2, 0])
})

test('the tips of a leaf meet, however many empty rows lie above them', () => {
  const leaf = { layout: russianLeafLayout, style: 'brick' } as const
  const bead = filledGrid(4, 5, red)
  const usual = placed(pieceOf([...filledGrid(1, 5), ...bead], leaf), 'russianLeaf')
  // The usual leaf has one empty row on top. Having 0 or 2 instead moves the beads by one row,
  // which swaps the two phases of the stagger, so this sequence starts with the other phase.
  const turned = staggeredLayout('rows', { sequence: ['pos', 'zero'] }, { variant: 'russianLeafEarring' })
  for (const above of [0, 2]) {
    const piece = pieceOf([...filledGrid(above, 5), ...bead], { ...leaf, layout: turned })
    expect(placed(piece, 'russianLeaf').beads.matrices).toEqual(usual.beads.matrices)
  }
})

test('no bead sinks into the ground', () => {
  const shapes = ['flat', 'circle', 'arch', 'ornament', 'warpedSquare', 'star6'] as const
  for (const shape of shapes) {
    const { box, ground } = placed(pieceOf(filledGrid(10, 60, red), { style: 'brick' }), shape)
    expect(box.least.y - ground).toBeGreaterThanOrEqual(0)
  }
})

test('a rope lies on a table as it was woven, a star as it was sewn', () => {
  const rope = pieceOf(filledGrid(20, 6, red), { style: 'crochet', layout: ropeLayout })
  expect([rope, star, square].map((piece) => restingViewOf(piece).shape)).toEqual([
    'flat',
    'star5',
    'warpedSquare',
  ])
})

test('a band without a wedge stays flat when it is folded', () => {
  const piece = pieceOf(filledGrid(6, 10, red), { layout: loomVLayout })
  expect(firstShapeOf(piece)).toBe('loomV')
  expect(placed(piece, 'loomV').beads.matrices).toEqual(placed(piece, 'flat').beads.matrices)
})

test.each([
  ['firstHalfBoth', 1, 1],
  ['secondHalfBoth', 2, 2],
  ['firstOuterSecondInner', 1, 2],
  ['firstInnerSecondOuter', 2, 1],
] as const)('the layers of a folded leaf: %s', (leafLayers: LeafEarringLayers, outer, inner) => {
  const half = (colour: number) => filledGrid(5, 4, 0xff000000 + colour)
  const grid = [...half(1), ...filledGrid(1, 4), ...half(2)]
  const piece = pieceOf(grid, { style: 'peyote', layout: leafEarringLayout })
  const { beads, innerFrom } = pieceInSpace(piece, { shape: 'leafEarring', leafLayers })
  // Each half has 5 × 4 beads and the empty row between them adds none, so the inner layer starts
  // at index 20.
  expect([beads.count, innerFrom]).toEqual([40, 20])
  expect([beads.colours[0], beads.colours[39]]).toEqual([0xff000000 + outer, 0xff000000 + inner])
})
