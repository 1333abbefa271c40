/*
 * Checks the calculations behind the opening view with plain sizes: its scale and margins, the
 * room for the legend, and the limit on how far a piece can be moved.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { legendEntries, placeLegend } from '../painters/colour-legend'
import { shownPattern } from '../painters/shown-pattern.fixture'
import { openingView } from './opening-view'
import { keptInView } from './uncovered-part'

const phone = { width: 304, height: 600 }
const lyingPhone = { width: 690, height: 412 }
const desk = { width: 1380, height: 760 }

/** Expects the scale in pixels per drawing unit, and the left edge of the piece in the view. */
test.each([
  ['a square fills the width beside its numbers', [16, 16], phone, 13.1, 34],
  ['a small piece is not blown up', [5, 5], desk, 20, 562],
  ['a bracelet begins at its top and leaves room for its legend', [110, 25], phone, 6.5, 34],
  ['on a wide sheet its beads are as large as a finger needs', [110, 25], lyingPhone, 12, 93],
  ['the largest piece is shown whole', [300, 300], phone, 0.5, 34],
] as const)('%s', (_, [rows, columns], frame, scale, left) => {
  // A bead counts as 1.24 by 1.6 units. Sixteen columns are 19.84 wide, and the phone leaves 304 -
  // 34 - 10 = 260 pixels, which gives the scale of 13.1.
  const piece = { width: 1.24 * columns, height: 1.6 * rows }
  const view = openingView(piece, frame, 4)
  expect(Math.abs(view.scale - scale)).toBeLessThan(0.5)
  // The pan is the offset between the middles of piece and view. For the square it is 12, so the
  // left edge is at 152 + 12 - 130 = 34.
  expect(Math.abs(frame.width / 2 + view.x - (view.scale * piece.width) / 2 - left)).toBeLessThan(8)
  const top = frame.height / 2 + view.y - (view.scale * piece.height) / 2
  expect(top).toBeGreaterThanOrEqual(45)
})

test.each([
  ['beside a long piece', [250, 25], phone],
  ['on a wide sheet', [60, 90], lyingPhone],
] as const)('the legend %s has room for its longest weights', (_, [rows, columns], frame) => {
  const grid = filledGrid(rows, columns, 0xffe63946)
  const [width, height] = [1.24 * columns, 1.6 * rows]
  const { x, y, scale } = openingView({ width, height }, frame, 1)
  const piece = { width: scale * width, height: scale * height }
  const [left, top] = [(frame.width - piece.width) / 2 + x, (frame.height - piece.height) / 2 + y]
  // One colour fills the grid, so the single entry carries the weight of all beads.
  const [place] = placeLegend(legendEntries(shownPattern({ grid, style: 'loom' })), {
    ...piece,
    left,
    top,
    viewport: frame,
  })
  expect(place.left + place.width).toBeLessThanOrEqual(frame.width)
})

test('however far a finger flings a piece, some of it stays on the sheet', () => {
  const piece = { width: 20, height: 30 }
  const flung = keptInView({ x: -5000, y: 9000, scale: 10 }, piece, phone)
  // At scale 10 the piece is 200 by 300 pixels. Its right edge stops 88 pixels inside the left
  // side, its top edge 88 above the bottom.
  expect(flung).toEqual({ x: -152 + 88 - 100, y: 300 - 88 + 150, scale: 10 })
  const tiny = keptInView({ x: 5000, y: 0, scale: 1 }, piece, phone, { left: 0, right: 40, bottom: 0 })
  // Only 20 pixels wide, this piece stays entirely visible, ending where the 40 covered pixels
  // begin.
  expect(tiny.x).toBe(152 - 40 - 10)
})
