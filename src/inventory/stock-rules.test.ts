/*
 * Checks the calculations and rules behind the stock screens with worked values: tubes, amounts,
 * names, codes, colours, filters and sorting. The functions are called directly, without a store
 * or a cloud. The built-in bead colours are registered first, because the colour test looks up a
 * colour that a catalogue bead has.
 */
import { beforeAll, expect, test } from 'vitest'
import { exactBeadColor, registerBuiltInBeadColours } from '../colour/colour-database'
import { applyCodePrefix, applyFinishToName, shiftColorOffCatalog } from './custom-bead-rules'
import {
  brandCounts,
  type InventoryFilter,
  matchingItems,
  sortAfterTap,
  sortedItems,
} from './inventory-filter'
import { itemFromJson } from './inventory-item'
import { amountAtLevel, fullTube, switchUnit, typedAmount } from './stock-amounts'
import { tubesOf } from './stock-tubes'

beforeAll(registerBuiltInBeadColours)

test.each([
  [0, 0, 0],
  [3, 0, 0.6],
  [5, 1, 1],
  [7, 1, 0.4],
])('%s g stand on the shelf as %s full tubes and one at %s', (grams, full, last) => {
  // Compared with a tolerance, because the level is a floating-point fraction: 3 g give 3 / 5 =
  // 0.6, and 7 g leave 2 / 5 = 0.4.
  expect(tubesOf(grams)).toEqual({ full, last: expect.closeTo(last) })
})

test.each([
  ['a full tube', amountAtLevel(fullTube, '11/0'), 1000, 5],
  ['half a bag', amountAtLevel({ container: '50g', fill: 0.5 }, 'Round 11/0'), 2750, 25],
  ['grams', typedAmount({ value: 2.5, unit: 'grams' }, '11/0'), 500, 2.5],
  ['a weight that makes half a bead', typedAmount({ value: 0.1, unit: 'grams' }, 'Round 6/0'), 1, 0.1],
  ['a count', typedAmount({ value: 50, unit: 'count' }, '15/0'), 50, 0.2],
  ['an unknown size', typedAmount({ value: 1, unit: 'grams' }, '10/0'), 100, 1],
  [
    'what the wheel shows in another unit',
    typedAmount(switchUnit({ value: 5, unit: 'grams' }, 'count', 2000), '11/0'),
    10,
    0.05,
  ],
])('%s gives beads and grams', (_, amount, beads, grams) => {
  // Half of a 50 g bag is 25 g, at 110 beads per gram 2750. Changing the unit keeps the number 5,
  // which the count wheel with its steps of 10 rounds to 10; at 200 beads per gram these weigh
  // 0.05 g.
  expect(amount).toMatchObject({ beads, grams })
})

test.each([
  ['Matte Black', 'Opaque', 'Opaque Black'],
  ['', 'Silk', 'Silk'],
  ['Lined', 'Lined', 'Lined'],
  [' Ruby ', 'AB', 'AB Ruby'],
])('"%s" with the finish %s is called "%s"', (name, finish, expected) => {
  // A finish already in the name gives way to the new one, and is not repeated when it is the
  // same. Spaces around the name are dropped.
  expect(applyFinishToName(name, finish)).toBe(expected)
})

test('a code takes the beginning of another series', () => {
  expect([applyCodePrefix('TR55', 'TT', 'Toho'), applyCodePrefix('DBS123', 'DBL', 'Miyuki')]).toEqual([
    'TT55',
    'DBLS123',
  ])
})

test('a colour that a bead has already moves a little, also at the end of the scale', () => {
  // A colour that no catalogue bead has is returned unchanged. Gunmetal is taken, so its red part
  // moves from 0x31 to 0x32.
  expect(shiftColorOffCatalog(0xff4a90d9)).toBe(0xff4a90d9)
  const gunmetal = 0xff31323a
  expect([exactBeadColor(gunmetal)?.code, shiftColorOffCatalog(gunmetal)]).toEqual(['DB0001', 0xff32323a])
  // Red is already at 0xff here and cannot go up. The check uses whichever of the two colours the
  // catalogue has, and is left out if it has neither.
  const brightest = [0xffffffff, 0xffff0000].find((colour) => exactBeadColor(colour))
  if (brightest) expect(exactBeadColor(shiftColorOffCatalog(brightest))).toBeUndefined()
})

/**
 * Mixed capitals and a bead without a code show how searching and sorting treat case and missing
 * values.
 */
const beads = [
  { id: '1', name: 'Tan Matte', brand: 'Miyuki', code: 'DB2', totalBeadCount: 5, colorValue: 0xffffffff },
  { id: '2', name: 'Rose Lined', brand: 'Toho', totalBeadCount: 50, colorValue: 0xff000000 },
  { id: '3', name: 'metallic Red', brand: 'Miyuki', code: 'db1', totalBeadCount: 20, colorValue: 0xff808080 },
].map(itemFromJson)
const ids = (items: readonly { id: string }[]) => items.map(({ id }) => id).join('')

test.each<[string, Partial<InventoryFilter>, string]>([
  ['nothing', {}, '123'],
  ['a part of a name', { query: 'LINE' }, '2'],
  ['a code', { query: 'db' }, '13'],
  ['a brand', { query: 'toho' }, '2'],
  ['one family of two', { families: new Set(['pink', 'brown']) }, '12'],
  ['words that nothing has', { query: 'moss' }, ''],
])('who looks for %s finds it', (_, filter, found) => {
  expect(ids(matchingItems(beads, { query: '', families: new Set(), ...filter }))).toBe(found)
})

test('a list is sorted by what was tapped, and turned round by the next tap', () => {
  const most = sortAfterTap(null, 'quantity')
  // The first tap on the quantity puts the largest first: 50, 20, 5.
  expect([ids(sortedItems(beads, most)), ids(sortedItems(beads, sortAfterTap(most, 'quantity')))]).toEqual([
    '231',
    '132',
  ])
  const orders = (['name', 'brand', 'code', 'brightness'] as const).map((field) =>
    ids(sortedItems(beads, sortAfterTap(most, field))),
  )
  // Another field starts in ascending order. Names ignore case, equal brands keep their order, a
  // missing code comes first, and brightness goes from dark to light.
  expect(orders).toEqual(['321', '132', '231', '231'])
  expect(brandCounts(beads)).toEqual([
    ['Miyuki', 2],
    ['Toho', 1],
  ])
})
