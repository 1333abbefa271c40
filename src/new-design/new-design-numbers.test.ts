/*
 * Checks the number wheels of a new design against the real template catalogue: which numbers a
 * template asks for, within which limits, and how many millimetres one step adds. Choices are
 * built the way the dialog builds them, through `selectTemplate`.
 */
import { expect, test } from 'vitest'
import { firstChoice, selectTemplate } from '../stitch/template-catalogue/new-design-choice'
import type { NewDesignChoice } from '../stitch/template-catalogue/stitch-template'
import { stitchTemplateCatalog } from '../stitch/template-catalogue/template-catalogue'
import { millimetresPerCount, normalizeUnit, numberInputs } from './new-design-numbers'

/**
 * The changes are spread last, so they win over the numbers that the template starts with.
 */
const choose = (id: string, changes: Partial<NewDesignChoice> = {}): NewDesignChoice => {
  const template = stitchTemplateCatalog.find((entry) => entry.id === id)!
  return { ...selectTemplate(template, firstChoice.beadSize), ...changes }
}

// Limits are counted in groups. "15 of 1 to 150, 2 each" allows up to 300 columns, and "1 to 100,
// 3 each" up to 300 rows.
test.each([
  [choose('loom'), ['20 of 1 to 300', '15 of 1 to 300']],
  [choose('brick_1drop', { dropCount: 3 }), ['20 of 1 to 100, 3 each', '15 of 1 to 300']],
  [choose('peyote_2drop'), ['20 of 1 to 300', '15 of 1 to 150, 2 each']],
  [choose('herringbone'), ['20 of 2 to 200 by 2', '20 of 2 to 200 by 2']],
  [choose('loom_v'), ['100 of 4 to 200 by 2', '21 of 3 to 200']],
  [choose('warped_square_star'), ['6 of 4 to 35']],
  [choose('leaf_earring'), ['5 of 2 to 8', '25 of 15 to 40']],
  [choose('russian_leaf_earring'), ['15 of 11 to 30', '11 of 6 to 20']],
  [
    choose('fringe_earring', { dropCount: 2 }),
    ['10 of 1 to 100, 2 each', '15 of 1 to 200', '30 of 1 to 100'],
  ],
])('$template.id asks for its own numbers', (choice, expected) => {
  const inputs = numberInputs(choice).map(({ field, min, max, step, drops }) =>
    [
      `${choice[field]} of ${min} to ${max}`,
      step > 1 ? ` by ${step}` : '',
      drops > 1 ? `, ${drops} each` : '',
    ].join(''),
  )
  expect(inputs).toEqual(expected)
})

// The brick stitch swaps height and width, and a group of two beads is 2 x 1.27 = 2.54 mm wide.
test.each([
  ['loom', 1.6, 1.27],
  ['brick_1drop', 1.27, 1.6],
  ['peyote_2drop', 1.6, 2.54],
])('beads of %s are measured as they lie', (id, height, width) => {
  const choice = choose(id)
  expect(numberInputs(choice).map((input) => millimetresPerCount(choice, input))).toEqual([height, width])
})

// Everything that is not a spelling of inches falls back to centimetres, as "mm" does here.
test('a profile may name its unit in several ways', () => {
  expect(['cm', 'mm', 'INCHES', 'ft/in'].map(normalizeUnit)).toEqual(['cm', 'cm', 'inches', 'inches'])
})
