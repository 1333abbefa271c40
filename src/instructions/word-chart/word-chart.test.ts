/*
 * Checks charts from two sides. Small pieces made of letters are compared with steps written out
 * by hand, which fixes the exact order, direction and labels. Pieces from the template catalogue
 * are too large for that, so their charts are woven in a simulation or their beads are compared
 * with the grid. The remaining tests cover shapes woven in rings, leaves with changed rows, and
 * recorded steps that replace the generated ones.
 */
import { expect, test } from 'vitest'
import { type CellReference, filledGrid, mapColours, withBead } from '../../basics/grid'
import type { Piece } from '../../stitch/piece'
import { staggeredLayout, withLinesChanged } from '../../stitch/stagger-layout'
import { firstChoice, selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { newPiece } from '../../stitch/template-catalogue/new-piece'
import type { NewDesignChoice } from '../../stitch/template-catalogue/stitch-template'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import { parseCustomInstructions } from './custom-instructions'
import { chartOf, letterPiece, written } from './letter-chart.fixture'
import { tutorialStyles } from './reading-options'
import { weave } from './weave.fixture'
import { type ChartOptions, wovenPiece } from './word-chart'

/**
 * Each letter occurs once, so the expected text shows exactly which bead is read when.
 */
const three = 'ABCD EFGH IJKL'
const twoDropBrick = staggeredLayout('rows', { groupSize: 2 })
/**
 * A dot is a cell without a bead.
 */
const kite = 'ABCDEF ABCDEF .BCDE. .BCDE. ..CD.. ..CD..'

// Each entry has a name, the rows of letters, changes to the piece, the reading options and the
// expected steps. A step is written as label, arrow and letters, and a heading has no letters. In
// peyote, one row of the grid holds two woven rows: EFGH is read as EG in R3 and FH in R4. An
// empty loom row gives no step but keeps its number, hence R1 and then R3.
test.each<[string, string, Partial<Piece>, Partial<ChartOptions>, string]>([
  ['loom from the bottom', 'AB .. CD', {}, { loomStartFromBottom: true }, 'R1 ← CD, R3 ← AB'],
  ['loom, shedding', 'A B C D E', {}, { loomMirrixShedding: true }, 'R1 → A, R2 → B, R3 ← C, R4 → D, R5 ← E'],
  ['peyote', three, { style: 'peyote' }, {}, 'R1-R2 ← ABCD, R3 → EG, R4 ← FH, R5 → IK, R6 ← JL'],
  [
    'peyote, double rows',
    three,
    { style: 'peyote' },
    { tutorialStyle: 'rowByRow' },
    'R1-R2 ← ABCD, R3 → EG, R4 ← FH, R5 → IK, R6 ← LJ',
  ],
  [
    'peyote read as brick',
    three,
    { style: 'peyote' },
    { tutorialStyle: 'columnByColumn' },
    'C1 ↓ AE, C1 ↓ I, C2 ↑ JF, C2 ↑ B, C3 ↓ CG, C3 ↓ K, C4 ↑ LH, C4 ↑ D',
  ],
  [
    'peyote from its widest row, upwards',
    'AB.. CDEF',
    { style: 'peyote' },
    { startFromWidestRow: true },
    'R1-R2 → CDEF, R3 ← B, R4 → A',
  ],
  [
    'tubular peyote',
    'ABCDE FGHIJ KLMNO',
    { style: 'peyote' },
    { isTubular: true },
    'R1-R2 → ABCDE, R3 → FHJ, Step Up → , R4 → GI, Step Up → , R5 → MOK, Step Up → , R6 → NL',
  ],
  [
    'brick',
    three,
    { style: 'brick' },
    { tutorialStyle: 'rowByRow' },
    'R1 → AB, R1 → CD, R2 ← GH, R2 ← EF, R3 → IJ, R3 → KL',
  ],
  [
    'two-drop brick',
    `${three} MNOP`,
    { style: 'brick', layout: twoDropBrick },
    { tutorialStyle: 'rowByRow' },
    'R1 → AEFB, R1 → CGHD, R2 ← KOPL, R2 ← IMJN',
  ],
  ['brick like peyote', 'AB CD EF GH', { style: 'brick' }, {}, 'C1-C2 ↓ ACEG, C3 ↑ FB, C4 ↓ DH'],
  [
    'herringbone',
    kite,
    { style: 'herringbone' },
    {},
    'Row 1 . HB pair → CD, Row 2 . HB pair ← DC, Row 3 → B, Row 3 . HB pair → CD, Row 3 ← E, Row 4 ← E, ' +
      'Row 4 . HB pair ← DC, Row 4 ← B, Row 5 → AB, Row 5 . HB pair → CD, Row 5 → EF, Row 6 ← FE, ' +
      'Row 6 . HB pair ← DC, Row 7 finish ← BA',
  ],
])('%s', (_, rows, piece, options, expected) => {
  expect(chartOf(letterPiece(rows, piece), options).map(written).join(', ')).toBe(expected)
})

test.each([
  ['visual', false, 'EFG BCD A'],
  ['classic', true, 'GFE DCB A'],
])('three beads a step, %s: %s', (_, classicReadingMode, expected) => {
  // The row is read leftwards, so it is cut from its right end and the single bead left over comes
  // last. Classic mode reverses the beads within a step, not the order of the steps.
  const steps = chartOf(letterPiece('ABCDEFG'), { stepSize: 3, classicReadingMode })
  // Cuts off the five characters of label and arrow, such as 'R1 ← '.
  expect(steps.map((step) => written(step).slice(5)).join(' ')).toBe(expected)
  expect(steps.map(({ startOffset }) => startOffset)).toEqual([0, 3, 6])
})

const shaped = (style: 'triangle' | 'warpedSquare', sideRows: number, hole = 0) => {
  const sides = style === 'triangle' ? 'ABC' : 'ABCD'
  // The beads on one side: four side rows give 4 × 7 / 2 = 14, so a triangle has 42 in all.
  const beads = (sideRows * (sideRows + 3)) / 2
  const piece = letterPiece([...sides].map((side) => side.repeat(beads)).join(' '), { style, sideRows })
  // The hole is found by reading the full chart first and clearing the beads of its first two
  // rings.
  const inner = chartOf(piece).filter(({ label }) => hole > 0 && /^Start|^Row 2/.test(label))
  const cells = inner.flatMap(({ positions }) => positions)
  return {
    ...piece,
    grid: cells.reduce((grid, { row, column }) => withBead(grid, row, column, 0), piece.grid),
  }
}

// The numbers are steps and beads. A triangle with a hole lists more beads than it has cells
// filled, as its layers share rings. With seven side rows, 105 − 9 = 96 beads are in the first
// layer, and the second repeats the 12 + 15 + 18 of rings 4 to 6, which makes 141. With four, the
// second layer adds none: 42 − 9 = 33.
test.each([
  ['a triangle of four side rows', shaped('triangle', 4), 25, 42],
  ['a triangle of seven', shaped('triangle', 7), 46, 105],
  ['one with a hole', shaped('triangle', 7, 2), 52, 141],
  ['a small one with a hole', shaped('triangle', 4, 2), 13, 33],
  ['a warped square of three', shaped('warpedSquare', 3), 23, 36],
  ['a warped square of five', shaped('warpedSquare', 5), 41, 80],
])('%s', (_, piece, steps, beads) => {
  const chart = chartOf(piece)
  expect([chart.length, chart.reduce((sum, step) => sum + step.beadCount, 0)]).toEqual([steps, beads])
  expect(chart.filter(({ label }) => label === 'Connection')).toHaveLength(1)
})

test('nobody steps up to rings without beads', () => {
  const square = shaped('warpedSquare', 5)
  const firstRing = chartOf(square)[0].positions
  const woven = (cells: readonly CellReference[]) => {
    // Five side rows need 5 × 8 / 2 = 20 columns on each of the four sides.
    const grid = cells.reduce(
      (grid, { row, column }) => withBead(grid, row, column, 0xff000001),
      filledGrid(4, 20),
    )
    return chartOf({ ...square, grid }).map(({ label }) => label)
  }
  // The last column of a side holds the bead that makes the square count as connected.
  const lastBead = { row: 0, column: 19 }
  expect(woven([])).toEqual([])
  // Rings 2 to 5 are empty and each would begin with a step up. Only the first of these headings
  // is kept for the next beads, so 'Row 1' remains.
  expect(woven([...firstRing, lastBead])).toEqual(['R1 Start &', 'Row 1 · Step up', 'Connection'])
})

const choices = stitchTemplateCatalog.flatMap((template): NewDesignChoice[] => {
  const choice = selectTemplate(template, firstChoice.beadSize)
  // Templates without numbers of their own are also tried at a second size.
  const sizes = template.ownNumbers.length > 0 ? [choice] : [choice, { ...choice, rows: 8, columns: 16 }]
  const stars = (['star5Pin', 'star6Pin'] as const).map((starMode) => ({ ...choice, starMode }))
  return template.id === 'warped_square_star' ? [choice, ...stars] : sizes
})

/**
 * Each of these is combined with all tutorial styles, so a choice is read in 15 ways.
 */
const readings: readonly Partial<ChartOptions>[] = [
  {},
  { startFromWidestRow: true, brickStartFromBottom: true, loomStartFromBottom: true },
  { combineStartingRow: false, fringeBrickStartFromBottom: false },
  { isTubular: true },
  { stepSize: 3 },
]

test.each(choices)('$template.id, $rows by $columns, $starMode, can be woven as it is read', (choice) => {
  const begun = newPiece(choice)
  // A template that starts blank would give nothing to weave, so it is filled with one colour.
  const isEmpty = begun.grid.every((cells) => cells.every((colour) => colour === 0))
  const piece = wovenPiece(isEmpty ? { ...begun, grid: mapColours(begun.grid, () => 0xffffffff) } : begun)
  const beads = piece.grid.reduce((sum, cells) => sum + cells.filter((colour) => colour !== 0).length, 0)
  for (const tutorialStyle of tutorialStyles) {
    for (const reading of readings) {
      const chart = chartOf(piece, { tutorialStyle, ...reading })
      // Equal counts and no loose labels together mean that each bead is listed exactly once.
      // Steps without a line, such as those of rings, are checked for repeats but not for
      // neighbours.
      expect(weave(piece, chart)).toEqual({ beads, loose: [] })
    }
  }
})

const leaf = (id: string, paramA: number, paramB: number) => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  return newPiece({ ...selectTemplate(template, firstChoice.beadSize), paramA, paramB })
}

const listed = (piece: Piece) =>
  chartOf(piece)
    .flatMap(({ positions }) => positions)
    .map(({ row, column }) => `${row},${column}`)
const beadsOf = (piece: Piece) =>
  piece.grid.flatMap((cells, row) =>
    [...cells.keys()].filter((column) => cells[column] !== 0).map((column) => `${row},${column}`),
  )

test.each(['leaf_earring', 'russian_leaf_earring'])('%s lists each bead once, also around a hole', (id) => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  const { paramAMin = 1, paramAMax = 1, paramBMin = 1, paramBMax = 1 } = template
  for (let a = paramAMin; a <= paramAMax; a += 2) {
    for (let b = paramBMin; b <= paramBMax; b += 3) {
      const piece = leaf(id, a, b)
      // Picks a bead by a fixed formula, so the hole moves with the size but is the same on every
      // run.
      const [row, column] = beadsOf(piece)
        .at((7 * a + 13 * b) % beadsOf(piece).length)!
        .split(',')
        .map(Number)
      for (const grid of [piece.grid, withBead(piece.grid, row, column, 0)]) {
        const woven = wovenPiece({ ...piece, grid })
        // Sorting ignores the reading order, but a bead listed twice still fails.
        expect(listed(woven).sort(), `${a} by ${b}`).toEqual(beadsOf(woven).sort())
      }
    }
  }
})

test('a leaf is woven as before when its empty first row goes, or another comes below its tip', () => {
  const piece = leaf('russian_leaf_earring', 15, 11)
  const layout = piece.layout!
  const rows = piece.grid.length
  const without = withLinesChanged(layout, { axis: 'rows', at: 0, lines: -1, count: rows })
  // `moved` is added to the row numbers, so that a chart without the first row can be compared
  // with the original.
  const steps = (changed: Partial<Piece>, moved = 0) =>
    chartOf({ ...piece, ...changed }).map(({ label, positions }) => [
      label,
      positions.map(({ row, column }) => [row + moved, column]),
    ])
  expect(steps({ grid: piece.grid.slice(1), layout: without }, 1)).toEqual(steps({}))
  expect(steps({ grid: [...piece.grid, new Uint32Array(15)] })).toEqual(steps({}))
})

test('a leaf without one of its rows shows no bead before there is something to hang it on', () => {
  const whole = leaf('russian_leaf_earring', 15, 11)
  // Only the grid loses its seventh row, while the layout stays that of the whole leaf.
  const piece = { ...whole, grid: whole.grid.toSpliced(6, 1) }
  expect(weave(piece, chartOf(piece))).toEqual({ beads: beadsOf(piece).length, loose: [] })
})

test('recorded steps take the place of the stitch’s own while the size is right', () => {
  // An index is row × 3 + column: 5 is row 1, column 2, and 7 is row 2, column 1. Index 99 lies
  // outside the 30 cells, so its step is dropped, yet the third keeps its number.
  const stored = {
    rows: 10,
    columns: '3',
    steps: [{ indices: [5, 7] }, { indices: [99] }, { indices: [0], rtl: true }],
  }
  const recorded = parseCustomInstructions(JSON.stringify(stored))
  const piece = letterPiece(Array(10).fill('ABC').join(' '))
  const chart = chartOf(piece, {}, recorded)
  expect(chart.map(written)).toEqual(['Step 1 → CB', 'Step 3 ← A'])
  expect(chart[0].positions).toEqual([
    { row: 1, column: 2 },
    { row: 2, column: 1 },
  ])
  // One row of four does not match the recorded 10 by 3, so the loom steps are used.
  expect(chartOf(letterPiece('ABCD'), {}, recorded).map(written)).toEqual(['R1 ← ABCD'])
  expect(parseCustomInstructions('[')).toBeNull()
})
