/*
 * Checks the extra step a bead takes when it leaves a shifted row or column for an unshifted one.
 * Each call pairs a source cell and its grid with a target cell and its grid.
 */
import { expect, test } from 'vitest'
import { staggeredLayout, straightLayout } from './stagger-layout'
import { halfStepStaggerCorrection, stitchUnitWidth } from './stagger-remap'

const peyote = { rows: 4, columns: 5, style: 'peyote', layout: staggeredLayout('columns') } as const

test('a straight line stays straight when a column is inserted before it', () => {
  const rows = [0, 1, 2, 3].map((column) => {
    const target = { row: 2, column: column + 1 }
    return halfStepStaggerCorrection({ row: 2, column }, peyote, target, peyote).row
  })
  // Columns 1 and 3 hang half a bead lower, so their beads go to row 3 in the unshifted columns 2
  // and 4. The whole line thus sinks by the same half bead.
  expect(rows).toEqual([2, 3, 2, 3])
})

test('a bead on the last row stops there, or wraps around', () => {
  const onto = (edge: 'stop' | 'wrap') =>
    halfStepStaggerCorrection({ row: 3, column: 1 }, peyote, { row: 3, column: 0 }, peyote, edge).row
  expect([onto('stop'), onto('wrap')]).toEqual([3, 0])
})

test('rows of brick move sideways; loom beads never do', () => {
  const brick = { rows: 4, columns: 5, style: 'brick', layout: staggeredLayout('rows') } as const
  const [source, target] = [
    { row: 1, column: 1 },
    { row: 2, column: 1 },
  ]
  expect(halfStepStaggerCorrection(source, brick, target, brick)).toEqual({ row: 2, column: 2 })
  // `toBe` demands the very target object: a loom style or differing axes end the correction
  // early.
  expect(halfStepStaggerCorrection(source, brick, target, { ...brick, style: 'loom' })).toBe(target)
  expect(halfStepStaggerCorrection(source, peyote, target, brick)).toBe(target)
})

test('a two-drop adds two columns at a time, but one row', () => {
  const layout = staggeredLayout('columns', { groupSize: 2 })
  expect([stitchUnitWidth(layout, 'columns', 7), stitchUnitWidth(layout, 'rows', 7)]).toEqual([2, 1])
  expect(stitchUnitWidth(straightLayout('standard'), 'columns', 0)).toBe(1)
})
