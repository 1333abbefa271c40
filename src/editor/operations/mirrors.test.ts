import { expect, test } from 'vitest'
import type { StitchStyle } from '../../model/stitch-style'
import { cellsWhere } from '../../stitch/cell-mask'
import { ropeLayout } from '../../stitch/stagger-layout'
import { peyoteDropLayout, star5PinLayout } from '../../stitch/templates/layout-builders'
import { bulkMirror } from './bulk-mirror'
import { letterGrid, lettersOf, sewn } from './letter-grid.fixture'
import { type MirrorDirection, mirrorCentre, mirrorTargets } from './mirror-cells'
import { withSelectionMirrored, withSelectionTurned } from './selection-transforms'
import { type ComplexShapeMirrorMode, ShapeSymmetry } from './shape-symmetry'

const columnOf = (lines: string[], column: number) => lines.map((line) => line[column]).join('')
const tenRows = letterGrid(...[...'ABCDEFGHIJ'].map((letter) => letter.repeat(4)))

test('one half is copied onto the other; the middle of the piece stays', () => {
  const loom = lettersOf(bulkMirror(tenRows, sewn(tenRows, 'loom'), ['topToBottom'], null))
  expect(columnOf(loom, 0)).toBe('ABCDEFDCBA')
  const peyote = lettersOf(bulkMirror(tenRows, sewn(tenRows, 'peyote'), ['topToBottom'], null))
  expect([columnOf(peyote, 0), columnOf(peyote, 1)]).toEqual(['ABCDEFDCBA', 'ABCDEDCBAJ'])
  const threeDrop = sewn(tenRows, 'peyote', peyoteDropLayout(3))
  expect(columnOf(lettersOf(bulkMirror(tenRows, threeDrop, ['bottomToTop'], null)), 0)).toBe('JIHDEFGHIJ')
})

test.each<[string, string[], MirrorDirection[], number | null, string[], StitchStyle]>([
  [
    'one direction after the other',
    ['AB..', 'CD..', '....'],
    ['topToBottom', 'leftToRight'],
    null,
    ['AB.A', 'CD.C', 'AB.A'],
    'loom',
  ],
  ['about a chosen bead', ['ABCDE'], ['leftToRight'], 3, ['ABCDC'], 'loom'],
  [
    'pushed rows of brick about a bead of the middle row',
    ['ABCD', 'EFGH', 'IJKL'],
    ['leftToRight'],
    null,
    ['ABCB', 'EFFE', 'IJKJ'],
    'brick',
  ],
])('mirrors %s', (_, lines, directions, axisColumn, expected, style) => {
  const grid = letterGrid(...lines)
  const axis = axisColumn === null ? null : { row: 0, column: axisColumn }
  expect(lettersOf(bulkMirror(grid, sewn(grid, style), directions, axis))).toEqual(expected)
})

test.each<[string, MirrorDirection[], [number, number], [number, number][], ReturnType<typeof sewn>]>([
  ['a low bead of peyote meets a low bead', ['topToBottom'], [0, 1], [[8, 1]], sewn(tenRows, 'peyote')],
  ['the other half paints nothing', ['topToBottom'], [9, 0], [], sewn(tenRows, 'loom')],
  [
    'two mirrors give three more beads',
    ['topToBottom', 'leftToRight'],
    [0, 1],
    [
      [9, 1],
      [0, 2],
      [9, 2],
    ],
    sewn(tenRows, 'loom'),
  ],
  [
    'the short rows of a rope stay short',
    ['leftToRight'],
    [1, 0],
    [[1, 2]],
    sewn(tenRows, 'crochet', ropeLayout),
  ],
])('while painting, %s', (_, directions, [row, column], expected, grid) => {
  const targets = mirrorTargets(grid, { row, column }, directions, mirrorCentre(grid, null))
  expect(targets.map((cell) => [cell.row, cell.column])).toEqual(expected)
})

test.each<[ComplexShapeMirrorMode[], [number, number], [number, number][]]>([
  [
    ['local'],
    [0, 0],
    [
      [0, 0],
      [5, 0],
    ],
  ],
  [
    ['pinHorizontal'],
    [0, 1],
    [
      [0, 1],
      [5, 1],
    ],
  ],
  [
    ['all'],
    [4, 0],
    [
      [0, 0],
      [4, 0],
      [8, 0],
      [12, 0],
      [16, 0],
    ],
  ],
])('painting the front of a star with %j', (modes, [row, column], expected) => {
  const star = { rows: 20, columns: 2, style: 'warpedSquare', layout: star5PinLayout } as const
  const symmetry = new ShapeSymmetry({ ...star, sideRows: null, face: 'front', square: 0 }, new Set(modes))
  expect(symmetry.twinsOf({ row, column }).map((cell) => [cell.row, cell.column])).toEqual(expected)
})

test('the sides of a triangle are mirrored line by line and made alike', () => {
  const grid = letterGrid('ABCDE', 'FGHIJ', 'KLMNO')
  const mirror = (...modes: ComplexShapeMirrorMode[]) => {
    const piece = { ...sewn(grid, 'triangle'), sideRows: 2, face: null, square: 0 }
    return lettersOf(new ShapeSymmetry(piece, new Set(modes)).applyTo(grid))
  }
  expect(mirror('local')).toEqual(['ABCAE', 'FGHFJ', 'KLMKO'])
  expect(mirror('local', 'all')).toEqual(['ABCAE', 'ABCAE', 'ABCAE'])
})

test('a selection is mirrored within its own extent, the pushed beads of peyote too', () => {
  const grid = letterGrid('AEX', 'BFX', 'CGX', 'DHX')
  const selection = cellsWhere(4, 3, (row, column) => row < 3 && column < 2)
  const mirrored = withSelectionMirrored(grid, sewn(grid, 'peyote'), selection, false)
  expect(lettersOf(mirrored)).toEqual(['AGX', 'CFX', 'BEX', 'AHX'])
  const loom = sewn(grid, 'loom')
  expect(lettersOf(withSelectionMirrored(grid, loom, selection, true))).toEqual(['EAX', 'FBX', 'GCX', 'DHX'])
})

test('a selection turns about its middle; what leaves the grid is lost, and cells that receive nothing keep their beads', () => {
  const grid = letterGrid('AB..', 'CD..', 'EF..', '....')
  const turned = withSelectionTurned(
    grid,
    cellsWhere(4, 4, (row, column) => row < 3 && column < 2),
  )
  expect(lettersOf(turned)).toEqual(['AB..', 'CCA.', 'EDB.', '....'])
})
