/*
 * Checks the operations that move or recolour beads across a grid: inserting and removing lines,
 * shifting patterns and colours, lowering peyote columns, repeating rows and filling areas. Most
 * cases use small grids in which each bead has its own letter, so a lost, doubled or misplaced
 * bead shows in the expected text.
 */
import { expect, test } from 'vitest'
import type { Grid } from '../../basics/grid'
import {
  type LineChange,
  type OffsetAxis,
  ropeLayout,
  type StaggerLayout,
  staggeredLayout,
  withLinesChanged,
} from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'
import type { StitchStyle } from '../../stitch/stitch-style'
import { brickDropLayout, fringeLayout, peyoteDropLayout } from '../../stitch/templates/layout-builders'
import { withAreaFilled } from './flood-fill'
import { beadOf, letterGrid, lettersOf, sewn } from './letter-grid.fixture'
import { withColoursShifted, withHighColumnsLowered, withPatternShifted } from './pattern-shift'
import { withRowsRepeated } from './repeat-rows'
import { lineInsertion, lineRemoval, withLinesMoved } from './row-column-operations'

const square = letterGrid('ABCD', 'EFGH', 'IJKL', 'MNOP')

/** The grid and its stitch after rows or columns were inserted or removed. */
function afterChange(grid: Grid, from: SewnGrid, change: LineChange) {
  // The beads are moved with the stitch as it was before the change. The same change is then
  // applied to the layout, so that the returned grid and stitch belong together and can go through
  // another change.
  const next = withLinesMoved(grid, from, change, beadOf('.'))
  const layout = withLinesChanged(from.layout, change)
  return { grid: next, sewn: sewn(next, from.style, layout) }
}

/**
 * Every second row is one bead shorter, with an empty last cell.
 */
const rope = letterGrid('ABC', 'DE.', 'FGH', 'IJ.')
const drawn = staggeredLayout('rows', { sequence: ['zero', 'pos', 'pos', 'zero'] }, { variant: 'custom' })

// A new line can turn high lines into low ones, and beads then move to stay in shape. With a
// peyote column at 2, D, H and L go down a row and P goes round to the top. With a brick row at 1,
// EFGH becomes HEFG. In the rope, beads run on into the next row instead, so H moves to the front
// of IJ.
test.each<[string, Grid, SewnGrid, OffsetAxis, number, string]>([
  ['a first column of peyote', square, sewn(square, 'peyote'), 'columns', 0, '.ABCD .EFGH .IJKL .MNOP'],
  ['one in the middle', square, sewn(square, 'peyote'), 'columns', 2, 'AB.CP EF.GD IJ.KH MN.OL'],
  ['a first row of brick', square, sewn(square, 'brick'), 'rows', 0, '.... ABCD EFGH IJKL MNOP'],
  ['one in the middle', square, sewn(square, 'brick'), 'rows', 1, 'ABCD .... HEFG IJKL PMNO'],
  [
    'the body of a fringe',
    square,
    sewn(square, 'brick', fringeLayout(1, 2)),
    'rows',
    1,
    'ABCD .... EFGH IJKL MNOP',
  ],
  ['a rope', rope, sewn(rope, 'crochet', ropeLayout), 'rows', 1, 'ABC ... .DE FG. HIJ'],
  ['rows that were drawn', square, sewn(square, 'brick', drawn), 'rows', 2, 'ABCD EFGH .... IJKL MNOP'],
])(
  '%s: no bead is lost, and without the new line all is as before',
  (_, grid, before, axis, at, expected) => {
    const wider = afterChange(grid, before, lineInsertion(before, axis, at))
    expect(lettersOf(wider.grid).join(' ')).toBe(expected)
    const again = afterChange(wider.grid, wider.sewn, lineRemoval(wider.sewn, axis, at))
    // The layout is compared as well as the beads, so removal must restore the stitch exactly.
    expect(again).toEqual({ grid, sewn: before })
  },
)

test('a straight line of peyote stays straight when a column is inserted in it', () => {
  const grid = letterGrid('....', '....', 'ABCD', '....')
  const peyote = sewn(grid, 'peyote')
  const wider = withLinesMoved(grid, peyote, lineInsertion(peyote, 'columns', 1), beadOf('.'))
  // B and D now stand in high columns and go down a row, while A and C keep theirs. The line thus
  // keeps its zigzag of half steps.
  expect(lettersOf(wider)).toEqual(['.....', '.....', 'A..C.', '..B.D'])
})

test('rows that drop together come and go together, and leave the strands below them alone', () => {
  const grid = letterGrid('AAA', 'BBB', 'CCC', 'DDD', 'EEE', 'FFF')
  // Each row holds a single letter, so one column is enough to tell which rows are left.
  const rowsOf = (layout: StaggerLayout, changeOf: typeof lineRemoval, at: number) => {
    const before = sewn(grid, 'brick', layout)
    return lettersOf(afterChange(grid, before, changeOf(before, 'rows', at)).grid)
      .map((line) => line[1])
      .join('')
  }
  // One insertion at the end adds both rows of a drop, and removing row 5 below takes E and F
  // together.
  expect(rowsOf(brickDropLayout(2), lineInsertion, 6)).toBe('ABCDEF..')
  expect(rowsOf(brickDropLayout(2), lineRemoval, 5)).toBe('ABCD')
  // Removing row 3 takes C and D from the body, and the strands E and F stay.
  expect(rowsOf(fringeLayout(2, 4), lineRemoval, 3)).toBe('ABEF')
})

// In peyote, beads from a low column enter a high one a row further down: B, F and J move to rows
// 1 to 3 of column 0, and N wraps to the top. Beads that go from high to low keep their row.
test.each<[StitchStyle, 'stop' | 'wrap', string[]]>([
  ['loom', 'stop', ['BCD.', 'FGH.', 'JKL.', 'NOP.']],
  ['loom', 'wrap', ['BCDA', 'FGHE', 'JKLI', 'NOPM']],
  ['peyote', 'wrap', ['NCPA', 'BGDE', 'FKHI', 'JOLM']],
])('%s shifted to the left, beads at the edge %s', (style, atEdge, expected) => {
  const shifted = withPatternShifted(square, sewn(square, style), { rows: 0, columns: -1 }, 0, atEdge)
  expect(lettersOf(shifted)).toEqual(expected)
})

// With 'stop', cells that receive nothing keep their colour, such as the whole first row and F.
// With 'wrap', each column rotates over its beads alone, so in the last column C and H change
// places across the empty cells.
test.each<['stop' | 'wrap', number, string[]]>([
  ['stop', 1, ['ABC', 'AB.', 'FDE', 'FG.']],
  ['wrap', 1, ['IJH', 'AB.', 'DEC', 'FG.']],
  ['wrap', -1, ['DEH', 'FG.', 'IJC', 'AB.']],
])('a shape that is locked loses no colour when its beads are shifted: %s', (atEdge, rows, expected) => {
  const shifted = withColoursShifted(rope, sewn(rope, 'crochet', ropeLayout), { rows, columns: 0 }, atEdge)
  expect(lettersOf(shifted)).toEqual(expected)
})

// Only the high columns change. In the first case column 0 turns from AEIM into MAEI, while column
// 1 stays BFJN.
test.each<[string, StaggerLayout, string]>([
  ['every other', peyoteDropLayout(1), 'MBOD AFCH EJGL INKP'],
  [
    'also behind a new first one',
    staggeredLayout('columns', { sequence: ['pos', 'zero'] }),
    'ANCP EBGD IFKH MJOL',
  ],
  ['two that drop together', peyoteDropLayout(2), 'MNCD ABGH EFKL IJOP'],
])('high columns of peyote go down by a bead and round: %s', (_, layout, expected) => {
  expect(lettersOf(withHighColumnsLowered(square, sewn(square, 'peyote', layout))).join(' ')).toBe(expected)
})

test('a pattern of rows is repeated down to the end', () => {
  const grid = letterGrid(...'ABCDEFGHIJ')
  // Rows C to E fill the five rows below them, and the last copy is cut off after D.
  expect(lettersOf(withRowsRepeated(grid, 2, 4)).join('')).toBe('ABCDECDECD')
})

test('paint spreads to equal beads side by side, not across corners', () => {
  const grid = letterGrid('AAB', 'BAB', 'BBA')
  // The A in the last corner touches the filled area only diagonally, so it stays.
  expect(lettersOf(withAreaFilled(grid, 0, 0, beadOf('X')))).toEqual(['XXB', 'BXB', 'BBA'])
})
