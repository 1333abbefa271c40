/*
 * Checks which number stands beside each row or column of a pattern. Pieces spelled in letters are
 * charted with `chartOf`, `lineNumbers` reads the numbers back from the step labels, and
 * `numbersOf` packs the result into a short string for the table of cases.
 */
import { expect, test } from 'vitest'
import { type Piece, pieceGeometry } from '../../stitch/piece'
import { type OffsetAxis, ropeLayout, staggeredLayout } from '../../stitch/stagger-layout'
import { fringeLayout } from '../../stitch/templates/layout-builders'
import { chartOf, letterPiece } from './letter-chart.fixture'
import { lineNumbers } from './line-numbers'
import type { ChartOptions } from './word-chart'

const square = 'AB AB AB AB'
const brick = { style: 'brick' } as const
const peyote = { style: 'peyote' } as const
/**
 * Rows 0-1 and 2-3 form the groups of a four-row piece, so each pair shares a number.
 */
const twoDrop = { ...brick, layout: staggeredLayout('rows', { groupSize: 2 }) }
/** A row was added above, so the first group has only one row. */
const turned = { ...brick, layout: staggeredLayout('rows', { groupSize: 2, reverse: true }) }
/**
 * On four rows the fringe begins at row 2, where its own count starts again at 1.
 */
const fringe = { ...brick, layout: fringeLayout(1, 2) }

/** "1:0 2:2-3": number 1 is at line 0, number 2 at lines 2 to 3. */
const numbersOf = (piece: Piece, axis: OffsetAxis, options: Partial<ChartOptions> | null) =>
  lineNumbers(pieceGeometry(piece), axis, { steps: options ? chartOf(piece, options) : [] })
    .map(({ number, first, last }) => `${number}:${first}${last > first ? `-${last}` : ''}`)
    .join(' ')

// Null options mean that no steps are passed, so lines are counted from the first. In "a pass over
// two rows", R6 takes the lower bead of row 2 and the upper bead of row 3, hence 6:2.5-3. In
// "passes upwards", row 1 is strung first and the third number lies above it at 0.5, so numbers 1
// and 2 change places: 2:1 1:1.5.
test.each<[string, string, Partial<Piece>, OffsetAxis, Partial<ChartOptions> | null, string]>([
  ['a piece that nobody weaves', square, {}, 'rows', null, '1:0 2:1 3:2 4:3'],
  [
    'a rope from its end',
    square,
    { style: 'crochet', layout: ropeLayout },
    'rows',
    { loomStartFromBottom: true },
    '4:0 3:1 2:2 1:3',
  ],
  ['loom rows without beads', '.. .. AB .. AB ..', {}, 'rows', {}, '1:0 2:1 3:2 4:3 5:4 6:5'],
  [
    'brick from its widest row',
    'A. AB A. A.',
    brick,
    'rows',
    { tutorialStyle: 'rowByRow', startFromWidestRow: true },
    '2:0 1:1 3:2 4:3',
  ],
  [
    'two rows at once, from below',
    square,
    twoDrop,
    'rows',
    { tutorialStyle: 'rowByRow', brickStartFromBottom: true },
    '2:0-1 1:2-3',
  ],
  ['two rows at once, after one was added', 'AB AB AB', turned, 'rows', null, '1:0 2:1-2'],
  ['two passes a row', 'AB AB', peyote, 'rows', {}, '1:0 2:0.5 3:1 4:1.5'],
  ['passes upwards', 'AB.. CDEF', peyote, 'rows', { startFromWidestRow: true }, '4:0 3:0.5 2:1 1:1.5'],
  [
    'a pass over two rows',
    'AB AB AB AB',
    peyote,
    'rows',
    { tutorialStyle: 'rowByRow' },
    '1:0 2:0.5 3:1 4:1.5 5:2 6:2.5-3 7:3.5',
  ],
  ['two passes a column', 'AB AB', brick, 'columns', { tutorialStyle: 'evenOdd' }, '1:0 2:0.5 3:1 4:1.5'],
  [
    'the body of an earring from below, its beads from above',
    'AB AB AB AB',
    fringe,
    'rows',
    {},
    '2:0 1:1 1:2 2:3',
  ],
])('%s', (_, rows, piece, axis, options, expected) => {
  expect(numbersOf(letterPiece(rows, piece), axis, options)).toBe(expected)
})

// The first strand must be the rightmost of three columns. The fixed column 2 at the end is needed
// because comparing the number with the strand alone would also pass if both were counted from the
// left.
test('strands are counted from the side where the thread is', () => {
  const earring = letterPiece('ABC ABC ABC ABC', { ...fringe, layout: fringeLayout(1, 1) })
  const [strand] = chartOf(earring).filter(({ label }) => label === 'Fringe 1')
  const numbers = lineNumbers(pieceGeometry(earring), 'columns', { steps: chartOf(earring) })
  expect(numbers.find(({ number }) => number === 1)).toMatchObject({ first: strand.positions[0].column })
  expect(strand.positions[0].column).toBe(2)
})
