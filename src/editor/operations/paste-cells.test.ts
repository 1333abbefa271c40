/*
 * Checks where copied beads land: the anchor cell found from a tap, the correction between high
 * and low columns of peyote, and the conversion of a screen drag to whole cells.
 */
import { expect, test } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { StitchGeometry } from '../../stitch/stitch-geometry'
import { letterGrid, sewn } from './letter-grid.fixture'
import { moveDeltaInCells } from './move-selection'
import { type CopiedCells, pasteAnchorCell, placeClipboardContent } from './paste-cells'

const bead = { width: 1.24, height: 1.6 }
const tenByTen = filledGrid(10, 10)
const block: CopiedCells = {
  cells: [5, 6, 7].flatMap((row) => [2, 3, 4].map((column) => ({ row, column, colour: 0xffff0000 }))),
  from: sewn(tenByTen, 'loom'),
}

// The block is 3 by 3, so its corner is one cell before the middle: floor(4.5 - 1) = 3. A tap
// counts up to 10 + 1 + 0.75 = 11.75 rows. At 11.7 the anchor is held at row 9, where one row of
// three beads still fits.
test.each([
  ['the middle bead lands under the finger', 4.5, 5.5, { row: 3, column: 4 }, 9],
  ['beads beyond the edge are left out', 0.5, 0.5, { row: -1, column: -1 }, 4],
  ['a finger just outside still pastes', 11.7, 5.5, { row: 9, column: 4 }, 3],
  ['a finger too far outside does not', 11.8, 5.5, null, 0],
])('%s', (_, rows, columns, expected, count) => {
  const geometry = new StitchGeometry({ rows: 10, columns: 10, style: 'loom', bead })
  const anchor = pasteAnchorCell(geometry, { x: columns * bead.width, y: rows * bead.height }, block)
  expect(anchor).toEqual(expected)
  expect(anchor ? placeClipboardContent(block, block.from, anchor) : []).toHaveLength(count)
})

// No rows are added by the move itself; the extra row comes from the stagger correction.
test('a low bead of peyote comes to lie a row lower in a high column', () => {
  const peyote = sewn(letterGrid('....', '....', '....'), 'peyote')
  const low = { cells: [{ row: 0, column: 1, colour: 0xffff0000 }], from: peyote }
  expect(placeClipboardContent(low, peyote, { row: 0, column: 2 })).toEqual([
    { row: 1, column: 2, colour: 0xffff0000 },
  ])
})

test('in a turned and enlarged view, beads follow the finger', () => {
  const geometry = new StitchGeometry({ rows: 10, columns: 10, style: 'loom', bead })
  const view = { zoom: 4, quarterTurns: 1 }
  // The zoom reduces 24 to 6, and the quarter turn makes that a sideways distance: 6 / 1.24 is
  // about 4.8, rounded to 5 columns.
  expect(moveDeltaInCells({ x: 0, y: 24 }, view, geometry)).toEqual({ rows: 0, columns: 5 })
})
