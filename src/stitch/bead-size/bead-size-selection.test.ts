/*
 * Checks which brands, sizes and entry the picker shows for a design's bead, and what it picks
 * when the shape or brand changes. The cases run on the real built-in sizes, so a change to that
 * table can change the expected lists.
 */
import { expect, test } from 'vitest'
import { beadSizeSelection, pickEntryForBrand, pickEntryForShape } from './bead-size-selection'
import {
  type DesignBeadSize,
  designBeadSizeFromEntry,
  findBuiltInBeadSize,
  offeredBuiltInBeadSizes,
} from './bead-sizes'

/**
 * Includes the partner's size; without it "corvel" would be missing from the expected brands.
 */
const offered = offeredBuiltInBeadSizes(true)
/**
 * The id must belong to a built-in size, as the lookup returns null for others.
 */
const bead = (id: string) => designBeadSizeFromEntry(findBuiltInBeadSize(`builtin_${id}`)!)
const select = (beadSize: DesignBeadSize) => beadSizeSelection(offered, beadSize)

test.each([
  ['a round bead', bead('miyuki_round_11_0'), ['miyuki'], ['11/0'], 'miyuki_round_11_0'],
  [
    'a Delica',
    bead('miyuki_delica_10_0'),
    ['miyuki', 'corvel'],
    ['15/0', '11/0', '10/0', '8/0'],
    'miyuki_delica_10_0',
  ],
  ['a bead of the partner', bead('corvel_delica_11_0'), ['miyuki', 'corvel'], ['11/0'], 'corvel_delica_11_0'],
  [
    'a bead that nobody offers',
    { ...bead('miyuki_round_11_0'), entryId: null, label: 'Custom', brand: null },
    ['miyuki'],
    ['11/0'],
    'miyuki_round_11_0',
  ],
])('%s is selected with its brands and sizes', (_, beadSize, brands, sizes, entryId) => {
  const selection = select(beadSize)
  expect(selection.brands).toEqual(brands)
  expect(selection.sizes.map(({ label }) => label)).toEqual(sizes)
  expect(selection.entry.id).toBe(`builtin_${entryId}`)
})

test('changing shape or brand keeps the size if it exists', () => {
  const round = pickEntryForShape(offered, select(bead('miyuki_delica_11_0')), 'round')
  expect([round.widthMm, round.heightMm]).toEqual([1.44, 2])
  const delica = pickEntryForShape(offered, select(designBeadSizeFromEntry(round)), 'delica')
  expect(delica.id).toBe('builtin_miyuki_delica_11_0')
  // Corvel has no 15/0, so its first delica size is picked.
  expect(pickEntryForBrand(offered, select(bead('miyuki_delica_15_0')), 'corvel').label).toBe('11/0')
})
