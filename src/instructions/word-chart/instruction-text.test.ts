/*
 * Checks how planned steps of a word chart become text, and what material list and stringing order
 * follow from the same charts. Small pieces spelled in letters go through `chartOf`, and the
 * resulting steps are compared as full lines, compact lines, start positions or bead counts.
 * `display` is the common base, so a test spreads it and changes only the field that it is about.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { pieceOf } from '../../stitch/piece'
import { ropeLayout, straightLayout } from '../../stitch/stagger-layout'
import { firstChoice, selectTemplate } from '../../stitch/template-catalogue/new-design-choice'
import { newPiece } from '../../stitch/template-catalogue/new-piece'
import { stitchTemplateCatalog } from '../../stitch/template-catalogue/template-catalogue'
import {
  compactInstructionLines,
  leafStartOnDesignGrid,
  startBeadPosition,
  stepRunsText,
  stepText,
} from './instruction-text'
import { chartOf, letterPiece } from './letter-chart.fixture'
import { buildMaterials } from './materials'
import { plannedStep } from './step-model'
import { stringingSequence } from './stringing'
import { wovenPiece } from './word-chart'

const display = { classicReadingMode: true, stepSize: 0, pickupGrouping: false }

test('a peyote chart in words', () => {
  // The first step strings row 0 and uses up two numbers, which is why the next label is R3. Row 1
  // then splits by column: E and G are the upper beads, H and F the lower ones.
  const chart = chartOf(letterPiece('ABCD EFGH', { style: 'peyote' }))
  expect(chart.map((step) => stepText(step, display))).toEqual([
    '<-- R1-R2 | D1, C1, B1, A1',
    '--> R3 | E1, G1',
    '<-- R4 | H1, F1',
  ])
  expect(compactInstructionLines(chart, display)[0]).toBe('<-- R1-R2 D1, C1, B1, A1')
  expect(startBeadPosition(chart, display)).toEqual({ row: 0, column: 3 })
  expect(startBeadPosition(chart, { ...display, classicReadingMode: false })).toEqual({ row: 0, column: 0 })
})

test.each([
  ['touched from right to left', [2, 1, 0]],
  ['touched from left to right', [0, 1, 2]],
])('an order of one’s own that goes left, %s', (_, indices) => {
  // Both index orders hold the same three cells with `rtl` set, and both must read the same: the
  // order of touching doesn't show in the text.
  const recorded = { rows: 1, columns: 3, steps: [{ indices, label: null, rtl: true }] }
  const [step] = chartOf(letterPiece('ABC'), {}, recorded)
  expect(stepRunsText(step, display)).toBe('C1, B1, A1')
  expect(stepRunsText(step, { ...display, classicReadingMode: false })).toBe('A1, B1, C1')
})

test('a star of one stored square says how often it is woven', () => {
  const star = pieceOf(filledGrid(4, 20, 0xffffffff), {
    style: 'warpedSquare',
    layout: straightLayout('warpedSquareStar'),
  })
  const lines = compactInstructionLines(chartOf(star), display)
  expect(lines[0]).toBe('--> Weave this square 5 times')
  expect(lines.at(-1)).toBe('--> Square done: weave 5 of them in all')
})

test('a warped square has one line a row, its corners stand out', () => {
  const piece = letterPiece(['A', 'B', 'C', 'D'].map((side) => side.repeat(9)).join(' '), {
    style: 'warpedSquare',
  })
  const lines = compactInstructionLines(chartOf(piece), display)
  // A corner step loses its label and gets asterisks. It shares a line with "Row 1 · Step up"
  // because both labels give the same row key.
  expect(lines[0]).toBe('--> **A1, B1, C1, D1** | Row 1 · Step up')
  expect(lines.at(-1)).toBe('--> Row 4 B2 | **B1** | Row 4 C2 | **C1** | Row 4 D2 | **D1** | Row 4 A2')
})

test('beads that are picked up together stand in brackets', () => {
  // The counts are 3 - 2 × 0 = 3 for A and 3 - 2 × 1 = 1 for X1, four beads in all.
  const [a, b] = ['A', 'X1'].map((letter, color) => ({ letter, color, count: 3 - 2 * color }))
  const step = {
    ...plannedStep('', 'right', 0, [], { beadGroups: [2, 2] }),
    colorRuns: [a, b],
    beadCount: 4,
  }
  const grouped = { ...display, pickupGrouping: true }
  // Groups of two cut the run A3 into A2 and A1. A step size of 3 removes the brackets, and group
  // sizes that add up to 5 for 4 beads give one bracket around everything.
  expect(stepRunsText(step, grouped)).toBe('(A2) (A1, X1×1)')
  expect(stepRunsText(step, { ...grouped, stepSize: 3 })).toBe('A3, X1×1')
  expect(stepRunsText({ ...step, beadGroups: [2, 3] }, grouped)).toBe('(A3, X1×1)')
})

test('an opened leaf begins at a bead of its design', () => {
  const template = stitchTemplateCatalog.find(({ id }) => id === 'leaf_earring')!
  const leaf = newPiece(selectTemplate(template, firstChoice.beadSize))
  const start = startBeadPosition(chartOf(wovenPiece(leaf)), display)
  expect(start).toEqual({ row: 0, column: 34 })
  // The start lies right of the last front bead, so it is looked up in the back row: 27 = 26 + 1 +
  // 0, with 26 as half the row count.
  const onDesign = leafStartOnDesignGrid(start, leaf.grid)!
  expect([onDesign.row, leaf.grid[27].findLastIndex((colour) => colour !== 0)]).toEqual([27, onDesign.column])
})

test('a star of one stored square takes the beads of all its points', () => {
  const white = 0xffffffff
  const star = pieceOf(filledGrid(4, 20, white), {
    style: 'warpedSquare',
    layout: straightLayout('warpedSquareStar'),
  })
  // The stored square has 4 × 20 = 80 beads, and five squares need 400.
  expect(buildMaterials(star, new Map([[white, 'A']]))).toMatchObject([
    { color: white, count: 400, symbol: 'A' },
  ])
})

test('a rope is strung in the order of its spiral, whichever way it is read', () => {
  const thread = (loomStartFromBottom: boolean) =>
    stringingSequence(
      chartOf(letterPiece('AB BB', { style: 'crochet', layout: ropeLayout }), { loomStartFromBottom }),
    ).map(({ letter, count }) => letter + count)
  // From the top each row runs right to left, from the bottom left to right, so the second list is
  // the exact reverse of the first.
  expect([thread(false), thread(true)]).toEqual([
    ['B1', 'A1', 'B2'],
    ['B2', 'A1', 'B1'],
  ])
})
