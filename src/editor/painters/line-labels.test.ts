/*
 * Checks the texts and positions of row and column labels, which labels remain when space is
 * short, and the size texts of a piece. Most cases build the geometry of an empty grid through
 * `rulersOf` and read its rulers without weaving. The weaving cases pass steps to `lineRulers`
 * themselves, because these decide the arrow and the numbering.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { plannedStep } from '../../instructions/word-chart/step-model'
import { type StaggerLayout, staggeredLayout } from '../../stitch/stagger-layout'
import { inactiveTutorial } from '../state/tutorial-mode'
import { dimensionTexts } from './dimension-label'
import { type LineLabel, labelsWithRoom, lineRulers } from './line-labels'
import { patternPlaces } from './pattern-places'
import { shownPattern } from './shown-pattern.fixture'

const rulersOf = (
  [style, rows, columns]: readonly ['loom' | 'peyote' | 'brick', number, number],
  layout: StaggerLayout = staggeredLayout(style === 'brick' ? 'rows' : 'columns'),
) => {
  // The rulers are null for styles without numbered rows, so the parameter admits only styles that
  // have them.
  const { geometry } = patternPlaces(shownPattern({ grid: filledGrid(rows, columns), style, layout }))
  return { ...lineRulers(geometry, null)!, geometry }
}
const texts = (labels: readonly LineLabel[]) => labels.map(({ text }) => text)

test('two rows that move together share a number, which stands between them', () => {
  const { rows, geometry } = rulersOf(['brick', 15, 6], staggeredLayout('rows', { groupSize: 2 }))
  expect(texts(rows.labels)).toEqual(['1', '2', '3', '4', '5', '6', '7', '8'])
  // Label 2 covers the rows with index 2 and 3. Their middle is 2.5 pitches plus half a cell,
  // which makes 3 pitches as cells are as high as the pitch.
  expect(rows.labels[1].middle).toBeCloseTo(3 * geometry.rowPitch)
  // Of 15 rows the middle one has index 7, which belongs to the fourth pair.
  expect(texts(rows.labels.filter(({ weight }) => weight === 700))).toEqual(['4'])
})

test('two columns that move together share a number', () => {
  const { columns, geometry } = rulersOf(['peyote', 6, 6], staggeredLayout('columns', { groupSize: 2 }))
  expect(texts(columns.labels)).toEqual(['1', '2', '3'])
  expect(columns.labels[1].middle).toBeCloseTo(3 * geometry.columnPitch)
})

test('the fringe of an earring is counted from its own first row, which is named at every zoom', () => {
  const body = staggeredLayout('rows').segments[0]
  const layout = staggeredLayout('rows', {}, { variant: 'fringeEarring' })
  const segments = [
    { ...body, end: 9 },
    { ...body, start: 10, end: 13 },
  ]
  const { rows } = rulersOf(['brick', 14, 5], { ...layout, segments })
  expect(texts(rows.labels).slice(8)).toEqual(['9', '10', '1 ►', '2', '3', '4'])
  // Every fifth number would fit, but the 10 is next to the coloured fringe label and gives way to
  // it. The 5 is far enough away.
  expect(texts(labelsWithRoom(rows, 3, 14))).toEqual(['1', '5', '1 ►'])
})

test.each([
  ['all where there is room', 12, '1 2 3 4 5 6 7 8 9 10 11 12'],
  ['every fifth', 4, '1 5 10'],
  ['every tenth', 1, '1 10'],
])('numbers keep their distance: %s', (_, scale, expected) => {
  // Number 1 is kept at every step, although it is no multiple of 5 or 10.
  expect(texts(labelsWithRoom(rulersOf(['loom', 12, 4]).rows, scale, 14)).join(' ')).toBe(expected)
})

test.each([
  ['leftward', 'left', -1],
  ['rightward', 'right', 1],
  ['a column has none', 'up', undefined],
] as const)('an arrow stands at the row that is woven: %s', (_, direction, reads) => {
  const cells = [3, 4].map((row) => ({ row, column: 1 }))
  const step = { ...plannedStep('R3', direction, 3, cells), colorRuns: [], beadCount: 2 }
  const weaving = { ...inactiveTutorial, isActive: true, steps: [step] }
  const { geometry } = rulersOf(['peyote', 6, 4])
  // Only the arrow has a reading direction; number labels leave it undefined.
  const arrow = lineRulers(geometry, weaving)!.rows.labels.find((label) => label.reads)
  expect(arrow?.reads).toBe(reads)
  // The step covers rows 3 and 4, so the arrow stands between them: 3.5 pitches plus half a cell.
  if (arrow) expect(arrow.middle).toBeCloseTo(4 * geometry.rowPitch)
})

test('a piece that is woven from its end is numbered from there', () => {
  const steps = [2, 1, 0].map((row, index) => ({
    ...plannedStep(`R${index + 1}`, 'right', row, [{ row, column: 0 }]),
    colorRuns: [],
    beadCount: 1,
  }))
  const { geometry } = rulersOf(['loom', 3, 1])
  const weaving = { ...inactiveTutorial, isActive: true, steps, currentStepIndex: 1 }
  // Labels stay in order from top to bottom while the numbers follow the steps: row 2 is woven
  // first and gets number 1. The empty text at the end is the arrow, which is appended after the
  // numbers.
  expect(texts(lineRulers(geometry, weaving)!.rows.labels)).toEqual(['3', '2', '1', ''])
  expect(texts(lineRulers(geometry, null)!.rows.labels)).toEqual(['1', '2', '3'])
})

test('tells the size of the finished piece, height first', () => {
  const piece = shownPattern({ grid: filledGrid(10, 20), style: 'loom' })
  expect(dimensionTexts(piece)).toEqual(['10 x 20', '1.6 × 2.5 cm  ·  0.6" × 1.0" in'])
})
