/*
 * Checks how a bead grid becomes chart pages, mostly by reading the SVG text that comes out. Two
 * helpers do the setup: `pattern` turns a piece into a printable design, and `svg` builds its
 * pages for one fixed room and writes them in their own size. The tests then look for viewBox
 * sizes, transforms, headers and legend weights in that text. Others call `pageRanges`,
 * `readableTilesFor` and the text helpers directly, where the numbers are easier to read than a
 * drawing.
 */
import { expect, test } from 'vitest'
import { filledGrid, type Grid, gridFrom } from '../../basics/grid'
import { letterTable } from '../../colour/bead-letters'
import { buildMaterials } from '../../instructions/word-chart/materials'
import { type Piece, pieceOf } from '../../stitch/piece'
import { staggeredLayout } from '../../stitch/stagger-layout'
import { fringeLayout } from '../../stitch/templates/layout-builders'
import { writeInstructions } from '../document/document-instructions'
import type { PatternDocumentSettings } from '../settings/document-settings'
import { startingSettings } from '../settings/starting-settings'
import { type PrintedPattern, writePatternSvg } from './pattern-page'
import { buildPatternPages, pageRanges, readableTilesFor } from './pattern-pages'
import { patternPageViews } from './star-page'
import { escapeXml, formatSvgNumber } from './svg-text'

const red = 0xffcc0000
/**
 * The free area on a sheet for these tests. It decides how pages are fitted and where the legend
 * goes, but `svg` writes pages unscaled, so the expected coordinates don't contain it.
 */
const room = { width: 550, height: 640 }

/**
 * The letters are made first because the materials are built from them. `changes` goes over the
 * starting settings last, so a test names just what it is about.
 */
function pattern(piece: Piece, changes: Partial<PatternDocumentSettings> = {}): PrintedPattern {
  const letters = letterTable(piece.grid)
  const start = startingSettings({ piece, designName: 'Test', quarterTurns: 0, has3dImage: false })
  return {
    piece,
    letters,
    materials: buildMaterials(piece, letters),
    settings: { ...start, ...changes },
    startBead: null,
    steps: [],
  }
}

const svg = (grid: Grid, style: Piece['style'], changes?: Partial<PatternDocumentSettings>) =>
  buildPatternPages(pattern(pieceOf(grid, { style }), changes), room).map((page) => writePatternSvg(page))

test('a page is as large as its beads, numbers and header', () => {
  const small = filledGrid(2, 3, red)
  const [upright] = svg(small, 'loom')
  // The drawing begins 51.2 units down, below the header, which leaves 146 - 51.2 = 94.8 for its
  // height. The quarter turn below swaps the two sides: 94.8 becomes the width, and 51.2 + 105.4 =
  // 156.6 the height.
  expect(upright).toContain('viewBox="0 0 105.4 146"')
  expect(upright).toContain('translate(0 51.2)')
  expect(upright).toContain('translate(49.6 44.2)')
  // The three header lines are centred, as 52.7 is half of 105.4, and they stand 13.6 units apart.
  expect([...upright.matchAll(/<text x="52.7" y="([\d.]+)"/g)].map((found) => found[1])).toEqual([
    '14.4',
    '28',
    '41.6',
  ])
  const [turned] = svg(small, 'loom', { rotationQuarterTurns: 1 })
  expect(turned).toContain('viewBox="0 0 94.8 156.6"')
  expect(turned).toContain('translate(94.8 51.2) rotate(90)')
  expect(svg(small, 'peyote')[0]).toContain('viewBox="0 0 136.4 154"')
  expect(svg(small, 'brick')[0]).toContain('viewBox="0 0 124.2 138.8"')
})

test('a grid is cut along its longer side, and pages may share a line', () => {
  const rows = (count: number) =>
    pageRanges(pieceOf(filledGrid(10, 10, red)), { gridPageCount: count, readableTiles: null }).map(
      ({ rowStart, rowEnd }) => [rowStart, rowEnd],
    )
  // Ten rows do not divide by three. Starts are rounded down and ends up, so part 2 runs from
  // floor(3.33) = 3 to ceil(6.67) = 7 and shares a row with both neighbours.
  expect(rows(3)).toEqual([
    [0, 4],
    [3, 7],
    [6, 10],
  ])
  // A count of 9 is limited to 4 pages.
  expect(rows(9)).toHaveLength(4)
  const wide = pieceOf(filledGrid(20, 31, red))
  // 31 columns are more than 1.5 times 20 rows, so the cut goes through the columns, and the
  // second half starts at floor(15.5) = 15.
  expect(pageRanges(wide, { gridPageCount: 2, readableTiles: null })[1].columnStart).toBe(15)
  const [, second] = svg(filledGrid(10, 10, red), 'loom', { gridPageCount: 3 })
  // The header counts rows from 1 and includes the last one, so the range 3 to 7 reads as rows
  // 4-7.
  expect(second).toContain('10 x 10  -  Page 2 of 3 / rows 4-7')
  expect(svg(filledGrid(3, 28, red), 'triangle', { gridPageCount: 3 })).toHaveLength(1)
})

test('a page is headed by the numbers of its rows, and rows that move together stay on it', () => {
  const layout = staggeredLayout('rows', { groupSize: 2 })
  // Rows move in pairs, so the 12 rows are 6 numbered lines, cut into four overlapping parts of
  // two lines.
  const brick = pattern(pieceOf(filledGrid(12, 4, red), { style: 'brick', layout }), { gridPageCount: 4 })
  const { steps } = writeInstructions(
    { ...brick, settings: { ...brick.settings, startFromWidestRow: true } },
    null,
  )
  const pages = buildPatternPages({ ...brick, steps }, room).map((page) => writePatternSvg(page))
  const headers = pages.map((page) => /rows [\d, -]+/.exec(page)?.[0])
  // The steps start in the middle, so the lines are numbered 3, 2, 1, 4, 5, 6 from top to bottom.
  // The first page holds the top two lines and is headed 2-3, with the smaller number first.
  expect(headers).toEqual(['rows 2-3', 'rows 1-2', 'rows 4-5', 'rows 5-6'])
})

test('the pages of a fringe earring say which part they show', () => {
  const earring = pieceOf(filledGrid(20, 8, red), { style: 'brick', layout: fringeLayout(1, 10) })
  const headers = (gridPageCount: number) =>
    buildPatternPages(pattern(earring, { gridPageCount }), room).map(
      (page) => /Page . of . \/ ([^<]+)/.exec(writePatternSvg(page))?.[1],
    )
  expect(headers(2)).toEqual(['rows 1-10', 'fringe beads 1-10'])
  // The middle third of 20 rows is rows 7 to 14. The first ten are body rows, so rows 11 to 14 are
  // named as fringe beads 1 to 4.
  expect(headers(3)[1]).toBe('rows 7-10 / fringe beads 1-4')
})

test.each([
  ['beside high charts', 80, 20, 8, 2],
  ['below wide ones', 40, 60, 8, 2],
  ['on a page of their own', 80, 60, 90, 3],
])('beads are listed %s, and all charts have one size', (_, rows, columns, colours, count) => {
  // Gives the cells exactly `colours` different values, repeated in reading order, so the number
  // of legend entries is known beforehand.
  const cells = Array.from({ length: rows }, (_, row) =>
    Array.from(
      { length: columns },
      (_, column) => (0xff000000 + ((row * columns + column) % colours) * 0x020103) >>> 0,
    ),
  )
  const changes = { showGridSidebar: true, gridPageCount: 2 }
  const pages = buildPatternPages(pattern(pieceOf(gridFrom(cells)), changes), room)
  expect(pages).toHaveLength(count)
  // With a legend page there are three pages, but the first two are still the charts, and those
  // must share a scale.
  const [first, second] = pages.map((page) => page.fit(room).scale)
  expect(first / second).toBeCloseTo(1, 1)
  // Counts the weights on all pages together. One for each colour shows that the legend is neither
  // cut off nor repeated on the second chart.
  expect(
    pages
      .map((page) => writePatternSvg(page))
      .join('')
      .match(/~0\.\d\dg|~\d+\.\d\dg/g),
  ).toHaveLength(colours)
})

test('the legend holds every bead, however short the grid', () => {
  const colours = Array.from({ length: 20 }, (_, index) => (0xff000000 + index * 0x0c0a07) >>> 0)
  // Ten columns but twenty colours: even rows show the first ten, odd rows the others.
  const grid = gridFrom(
    Array.from({ length: 10 }, (_, row) =>
      colours.slice(0, 10).map((_, column) => colours[(row * 10 + column) % 20]),
    ),
  )
  const [page] = buildPatternPages(pattern(pieceOf(grid), { showGridSidebar: true }), room)
  const look = page.fit(room)
  const size = page.sizeFor(look)
  expect(size.height * look.scale).toBeLessThanOrEqual(room.height * 1.001)
  const text = writePatternSvg(page)
  const [, height] = /viewBox="0 0 [\d.]+ ([\d.]+)"/.exec(text)!
  expect(text.match(/~0\.0\dg/g)).toHaveLength(20)
  expect(20 * 22.4).toBeLessThan(Number(height))
})

test('letters that would be too small are offered more sheets, and grey beads always have them', () => {
  const large = pieceOf(filledGrid(300, 300, red))
  // The grid is the same in both calls. What changes the answer from null to a number of sheets is
  // printing without colour.
  expect(readableTilesFor(pattern(large), room)).toBeNull()
  const tiles = readableTilesFor(pattern(large, { colorPrint: false }), room)!
  // More than 4 sheets is beyond what the page count setting can give, so the tiles must bypass
  // that limit.
  expect(tiles.across * tiles.down).toBeGreaterThan(4)
  const readable = pattern(large, { colorPrint: false, readableTiles: tiles })
  expect(buildPatternPages(readable, room)).toHaveLength(tiles.across * tiles.down)
  expect(svg(filledGrid(2, 2, red), 'loom', { colorPrint: false })[0]).toContain('>A</text>')
})

test('a star has a page for each of its chosen views', () => {
  expect(patternPageViews([], 5)).toEqual(['front'])
  // Front, back and six squares make 8 pages.
  expect(patternPageViews(['allWarpedSquares', 'back', 'front'], 6)).toHaveLength(8)
  // A star with 5 pins has no sixth square, so the choice is dropped and the front is shown
  // instead.
  expect(patternPageViews(['warpedSquare6'], 5)).toEqual(['front'])
})

test.each([
  [12.5, '12.5'],
  [3, '3'],
  [100, '100'],
  [Number.NaN, '0'],
])('%d is written as %s', (x, text) => expect(formatSvgNumber(x)).toBe(text))

test('what cannot stand in XML does not get there', () => {
  // The ampersand of `&lt;` is not escaped a second time, and the control character vanishes
  // without a replacement.
  expect(escapeXml('a<b> & "c"\u0007')).toBe('a&lt;b&gt; &amp; &quot;c&quot;')
})
