/*
 * Checks how stagger layouts give a phase to each row or column, how that survives inserted and
 * removed lines, and how layouts are stored and read back. The phase cases build their layouts
 * with `layoutFromJson`, so reading and `phaseAt` are exercised together. Phases are joined into
 * one string, which shows a whole cycle in each expectation.
 */
import { expect, test } from 'vitest'
import {
  defaultStaggerLayout,
  layoutFromJson,
  layoutToJson,
  phaseAt,
  ropeLayout,
  type StaggerLayout,
  staggeredLayout,
  withLinesChanged,
} from './stagger-layout'
import { fringeLayout } from './templates/layout-builders'

const phasesOfColumns = (layout: StaggerLayout, columns: number) =>
  Array.from({ length: columns }, (_, column) => phaseAt(layout, 0, column, 1, columns)).join(' ')

/**
 * Columns 0 to 3 alternate and column 4 lies beyond the inclusive end, so it stays 'zero' unless a
 * case raises `end`.
 */
const segment = { start: 0, end: 3, axis: 'columns', groupSize: 1, sequence: ['zero', 'pos'] }

// The cycle is counted from the edge of the grid, not from the segment's start: with `start: 1`,
// column 1 is still the second entry, 'pos'. In reverse, column 0 of 5 counts as 4, and 4 % 3
// picks 'pos'.
test.each([
  ['two columns move together', { groupSize: 2 }, 'zero zero pos pos zero'],
  [
    'counted from the far end',
    { reverse: true, sequence: ['neg', 'pos', 'zero'], end: 9 },
    'pos neg zero pos neg',
  ],
  ['columns outside the segment stay', { start: 1, end: 2 }, 'zero pos zero zero zero'],
  ['a stored group of none counts as one', { groupSize: 0, end: 9 }, 'zero pos zero pos zero'],
  ['an empty cycle moves nothing', { sequence: [] }, 'zero zero zero zero zero'],
])('phases: %s', (_, change, expected) => {
  const layout = layoutFromJson({ segments: [{ ...segment, ...change }] })!
  expect(phasesOfColumns(layout, 5)).toBe(expected)
})

test.each([
  ['a row comes into the body', 1, 1, 'pos zero pos zero | zero zero zero'],
  ['one goes from it', 1, -1, 'pos zero | zero zero zero'],
  ['the first one goes', 0, -1, 'pos zero | zero zero zero'],
  ['the whole body goes: a strand lends its first row', 0, -3, 'zero pos zero'],
  ['a strand grows', 4, 1, 'zero pos zero | zero zero zero zero'],
  ['the strands end', 5, -1, 'zero pos zero | zero zero'],
])('a fringe below three rows of brick: %s', (_, at, lines, expected) => {
  // Removing all three body rows would empty that segment, so the change is applied again from row
  // 3. There it reaches the end of the piece, and both segments keep their bounds.
  const layout = withLinesChanged(fringeLayout(1, 3), { axis: 'rows', at, lines, count: 6 })
  const [body, strands] = layout.segments
  expect(strands.start).toBe(body.end + 1)
  const rows = Array.from({ length: 6 + lines }, (_, row) => {
    return `${row === strands.start ? '| ' : ''}${phaseAt(layout, row, 0, 6 + lines, 1)}`
  })
  expect(rows.join(' ')).toBe(expected)
})

test('a layout is stored in a fixed form and read back equal', () => {
  expect(JSON.stringify(layoutToJson(defaultStaggerLayout('peyote')))).toBe(
    '{"segments":[{"start":0,"end":1073741824,"axis":"columns","groupSize":1,"sequence":["zero","pos"],"reverse":false}],"requiresEmptyCellLock":false,"variant":"standard"}',
  )
  const tilted = { ...defaultStaggerLayout('herringbone'), herringboneReversed: true }
  for (const layout of [tilted, ropeLayout]) expect(layoutFromJson(layoutToJson(layout))).toEqual(layout)
})

// A missing list counts as empty, so only a value of the wrong type, such as 'all', makes the
// layout unreadable.
test.each([
  ['no object', []],
  ['segments that are no list', { segments: 'all' }],
  ['a segment without an end', { segments: [{ ...segment, end: undefined }] }],
  ['a fractional group', { segments: [{ ...segment, groupSize: 1.5 }] }],
  ['more segments than any grid has lines', { segments: Array(20_000).fill(segment) }],
])('%s is no layout', (_, stored) => {
  expect(layoutFromJson(stored)).toBeNull()
})

test('older layouts without the lock still lock ropes and stars', () => {
  const lockOf = (variant: string) => layoutFromJson({ variant })?.requiresEmptyCellLock
  expect(['rope', 'warpedSquareStar6Pin', 'leafEarring', 'unheard of'].map(lockOf)).toEqual([
    true,
    true,
    false,
    false,
  ])
})

// The group size is kept only along the same axis, so a two-drop in columns becomes plain brick.
test('choosing a style again keeps drops and ropes', () => {
  const twoDrop = staggeredLayout('columns', { groupSize: 2 })
  expect(defaultStaggerLayout('peyote', twoDrop)).toEqual(twoDrop)
  expect(defaultStaggerLayout('brick', twoDrop)).toEqual(staggeredLayout('rows'))
  expect(defaultStaggerLayout('crochet', ropeLayout)).toEqual(ropeLayout)
})
