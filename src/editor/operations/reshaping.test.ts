import { expect, test } from 'vitest'
import { type OffsetAxis, phaseAt, ropeLayout } from '../../stitch/stagger-layout'
import type { StitchStyle } from '../../stitch/stitch-style'
import { brickDropLayout } from '../../stitch/templates/layout-builders'
import { withAreaFilled } from './flood-fill'
import { beadOf, letterGrid, lettersOf, sewn } from './letter-grid.fixture'
import { withEvenColumnsLowered, withPatternShifted, withShapeFilledAnew } from './pattern-shift'
import { withRowsRepeated } from './repeat-rows'
import { layoutWithLines, withLinesInserted, withLinesRemoved } from './row-column-operations'

const square = letterGrid('ABCD', 'EFGH', 'IJKL', 'MNOP')

test.each<[StitchStyle, OffsetAxis]>([
  ['peyote', 'columns'],
  ['brick', 'rows'],
])(
  '%s: beads keep their neighbours beside a new first line, and without it all is as before',
  (style, axis) => {
    const before = sewn(square, style)
    const wider = withLinesInserted(square, before, axis, 0, beadOf('.'))
    expect(lettersOf(wider)).toEqual(
      axis === 'columns' ? ['.ABCD', '.EFGH', '.IJKL', '.MNOP'] : ['....', 'ABCD', 'EFGH', 'IJKL', 'MNOP'],
    )
    const layout = layoutWithLines(before, axis, 0, 'inserted')
    expect(phaseAt(layout, 1, 1, 5, 5)).toBe(phaseAt(before.layout, 0, 0, 4, 4))
    const after = { ...before, layout, [axis]: 5 }
    expect(withLinesRemoved(wider, after, axis, 0, beadOf('.'))).toEqual(square)
    expect(layoutWithLines(after, axis, 0, 'removed')).toEqual(before.layout)
  },
)

test('a straight line of peyote stays straight when a column is inserted in it', () => {
  const grid = letterGrid('....', '....', 'ABCD', '....')
  const wider = withLinesInserted(grid, sewn(grid, 'peyote'), 'columns', 1, beadOf('.'))
  expect(lettersOf(wider)).toEqual(['.....', '.....', 'A..C.', '..B.D'])
})

test('rows that drop together come and go together, at the edge and in between', () => {
  const grid = letterGrid('AAA', 'BBB', 'CCC', 'DDD', 'EEE', 'FFF')
  const brick = sewn(grid, 'brick', brickDropLayout(2))
  const rows = (changed: typeof grid) => lettersOf(changed).map((line) => line[1])
  expect(withLinesInserted(grid, brick, 'rows', 6, beadOf('X')).length).toBe(8)
  expect(rows(withLinesRemoved(grid, brick, 'rows', 5, beadOf('X')))).toEqual(['A', 'B', 'C', 'D'])
  const small = letterGrid('AAA', 'BBB', 'CCC', 'DDD')
  expect(withLinesRemoved(small, sewn(small, 'brick', brickDropLayout(2)), 'rows', 0, 0)).toBe(small)
})

test.each<[StitchStyle, 'stop' | 'wrap', string[]]>([
  ['loom', 'stop', ['BCD.', 'FGH.', 'JKL.', 'NOP.']],
  ['loom', 'wrap', ['BCDA', 'FGHE', 'JKLI', 'NOPM']],
  ['peyote', 'wrap', ['NCPA', 'BGDE', 'FKHI', 'JOLM']],
])('%s shifted to the left, beads at the edge %s', (style, atEdge, expected) => {
  const shifted = withPatternShifted(square, sewn(square, style), { rows: 0, columns: -1 }, 0, atEdge)
  expect(lettersOf(shifted)).toEqual(expected)
})

const rope = letterGrid('ABC', 'DE.', 'FGH', 'IJ.')

test.each<['stop' | 'wrap', number, string[]]>([
  ['stop', 1, ['ABC', 'AB.', 'FDE', 'FG.']],
  ['wrap', 1, ['IJH', 'AB.', 'DEC', 'FG.']],
  ['wrap', -1, ['DEH', 'FG.', 'IJC', 'AB.']],
])('a shape that is locked loses no colour when its beads are shifted: %s', (atEdge, rows, expected) => {
  const shifted = withShapeFilledAnew(rope, sewn(rope, 'crochet', ropeLayout), { rows, columns: 0 }, atEdge)
  expect(lettersOf(shifted)).toEqual(expected)
})

test('every other column of peyote goes down by a bead and round', () => {
  expect(lettersOf(withEvenColumnsLowered(square))).toEqual(['MBOD', 'AFCH', 'EJGL', 'INKP'])
})

test('a pattern of rows is repeated down to the end', () => {
  const grid = letterGrid(...'ABCDEFGHIJ')
  expect(lettersOf(withRowsRepeated(grid, 2, 4)).join('')).toBe('ABCDECDECD')
})

test('paint spreads to equal beads side by side, not across corners', () => {
  const grid = letterGrid('AAB', 'BAB', 'BBA')
  expect(lettersOf(withAreaFilled(grid, 0, 0, beadOf('X')))).toEqual(['XXB', 'BXB', 'BBA'])
})
