/*
 * Checks the tube painters through the bead drawings that drawnBeads records: reading direction on
 * the front, hiding of the far side, and closing up of empty cells in a rope.
 */
import { expect, test } from 'vitest'
import { filledGrid, withBead } from '../../basics/grid'
import { pieceOf } from '../piece'
import { ropeLayout } from '../stagger-layout'
import { drawnBeads } from './drawn-beads.fixture'
import { horizontalTubePainter, verticalTubePainter } from './tube-preview-painter'

const red = 0xffff0000

test.each([
  ['level', horizontalTubePainter, { tilt: Math.PI / 2, turn: Math.PI, gap: 0 }],
  ['upright', verticalTubePainter, { tilt: 0, turn: Math.PI, gap: 0 }],
] as const)('letters on the front of a %s tube can be read', (_, painter, pose) => {
  // With a single red bead in an otherwise empty grid, the first copied bead must be that one.
  const placeOf = (row: number, column: number) => {
    const grid = withBead(filledGrid(12, 12), row, column, red)
    const piece = pieceOf(grid)
    return drawnBeads(painter(piece, pose), 600).copied[0]
  }
  const [corner, right, below] = [placeOf(6, 3), placeOf(6, 4), placeOf(7, 3)]
  // A step to the next column may move the bead only to the right, a step to the next row only
  // down, so a mirrored or tilted tube fails.
  expect([right.x > corner.x + 10, below.y > corner.y + 10]).toEqual([true, true])
  expect([right.y - corner.y, below.x - corner.x]).toEqual([expect.closeTo(0), expect.closeTo(0)])
})

test('a bead on the far side is hidden', () => {
  const grid = withBead(filledGrid(1, 12), 0, 3, red)
  const piece = pieceOf(grid)
  // Column 3 of 12 lies a quarter of the way round, at the back when the turn is 0. Half a turn
  // brings it to the front.
  const copies = [Math.PI, 0].map(
    (turn) => drawnBeads(verticalTubePainter(piece, { tilt: 0, turn, gap: 0 })).copied.length,
  )
  expect(copies).toEqual([1, 0])
})

test('empty cells leave no holes in a rope', () => {
  const ropeOf = (...rows: number[]) => {
    const grid = rows.map((colour) => new Uint32Array(5).fill(colour))
    const piece = pieceOf(grid, { style: 'crochet', layout: ropeLayout })
    return drawnBeads(verticalTubePainter(piece, { tilt: 0, turn: 0, gap: 0 }, true)).copied
  }
  expect(ropeOf(red, 0, 0, red)).toEqual(ropeOf(red, red))
  expect(ropeOf(0, 0)).toEqual([])
})
