/*
 * Checks the bead templates by their shape. Each test builds a template and compares its rows,
 * columns and bead count, or the text that `runs` makes of a row, with expected values. The later
 * tests pass templates on to code that uses them: the layout of the two star faces,
 * `applyGridTemplate`, and `widenLeafGrid`, which takes a colour grid already cut to the leaf.
 * Colours are ARGB numbers, and 0 stands for a cell without a bead.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { layoutStarBeads, type StarFace, starOf } from '../star-layout'
import {
  buildKiteTemplate,
  leafEarringSize,
  leafEarringTemplate,
  loomVTemplate,
  russianLeafEarringTemplate,
} from './earring-templates'
import { applyGridTemplate, type GridTemplate, templateSize } from './grid-template'
import { widenLeafGrid } from './leaf-side-by-side'
import { pinStarTemplate, warpedSquareStarTemplate } from './star-templates'

/** The runs of beads in a row: "0-6 8-14". */
const runs = ({ cells }: GridTemplate, row: number) => {
  const found: string[] = []
  for (let column = 0; column < cells.columns; column++) {
    // A run starts at a bead whose left neighbour is empty, so the other beads of a run are
    // skipped and each run is reported once.
    if (!cells.has(row, column) || cells.has(row, column - 1)) continue
    let end = column
    while (cells.has(row, end + 1)) end++
    found.push(end === column ? `${column}` : `${column}-${end}`)
  }
  return found.join(' ')
}

test('a Russian leaf of 15 columns and width 11', () => {
  const leaf = russianLeafEarringTemplate(15, 11)
  expect([leaf.cells.rows, leaf.cells.columns, leaf.cells.size]).toEqual([26, 15, 187])
  const expected = {
    0: '',
    1: '0-1 13-14',
    2: '1 14',
    9: '0-5 9-14',
    12: '1-6 9-14',
    13: '1-13',
    22: '6-9',
    25: '7',
  }
  // Object keys arrive as strings, so the row is turned back into a number.
  for (const [row, beads] of Object.entries(expected)) expect(runs(leaf, Number(row))).toBe(beads)
})

// A request for 3 by 3 is expected to give the same 18 rows of 11 as 11 by 6, and 16 columns
// become 17.
test.each([
  [11, 6, 18, 11, 93],
  [16, 8, 26, 17, 180],
  [3, 3, 18, 11, 93],
])('a Russian leaf (%i, %i) has %i rows of %i with %i beads', (a, b, rows, columns, beads) => {
  const { cells } = russianLeafEarringTemplate(a, b)
  expect([cells.rows, cells.columns, cells.size]).toEqual([rows, columns, beads])
})

// Odd widths end up one bead wider: 3 columns give the run 0-3, and 1 gives 0-1.
test.each([
  [20, 20, ['0-19', '0-19', '1-18'], '9-10'],
  [5, 3, ['0-3', '0-3', '1-2', '1-2', ''], ''],
  [1, 1, ['0-1'], '0-1'],
])('a kite of %i by %i', (rows, columns, first, last) => {
  const kite = buildKiteTemplate(rows, columns)
  expect(first.map((_, row) => runs(kite, row))).toEqual(first)
  expect(runs(kite, kite.cells.rows - 1)).toBe(last)
})

test.each([
  [5, 25, { rows: 53, columns: 35 }, '13 11 9 7 5 3 1 0 2 4', '25 23 21 19 17 15'],
  [4, 20, { rows: 43, columns: 28 }, '9 7 5 3 1 0 2 4 6 8', '20 19 17 15 13 11'],
])('a folded leaf of width %i and length %i', (width, length, size, first, last) => {
  const leaf = leafEarringTemplate(width, length)
  // The column where each row begins: "13-17" is cut at the dash and leaves "13".
  const starts = Array.from({ length: leaf.cells.rows }, (_, row) => runs(leaf, row).split('-')[0])
  expect(templateSize(leaf)).toEqual(size)
  expect([starts.slice(0, 10).join(' '), starts.slice(-6).join(' ')]).toEqual([first, last])
  // On average a row holds twice the width: width 5 with 53 rows makes 530 beads.
  expect(leaf.cells.size).toBe(2 * width * leaf.cells.rows)
  // The size leads back to the request: 53 rows by 35 columns give width 5 and length 25.
  expect(leafEarringSize(size.rows, size.columns)).toEqual({ width, length })
})

test('a loom V loses a wedge on its left', () => {
  const { cells } = loomVTemplate(10, 4)
  // One list per column, so that the next line can count the beads left in each.
  const kept = [0, 1, 2, 3].map((column) => Array.from({ length: 10 }, (_, row) => cells.has(row, column)))
  expect(kept.map((column) => column.filter(Boolean).length)).toEqual([4, 6, 8, 10])
  expect(runs(loomVTemplate(10, 4), 2)).toBe('1-3')
})

test('squares of a star share beads where they meet', () => {
  const star = warpedSquareStarTemplate(4)
  expect([0, 1, 2, 3].map((row) => runs(star, row))).toEqual([
    '0-1 3-6 8-10 12-13',
    '0-13',
    '0-13',
    '0-1 3-6 8-10 12',
  ])
})

test('the two faces of a star show exactly the beads of its template', () => {
  const { cells } = pinStarTemplate(5, 6)
  const star = starOf('warpedSquareStar6Pin', { rows: cells.rows, columns: cells.columns })
  const seen = new Set<string>()
  for (const face of ['front', 'back'] satisfies StarFace[]) {
    const { beads } = layoutStarBeads(star, face, { width: 1.24, height: 1.6 })
    for (let i = 0; i < beads.count; i++) {
      expect(cells.has(beads.row[i], beads.column[i])).toBe(true)
      seen.add(`${beads.row[i]},${beads.column[i]}`)
    }
  }
  // Each cell in `seen` was found in the template, so equal counts mean that no bead is missing. A
  // bead shown on both faces would count once.
  expect(seen.size).toBe(cells.size)
})

test('a template keeps the beads inside, whitens the gaps and clears the rest, once', () => {
  const [red, white] = [0xffff0000, 0xffffffff]
  const leaf = leafEarringTemplate(5, 25)
  // The source is shorter and wider than the leaf: 10 rows of 60 against 53 of 35.
  const grid = applyGridTemplate(filledGrid(10, 60, red), leaf)
  expect([grid.length, grid[0].length]).toEqual([53, 35])
  // Row 0 of the leaf begins at column 13, so column 12 is cleared. Cell 10,6 belongs to the leaf
  // but lies below the 10 source rows, so it turns white.
  expect([grid[0][12], grid[0][13], grid[10][6], grid[26][13]]).toEqual([0, red, white, 0])
  // `toBe` compares identity: a grid that already fits comes back as the same object.
  expect(applyGridTemplate(grid, leaf)).toBe(grid)
})

test('an opened leaf shows each lower row behind its upper row', () => {
  const [red, blue] = [0xffff0000, 0xff0000ff]
  const leaf = applyGridTemplate(
    [...filledGrid(26, 35, red), ...filledGrid(27, 35, blue)],
    leafEarringTemplate(5, 25),
  )
  const opened = widenLeafGrid(leaf)
  expect([opened.length, opened[0].length]).toEqual([26, 47])
  const columnsOf = (row: number, colour: number) =>
    [...opened[row].keys()].filter((column) => opened[row][column] === colour)
  // Row 0 is red from column 13, as in the folded leaf, and the blue row behind it first shows at
  // column 25.
  expect([columnsOf(0, red)[0], columnsOf(0, blue)[0]]).toEqual([13, 25])
  expect([columnsOf(20, red)[0], columnsOf(20, blue).at(-1)]).toEqual([25, 46])
})
