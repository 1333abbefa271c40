/*
 * Checks the legend that is part of the drawing itself, on a pattern given a quarter turn: its
 * texts, the place of its first swatch, and the colour found at a point.
 */
import { expect, test } from 'vitest'
import { filledGrid, mapCells } from '../../basics/grid'
import { legendColorAt, legendLines, legendWords } from './colour-legend'
import { shownPattern } from './shown-pattern.fixture'

const [red, blue] = [0xffe63946, 0xff1d3557]
const grid = mapCells(filledGrid(10, 21, red), (colour, _, column) => (column === 20 ? blue : colour))

test('tells what each colour takes, in the chosen order, and knows which swatch was touched', () => {
  const pattern = shownPattern({ grid, style: 'loom', colorOrder: [blue], quarterTurns: 1 })
  const lines = legendLines(pattern)
  const texts = lines.map((line) => [line.letter, ...legendWords(line).map(({ text }) => text)].join(' '))
  expect(texts).toEqual(['A UNKNOWN  × 10  ≈ 0.06g', 'B UNKNOWN  × 200  ≈ 1.10g'])
  // Ten rows of 1.6 lie across, two lines of 1.4 rows around the middle of 21 columns.
  const { left, top } = lines[0].swatch
  expect([left, top].map((side) => side.toFixed(2))).toEqual(['20.80', '10.78'])
  // The second line lies 1.4 × 1.6 = 2.24 units lower, so the same spot there belongs to red. A
  // point just left of the swatches belongs to none.
  expect(legendColorAt(pattern, { x: left + 1, y: top + 0.1 + 1.4 * 1.6 })).toBe(red)
  expect(legendColorAt(pattern, { x: left - 0.1, y: top + 0.1 })).toBeNull()
})
