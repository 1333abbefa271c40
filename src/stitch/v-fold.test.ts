/*
 * Draws small bands as text, where 1 is a bead and any other character an empty cell, and checks
 * the tip, wedge, angle and fold line that `analyzeVDart` finds.
 */
import { expect, test } from 'vitest'
import { gridFrom } from '../basics/grid'
import { StitchGeometry } from './stitch-geometry'
import { analyzeVDart } from './v-fold'

const foldOf = (...rows: string[]) => {
  const grid = gridFrom(rows.map((row) => [...row].map((cell) => (cell === '1' ? 0xff112233 : 0))))
  const bead = { width: 1, height: 2 }
  return analyzeVDart(grid, new StitchGeometry({ columns: 6, rows: rows.length, style: 'loom', bead }))
}

// In the slit case rows 0 and 3 both reach column 5, and row 3 is nearer to middle row 2. The
// wedge has no length, so the angle is π/4.
test.each([
  ['a wedge', ['111111', '001111', '000001', '001111', '111111'], [2, 5, 2, 0], Math.atan2(4, 5), -1.16],
  ['an even number of rows', ['111111', '000111', '000111', '111111'], [2, 5, 1, 0], Math.atan2(2, 5), -1.12],
  ['a slit at the tip', ['111111', '111110', '111110', '111111'], [3, 5, 1, 5], Math.PI / 4, -1.12],
  ['no wedge', ['111111', '111111', '111111'], [1, 5, 0, 5], 0, -1.08],
])('%s', (_, rows, [row, column, notchRows, notchColumn], angle, foldLine) => {
  const fold = foldOf(...rows)
  expect(fold).toMatchObject({ row, column, notchRows, notchColumn })
  expect([fold.angle, fold.foldLine]).toEqual([expect.closeTo(angle), expect.closeTo(foldLine)])
})
