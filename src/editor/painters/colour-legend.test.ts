/*
 * Checks the on-screen legend, from counts and weights to the place of each entry. The grid has 21
 * columns of 10 beads, the last one blue, and its two entries are reused for the placement cases.
 */
import { expect, test } from 'vitest'
import { filledGrid, mapCells } from '../../basics/grid'
import { designBeadSizeFromEntry, findBuiltInBeadSize } from '../../stitch/bead-size/bead-sizes'
import { legendEntries, legendPlaceAt, placeLegend } from './colour-legend'
import { shownPattern } from './shown-pattern.fixture'

const [red, blue] = [0xffe63946, 0xff1d3557]
const grid = mapCells(filledGrid(10, 21, red), (colour, _, column) => (column === 20 ? blue : colour))
/**
 * Only blue is in the chosen order, yet red must follow it as the second entry.
 */
const entries = legendEntries(shownPattern({ grid, style: 'loom', colorOrder: [blue] }))
const phone = { width: 304, height: 600 }
const desk = { width: 800, height: 600 }

test('tells how many beads each colour takes, in the chosen order', () => {
  expect(entries.map(({ letter, count }) => [letter, count])).toEqual([
    ['A', 10],
    ['B', 200],
  ])
})

// A tenth more than 300 is 330 beads: 1.65 g at 200 beads per gram, 8.25 g at 40.
test.each([
  ['miyuki_round_11_0', 1.65],
  ['miyuki_delica_8_0', 8.25],
])('300 beads of %s are %d g, with a tenth in reserve', (id, grams) => {
  const beadSize = designBeadSizeFromEntry(findBuiltInBeadSize(`builtin_${id}`)!)
  const [entry] = legendEntries(shownPattern({ grid: filledGrid(20, 15, red), style: 'loom', beadSize }))
  expect(entry.grams).toBeCloseTo(grams)
})

// The expected tops are 60 + 200 + 10 = 270 below the piece, and 24 as the least top in a narrow
// column. On the wide viewport, the piece is seen from 100 to 600 and two lines take 44, so (700 -
// 44) / 2 = 328.
test.each([
  ['below a piece that is not long', { viewport: phone, top: 60, width: 250, height: 200 }, 270],
  ['beside a long one, from its top on', { viewport: phone, top: 60, width: 100, height: 900 }, 60],
  [
    'from the top of the viewport on when that is away',
    { viewport: phone, top: -200, width: 100, height: 900 },
    24,
  ],
  [
    'beside the middle of what is seen on a wide viewport',
    { viewport: desk, top: 100, width: 300, height: 900 },
    328,
  ],
])('the legend stands %s, and its whole lines answer', (_, piece, top) => {
  const [first, second] = placeLegend(entries, { ...piece, left: 34 })
  expect(first.top).toBe(top)
  // The right and bottom sides of an entry are outside it, so the last pixel that answers is one
  // less than left plus width.
  const end = { x: second.left + second.width - 1, y: second.top + 1 }
  expect(legendPlaceAt([first, second], end)?.entry.colour).toBe(red)
})
