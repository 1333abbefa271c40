/*
 * Checks the star from three sides: the position and number of its beads, the way back from a
 * point to a grid cell, and the colours of a design that stores one square.
 */
import { expect, test } from 'vitest'
import { gridFrom } from '../basics/grid'
import { layoutStarBeads, starCellAt, starCellColour, starOf, starPinRows } from './star-layout'

const delica = { width: 1.24, height: 1.6 }

test.each([
  ['warpedSquareStar5Pin', 20, 180, 26.193, 24.911, 12.769],
  ['warpedSquareStar6Pin', 24, 216, 28.123, 31.643, 15.022],
] as const)('%s with five side rows', (variant, rows, count, width, height, tip) => {
  const star = starOf(variant, { rows, columns: 20 })
  const { beads, patternSize, centre } = layoutStarBeads(star, 'front', delica)
  // These lines hold 36 beads, which makes 180 for five pins and 216 for six.
  expect(starPinRows(star, 0, 'front').map((line) => line.length)).toEqual([1, 2, 3, 4, 5, 6, 5, 4, 3, 2, 1])
  expect(beads.count).toBe(count)
  expect(patternSize).toEqual({ width: expect.closeTo(width, 3), height: expect.closeTo(height, 3) })
  // Bead 0 is the tip of the pin that points straight up. With five pins its distance is the base
  // radius 1.361 plus ten line pitches of 1.1408, or 12.769.
  expect([beads.x[0] - centre.x, centre.y - beads.y[0]]).toEqual([expect.closeTo(0), expect.closeTo(tip, 3)])
})

test.each(['front', 'back'] as const)('a tap on the %s finds the visible bead', (face) => {
  const layout = layoutStarBeads(starOf('warpedSquareStar6Pin', { rows: 24, columns: 14 }), face, delica)
  const { beads, centre } = layout
  for (let i = 0; i < beads.count; i++) {
    const cell = { row: beads.row[i], column: beads.column[i] }
    expect(starCellAt(layout, beads.x[i], beads.y[i])).toEqual(cell)
  }
  expect(starCellAt(layout, centre.x, centre.y)).toBeNull()
})

test('a star stored as one square shows it on every pin', () => {
  const grid = gridFrom([[1, 2, 3, 4, 5], [6, 7, 8, 9, 10], [], []])
  const { beads } = layoutStarBeads(starOf('warpedSquareStar', { rows: 4, columns: 5 }), 'front', delica)
  const colours = Array.from({ length: beads.count }, (_, i) => starCellColour(grid, beads, i))
  const onePin = colours.slice(0, colours.length / 5)
  expect(colours).toEqual([onePin, onePin, onePin, onePin, onePin].flat())
  // Colour 3 is absent because the middle line drops the last bead of its own square, which both
  // squares share.
  expect(onePin).toEqual([10, 1, 9, 2, 8, 7, 4, 6, 5])
})
