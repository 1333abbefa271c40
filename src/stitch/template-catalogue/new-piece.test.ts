/*
 * Checks that each catalogue template turns into the expected piece. A choice is made from a
 * template's defaults plus a few changes, passed to newPiece and condensed into one line of text
 * for comparison. Further tests cover outlines, the phase of fringe strands and the forced bead
 * size.
 */
import { expect, test } from 'vitest'
import { isEmptyBeadColor } from '../../basics/argb'
import { columnCount } from '../../basics/grid'
import { designBeadSizeFromEntry, findBuiltInBeadSize } from '../bead-size/bead-sizes'
import { applyGridTemplate } from '../templates/grid-template'
import { layoutOutline } from '../templates/layout-outline'
import { firstChoice, selectTemplate } from './new-design-choice'
import { newPiece } from './new-piece'
import type { NewDesignChoice } from './stitch-template'
import { stitchTemplateCatalog } from './template-catalogue'

const choose = (id: string, changes: Partial<NewDesignChoice> = {}): NewDesignChoice => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  // The changes come last, so they override the defaults of the template.
  return { ...selectTemplate(template, firstChoice.beadSize), ...changes }
}

const summary = (choice: NewDesignChoice) => {
  const { grid, layout } = newPiece(choice)
  // Only cells with a colour count as beads, so a blank design has 0 beads whatever the size of
  // its grid.
  const beads = grid.reduce((sum, row) => sum + row.filter((colour) => !isEmptyBeadColor(colour)).length, 0)
  const lock = layout?.requiresEmptyCellLock ? 'locked' : 'open'
  return `${grid.length} x ${columnCount(grid)}, ${beads} beads, ${layout?.variant ?? 'no layout'}, ${lock}`
}

// Defaults count groups rather than lines where several move together: brick_2drop makes 40 rows
// from 20 groups of two, and peyote_2drop makes 30 columns from 15.
test.each([
  ['loom', '20 x 15, 0 beads, no layout, open'],
  ['peyote_1drop', '20 x 15, 0 beads, no layout, open'],
  ['peyote_2drop', '20 x 30, 0 beads, standard, open'],
  ['peyote_gourd', '20 x 15, 0 beads, standard, open'],
  ['brick_1drop', '20 x 15, 0 beads, no layout, open'],
  ['brick_2drop', '40 x 15, 0 beads, standard, open'],
  ['brick_gourd', '20 x 15, 0 beads, standard, open'],
  ['brick_3on4', '28 x 15, 0 beads, standard, open'],
  ['herringbone', '20 x 20, 220 beads, herringbone, open'],
  ['loom_v', '100 x 21, 1680 beads, loomV, locked'],
  ['crochet_ornament', '79 x 38, 0 beads, ornament, open'],
  ['crochet_rope', '20 x 15, 290 beads, rope, locked'],
  ['warped_square', '4 x 20, 0 beads, warpedSquare, open'],
  ['warped_square_star', '4 x 20, 71 beads, warpedSquareStar, locked'],
  ['triangle_earring', '3 x 35, 0 beads, triangle, open'],
  ['leaf_earring', '53 x 35, 520 beads, leafEarring, locked'],
  ['russian_leaf_earring', '26 x 15, 187 beads, russianLeafEarring, locked'],
  ['fringe_earring', '40 x 15, 0 beads, fringeEarring, open'],
  ['custom_layout', '20 x 15, 0 beads, no layout, open'],
])('the template %s begins with %s', (id, expected) => {
  expect(summary(choose(id))).toBe(expected)
})

test('every template is offered once', () => {
  // The set counts distinct ids, so this number changes when a template with a new id is added. It
  // equals the number of cases in the table above.
  expect(new Set(stitchTemplateCatalog.map(({ id }) => id)).size).toBe(19)
})

// The first case makes 20 groups of three rows. The next two ask for more than fits: 300 groups of
// four columns stop at 300 columns, and 200 groups of five brick rows stop at 300 rows in all.
test.each([
  ['brick_1drop', { dropCount: 3 }, '60 x 15, 0 beads, standard, open'],
  ['peyote_1drop', { dropCount: 4, columns: 300 }, '20 x 300, 0 beads, standard, open'],
  ['fringe_earring', { dropCount: 5, rows: 200, paramA: 30 }, '300 x 15, 0 beads, fringeEarring, open'],
  ['warped_square_star', { starMode: 'star6Pin' }, '24 x 20, 426 beads, warpedSquareStar6Pin, locked'],
] as const)('%s with %j makes %s', (id, changes, expected) => {
  expect(summary(choose(id, changes))).toBe(expected)
})

test.each([
  choose('crochet_rope'),
  choose('loom_v'),
  choose('leaf_earring'),
  choose('leaf_earring', { paramA: 2, paramB: 40 }),
  choose('warped_square_star'),
  choose('warped_square_star', { starMode: 'star5Pin' }),
])('the outline of $template.id with $paramA, $paramB fits again and again', (choice) => {
  const { grid, layout, sideRows } = newPiece(choice)
  const outline = layoutOutline(layout!, { rows: grid.length, columns: columnCount(grid), sideRows })
  // toBe compares identity. An outline applied to a grid that already fits must return that same
  // grid and not an equal copy.
  expect(applyGridTemplate(grid, outline!)).toBe(grid)
})

test('the last brick row of a fringe decides where its strands hang', () => {
  const phaseOfFringe = (dropCount: number, rows: number) =>
    newPiece(choose('fringe_earring', { dropCount, rows })).layout?.segments[1].pattern.sequence
  // Both choices have ten brick rows, as ten single rows or as five groups of two. The phase
  // therefore differs because of the grouping, not because of the height.
  expect([phaseOfFringe(1, 10), phaseOfFringe(2, 5)]).toEqual([['pos'], ['zero']])
})

test('a triangle always uses Delicas', () => {
  const round = designBeadSizeFromEntry(findBuiltInBeadSize('builtin_miyuki_round_11_0')!)
  const beadFor = (id: string) =>
    selectTemplate(stitchTemplateCatalog.find((entry) => entry.id === id)!, round).beadSize.entryId
  // The loom shows that the round bead is kept where a template allows it, so the Delica of the
  // triangle is really forced.
  expect(['loom', 'triangle_earring'].map(beadFor)).toEqual([round.entryId, 'builtin_miyuki_delica_11_0'])
})
