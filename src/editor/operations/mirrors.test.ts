/*
 * Checks mirroring in its different forms: of a whole grid, while painting, on shapes with several
 * sides, and within a selection, where turning is covered too. Grids go in and come out as
 * letters, and cells as "row,column" text, so each expected value shows where every bead ends up.
 */
import { expect, test } from 'vitest'
import type { CellReference } from '../../basics/grid'
import { cellsWhere } from '../../stitch/cell-mask'
import { ropeLayout } from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'
import type { StitchStyle } from '../../stitch/stitch-style'
import { peyoteDropLayout, star5PinLayout } from '../../stitch/templates/layout-builders'
import { bulkMirror } from './bulk-mirror'
import { letterGrid, lettersOf, sewn } from './letter-grid.fixture'
import { type MirrorDirection, mirrorCentre, mirrorTargets } from './mirror-cells'
import { withSelectionMirrored, withSelectionRotated } from './selection-transforms'
import { type ComplexShapeMirrorMode, ShapeSymmetry } from './shape-symmetry'

const columnOf = (lines: string[], column: number) => lines.map((line) => line[column]).join('')
const tenRows = letterGrid(...[...'ABCDEFGHIJ'].map((letter) => letter.repeat(4)))

test('one half is copied onto the other; the middle of the piece stays', () => {
  const loom = lettersOf(bulkMirror(tenRows, sewn(tenRows, 'loom'), ['topToBottom'], null))
  // Rows 0 to 3 are copied to rows 9 to 6, and the middle rows E and F keep their beads.
  expect(columnOf(loom, 0)).toBe('ABCDEFDCBA')
  const peyote = lettersOf(bulkMirror(tenRows, sewn(tenRows, 'peyote'), ['topToBottom'], null))
  // Column 1 lies lower, so its row 0 meets row 8 instead of row 9. Only E stays in its middle,
  // and no bead reaches J at the bottom.
  expect([columnOf(peyote, 0), columnOf(peyote, 1)]).toEqual(['ABCDEFDCBA', 'ABCDEDCBAJ'])
  const threeDrop = sewn(tenRows, 'peyote', peyoteDropLayout(3))
  // With a drop of 3, only the three bottom rows are copied, and D to G stay.
  expect(columnOf(lettersOf(bulkMirror(tenRows, threeDrop, ['bottomToTop'], null)), 0)).toBe('JIHDEFGHIJ')
})

test.each<[string, StitchStyle, string, MirrorDirection[], number | null, string]>([
  [
    'by one direction after the other',
    'loom',
    'AB.. CD.. ....',
    ['topToBottom', 'leftToRight'],
    null,
    'AB.A CD.C AB.A',
  ],
  ['about a chosen bead', 'loom', 'ABCDE', ['leftToRight'], 3, 'ABCDC'],
  [
    'about a bead of the middle row of brick',
    'brick',
    'ABCD EFGH IJKL',
    ['leftToRight'],
    null,
    'ABCB EFFE IJKJ',
  ],
])('a grid is mirrored %s', (_, style, lines, directions, axisColumn, expected) => {
  const grid = letterGrid(...lines.split(' '))
  const axis = axisColumn === null ? null : { row: 0, column: axisColumn }
  expect(lettersOf(bulkMirror(grid, sewn(grid, style), directions, axis)).join(' ')).toBe(expected)
})

const cellAt = (text: string) => ({ row: Number(text.split(',')[0]), column: Number(text.split(',')[1]) })
const textOf = (cells: readonly CellReference[]) =>
  cells.map(({ row, column }) => `${row},${column}`).join(' ')

// The order of the expected cells counts: the first mirror adds 9,1, and the second then mirrors
// both cells, giving 0,2 and 9,2. In the rope, column 0 of row 1 meets column 2 rather than 3,
// because that row is offset and its last cell is empty.
test.each<[string, string, MirrorDirection[], string, SewnGrid]>([
  ['a low bead of peyote meets a low bead', '0,1', ['topToBottom'], '8,1', sewn(tenRows, 'peyote')],
  ['the other half paints nothing', '9,0', ['topToBottom'], '', sewn(tenRows, 'loom')],
  ['two mirrors give three', '0,1', ['topToBottom', 'leftToRight'], '9,1 0,2 9,2', sewn(tenRows, 'loom')],
  ['short rows of a rope stay short', '1,0', ['leftToRight'], '1,2', sewn(tenRows, 'crochet', ropeLayout)],
])('while painting, %s', (_, cell, directions, expected, grid) => {
  const centre = mirrorCentre(grid, null)
  expect(textOf(mirrorTargets(grid, cellAt(cell), directions, centre))).toBe(expected)
})

// Unlike `mirrorTargets`, the result includes the painted cell itself. With 'all', the five cells
// lie four rows apart and come in row order, not with the painted cell first.
test.each<[ComplexShapeMirrorMode[], string, string]>([
  [['local'], '0,0', '0,0 5,0'],
  [['pinHorizontal'], '0,1', '0,1 5,1'],
  [['all'], '4,0', '0,0 4,0 8,0 12,0 16,0'],
])('painting the front of a star with %j', (modes, cell, expected) => {
  const star = { rows: 20, columns: 2, style: 'warpedSquare', layout: star5PinLayout } as const
  const symmetry = new ShapeSymmetry({ ...star, sideRows: null, face: 'front', square: 0 }, new Set(modes))
  expect(textOf(symmetry.twinsOf(cellAt(cell)))).toBe(expected)
})

test('the sides of a triangle are mirrored line by line and made alike', () => {
  const grid = letterGrid('ABCDE', 'FGHIJ', 'KLMNO')
  const mirror = (...modes: ComplexShapeMirrorMode[]) => {
    const piece = { ...sewn(grid, 'triangle'), sideRows: 2, face: null, square: 0 }
    return lettersOf(new ShapeSymmetry(piece, new Set(modes)).applyTo(grid))
  }
  // In each line the first bead replaces the fourth, and the fifth stays as it is.
  expect(mirror('local')).toEqual(['ABCAE', 'FGHFJ', 'KLMKO'])
  // With both modes, every line also takes over the mirrored first line.
  expect(mirror('local', 'all')).toEqual(['ABCAE', 'ABCAE', 'ABCAE'])
})

test('a selection is mirrored within its own extent, the pushed beads of peyote too', () => {
  const grid = letterGrid('AEX', 'BFX', 'CGX', 'DHX')
  const selection = cellsWhere(4, 3, (row, column) => row < 3 && column < 2)
  const mirrored = withSelectionMirrored(grid, sewn(grid, 'peyote'), selection, false)
  // Column 1 is reversed within rows 0 to 2, but column 0 is reflected onto rows 3 to 1. So A
  // replaces D, which is not selected, and row 0 keeps its old A because nothing lands there.
  expect(lettersOf(mirrored)).toEqual(['AGX', 'CFX', 'BEX', 'AHX'])
  const loom = sewn(grid, 'loom')
  expect(lettersOf(withSelectionMirrored(grid, loom, selection, true))).toEqual(['EAX', 'FBX', 'GCX', 'DHX'])
})

test('a selection turns about its middle, over its old beads, and loses what leaves the grid', () => {
  const grid = letterGrid('AB..', 'CD..', 'EF..', '....')
  const turned = withSelectionRotated(
    grid,
    cellsWhere(4, 4, (row, column) => row < 3 && column < 2),
  )
  // The turned beads C, A, D and B land in columns 1 and 2, while E and F drop out on the left.
  // Column 0 therefore still shows its old A, C and E.
  expect(lettersOf(turned)).toEqual(['AB..', 'CCA.', 'EDB.', '....'])
})
