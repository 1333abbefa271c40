/*
 * Checks which beads the palette and the stock offer, and which ones a search by text, colour
 * family and finish finds. The built-in colours must be registered first, because palette colours
 * get their code and brand from them. The palette and the stock are shared stores that the tests
 * fill themselves, while the search depends only on its arguments.
 */
import { beforeAll, expect, test } from 'vitest'
import { registerBuiltInBeadColours } from './colour-database'
import { type ColorFamily, type FinishFilter, filterBeads } from './colour-families'
import { pickerBeads, publishStock, sourceColours } from './colour-sources'
import { setPaletteColours } from './palette/palette-state'

beforeAll(registerBuiltInBeadColours)

test('the palette offers its beads without the eraser, each colour once', () => {
  // The 0 is the eraser and is left out. The second colour is a known bead, the third is not and
  // is named after its value, and its repetition is dropped.
  setPaletteColours([0, 0xff31323a, 0xff123457, 0xff123457])
  expect(sourceColours('colorPalette').map(({ code, brand }) => [code, brand])).toEqual([
    ['DB0001', 'Miyuki'],
    ['#FF123457', 'Palette'],
  ])
  setPaletteColours([0])
  expect(sourceColours('colorPalette')).toEqual([])
})

test('the stock is offered with its weight, and by the id of each bead', () => {
  const bead = { brand: 'Czech', name: 'Moonstone', colorValue: 0xff123458, totalBeadCount: 500 }
  publishStock([
    { ...bead, id: '7', size: 'Delica 11/0' },
    { ...bead, id: '8', size: '10/0' },
  ])
  // Both beads have the same colour, so only the first is offered here, with a code made from its
  // id. The picker below keeps both.
  expect(sourceColours('inventory').map((found) => found.code)).toEqual(['INV-7'])
  expect(pickerBeads('personal')).toMatchObject([
    { key: '7', code: 'N/A', grams: 2.5 },
    { key: '8', code: 'N/A', grams: 5 },
  ])
})

test.each([
  'DB0010',
  'db-0010',
  'DB 0010 ',
  'DB10',
  '0010',
  'matte black',
  ' Black  matte',
  'silver-lined bl',
])('a bead is found as people write it: %s', (text) => {
  const beads = [
    { code: 'DB0010', name: 'Black Matte Silver Lined' },
    { code: 'DB0200', name: 'White' },
  ]
  // "DB10" fits once the zeros before the number are dropped from DB0010. "silver-lined bl"
  // becomes "silverlined" and "bl", both contained in the name without its blanks. A leading blank
  // yields an empty word, which fits every bead.
  const found = filterBeads(beads, { text, families: new Set(), finishes: new Set() })
  expect(found).toEqual([beads[0]])
})

test.each<[string, string, ColorFamily[], FinishFilter[], string[]]>([
  ['either colour is enough', '', ['red', 'blue'], [], ['Matte Red', 'Opaque Blue', 'Matte Opaque Blue']],
  ['every finish is needed', '', [], ['matte', 'opaque'], ['Matte Opaque Blue']],
  ['the text is sought in codes too', 'db2', [], [], ['Opaque Blue']],
])('of a search, %s', (_, text, families, finishes, names) => {
  // Codes follow the position, DB1 to DB4, so "db2" means Opaque Blue.
  const beads = ['Matte Red', 'Opaque Blue', 'Matte Opaque Blue', 'Gold'].map((name, at) => ({
    name,
    code: `DB${at + 1}`,
  }))
  // An empty text or set does not restrict the result, so each row tests one criterion alone.
  const found = filterBeads(beads, { text, families: new Set(families), finishes: new Set(finishes) })
  expect(found.map((bead) => bead.name)).toEqual(names)
})
