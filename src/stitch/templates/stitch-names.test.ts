/*
 * Checks the stitch names printed for a style and layout, and the row counts derived from them.
 */
import { expect, test } from 'vitest'
import { staggeredLayout, straightLayout } from '../stagger-layout'
import { displayRowCount, stitchDisplayName } from './stitch-names'

const twoDropRows = staggeredLayout('rows', { groupSize: 2 })

// Peyote ignores a group size set along rows, since its drops are counted along columns.
test.each([
  ['brick', twoDropRows, '2-drop Brick'],
  ['peyote', twoDropRows, 'Peyote'],
  ['peyote', null, 'Peyote'],
  ['brick', { ...twoDropRows, variant: 'fringeEarring' }, '2-drop Brick/Fringe'],
  ['brick', straightLayout('russianLeafEarring'), 'Diagonal Peyote'],
  ['triangle', straightLayout('standard'), 'Peyote/Herringbone'],
] as const)('%s %j is called %s', (style, layout, name) => {
  expect(stitchDisplayName(style, layout)).toBe(name)
})

// Either condition doubles the count: the first case qualifies by its style, the second by its
// name.
test.each([
  ['peyote', '3-drop Peyote', 60],
  ['loom', 'Peyote', 60],
  ['brick', 'Brick', 30],
] as const)('30 rows of %s, called %s, are %i', (style, name, rows) => {
  expect(displayRowCount(style, 30, name)).toBe(rows)
})
