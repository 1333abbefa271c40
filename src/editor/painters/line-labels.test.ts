import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { plannedStep } from '../../instructions/word_chart/step-model'
import { type StaggerLayout, staggeredLayout } from '../../stitch/stagger-layout'
import { inactiveTutorial, type TutorialModeState } from '../state/tutorial-mode'
import { dimensionLabels } from './dimension-label'
import { type LineLabel, lineLabels } from './line-labels'
import { patternPlaces } from './pattern-places'
import { shownPattern } from './shown-pattern.fixture'

const labelsOf = (
  [style, rows, columns]: readonly ['loom' | 'peyote' | 'brick', number, number],
  layout: StaggerLayout = staggeredLayout(style === 'brick' ? 'rows' : 'columns'),
  quarterTurns = 0,
  weaving: TutorialModeState | null = null,
) => {
  const { geometry } = patternPlaces(shownPattern({ grid: filledGrid(rows, columns), style, layout }))
  const labels = lineLabels(geometry, quarterTurns, weaving)
  const { width, height } = geometry.patternSize
  return {
    rows: labels.filter(({ x }) => x < 0 || x > width),
    columns: labels.filter(({ y }) => y < 0 || y > height),
    geometry,
  }
}
const texts = (labels: readonly LineLabel[]) => labels.map(({ text }) => text)

test('two rows that move together share a number, which stands between them', () => {
  const { rows, geometry } = labelsOf(['brick', 15, 6], staggeredLayout('rows', { groupSize: 2 }))
  expect(texts(rows)).toEqual(['1', '2', '3', '4', '5', '6', '7', '8'])
  expect(rows[1].y).toBeCloseTo(3 * geometry.rowPitch)
  expect(texts(rows.filter(({ weight }) => weight === 700))).toEqual(['4'])
})

test('two columns that move together share a number', () => {
  const { columns, geometry } = labelsOf(['peyote', 6, 6], staggeredLayout('columns', { groupSize: 2 }))
  expect(texts(columns)).toEqual(['1', '2', '3'])
  expect(columns[1].x).toBeCloseTo(3 * geometry.columnPitch)
})

test('the fringe of an earring is counted from its own first row', () => {
  const body = staggeredLayout('rows').segments[0]
  const layout = staggeredLayout('rows', {}, { variant: 'fringeEarring' })
  const segments = [
    { ...body, end: 9 },
    { ...body, start: 10, end: 13 },
  ]
  const fringed = { ...layout, segments }
  const { rows } = labelsOf(['brick', 14, 5], fringed)
  expect(texts(rows).slice(8)).toEqual(['9', '10', '1 ►', '2', '3', '4'])
  expect(texts(rows.filter(({ weight }) => weight === 700))).toEqual(['1 ►'])
  expect(texts(labelsOf(['brick', 14, 5], fringed, 2).rows)[10]).toBe('◄ 1')
})

test('turned upside down, the numbers change sides', () => {
  const { rows, columns } = labelsOf(['loom', 4, 4], undefined, 2)
  expect(rows.every(({ x }) => x > 0)).toBe(true)
  expect(columns.every(({ y }) => y > 0)).toBe(true)
})

test.each([
  ['leftward, at the right', 'left', 0, '←', 1],
  ['rightward, at the left', 'right', 0, '→', -1],
  ['upside down, left is right', 'left', 2, '→', 1],
  ['on its side, it points down', 'right', 1, '↓', -1],
  ['a column has none', 'up', 0, undefined, 0],
] as const)('the arrow of the present step: %s', (_, direction, quarterTurns, text, side) => {
  const step = { ...plannedStep('R3', direction, 3, [{ row: 3, column: 1 }]), colorRuns: [], beadCount: 1 }
  const weaving = { ...inactiveTutorial, isActive: true, steps: [step] }
  const { rows, geometry } = labelsOf(['peyote', 6, 4], undefined, quarterTurns, weaving)
  const arrow = rows.find(({ text }) => /\D/.test(text))
  expect([arrow?.text, Math.sign(arrow?.x ?? 0)]).toEqual([text, side])
  if (arrow) expect(arrow.y).toBeCloseTo(3.5 * geometry.rowPitch)
})

test('tells the size of the finished piece, height first', () => {
  const labels = dimensionLabels(shownPattern({ grid: filledGrid(10, 20), style: 'loom' }))
  expect(texts(labels).toReversed()).toEqual(['10 x 20', '1.6 × 2.5 cm', '0.6" × 1.0" in'])
})
