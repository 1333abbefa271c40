/*
 * Checks finish and code parsing, then the look-ups of the bead database by colour, code and
 * brand. The tests share one module-level store, so they run in order and later ones see what
 * earlier ones left behind. Own colours are therefore reset before the stock test, which needs the
 * makers' original colours.
 */
import { beforeAll, expect, test } from 'vitest'
import { finishFromName, normalizeBeadCode } from './bead-colour'
import {
  applyOwnColours,
  beadsOfBrand,
  catalogueBeadByCode,
  currentColourOfCode,
  exactBeadColor,
  loadColorDatabase,
  originalColour,
  registerBuiltInBeadColours,
  registerCustomBeadColor,
  registerInventoryColors,
} from './colour-database'

// Vitest awaits the returned promise; until the catalogues have loaded, each maker's list is
// empty.
beforeAll(registerBuiltInBeadColours)

const gunmetal = 0xff31323a
const tohoNavy = 0xff0a1929

// Some names hold two finish words, and the rows fix which wins: Pearl beats AB, and Semi-Matte
// beats S/L.
test.each([
  ['Silver Lined Pink Alabaster', 'Lined'],
  ['Opaque Alabaster Glazed', 'Opaque'],
  ['Crystal AB', 'AB'],
  ['White Pearl AB', 'Ceylon'],
  ['Semi-Matte S/L Aqua Dyed', 'Matte'],
])('%s is a %s bead', (name, finish) => {
  expect(finishFromName(name)).toBe(finish)
})

test('placeholder codes are read as null', () => {
  expect([' db0010 ', 'n/a', 'Custom', '', null].map(normalizeBeadCode)).toEqual([
    'DB0010',
    null,
    null,
    null,
    null,
  ])
})

test('every maker has its beads, no two of one colour', () => {
  const counts = ['miyuki', 'TOHO', 'Preciosa', 'corvel', 'nobody'].map((brand) => beadsOfBrand(brand).length)
  expect(counts).toEqual([1266, 4, 4, 241, 0])
  const beads = ['Miyuki', 'Toho', 'Preciosa', 'Corvel'].flatMap(beadsOfBrand)
  expect(new Set(beads.map((bead) => bead.colour)).size).toBe(beads.length)
  expect(new Set(beads.map((bead) => bead.code)).size).toBe(beads.length)
})

test('a bead is found by its colour and by its code', () => {
  expect(exactBeadColor(gunmetal)).toEqual({
    colour: gunmetal,
    code: 'DB0001',
    name: 'Gunmetal',
    brand: 'Miyuki',
    finish: 'Opaque',
  })
  expect(catalogueBeadByCode('db0010')?.code).toBe('DB0010')
  expect(beadsOfBrand('Corvel').at(-1)).toMatchObject({ code: 'CY1241', name: 'Gilded Halo - Celestial' })
})

test('a recoloured bead of any maker is found by its new colour until it is reset', () => {
  // The empty name shows that an override changes only the colour: DB0001 is still called
  // Gunmetal.
  const own = (code: string, colour: number) => [code, { code, name: '', colour }] as const
  applyOwnColours(new Map([own('DB0001', 0xff123457), own('T-01', 0xff765432)]))
  expect(exactBeadColor(0xff123457)).toMatchObject({ code: 'DB0001', name: 'Gunmetal' })
  expect(exactBeadColor(0xff765432)?.name).toBe('Navy Blue')
  expect([exactBeadColor(gunmetal), exactBeadColor(tohoNavy)]).toEqual([undefined, undefined])
  expect([currentColourOfCode('DB0001'), currentColourOfCode('T-01')]).toEqual([0xff123457, 0xff765432])
  expect(originalColour('DB0001')).toBe(gunmetal)
  applyOwnColours(new Map())
  // Without an own colour only Miyuki codes fall back to the catalogue, so T-01 gives undefined.
  expect([currentColourOfCode('DB0001'), currentColourOfCode('T-01')]).toEqual([gunmetal, undefined])
})

test('stock and designs add only the colours that no maker has', () => {
  const bead = { name: 'Found at a fair', brand: 'Custom', size: '11/0', totalBeadCount: 20 }
  // Bead 7 has no code, so its id makes CUSTOM-7; bead 8 is skipped because DB0001 already has its
  // colour.
  registerInventoryColors([
    { ...bead, id: '7', colorValue: 0xff010203 },
    { ...bead, id: '8', colorValue: gunmetal },
  ])
  expect(exactBeadColor(0xff010203)?.code).toBe('CUSTOM-7')
  expect(exactBeadColor(gunmetal)?.code).toBe('DB0001')

  registerCustomBeadColor({ colour: 0xff010204, name: 'Moonstone', brand: 'Czech', code: 'M1' })
  expect(catalogueBeadByCode('m1')?.name).toBe('Moonstone')

  // X1 is skipped as Toho has that colour, X2 gets the default name, and the last entry is dropped
  // for its empty code.
  loadColorDatabase([
    { hex: 'ff0a1929', code: 'X1' },
    { hex: 'ff111213', code: 'X2' },
    { hex: 'ff111214', code: '' },
  ])
  expect([tohoNavy, 0xff111213, 0xff111214].map((colour) => exactBeadColor(colour)?.name)).toEqual([
    'Navy Blue',
    'Custom Color',
    undefined,
  ])
  // Each load replaces the previous design's beads, so an empty palette removes X2.
  loadColorDatabase([])
  expect(exactBeadColor(0xff111213)).toBeUndefined()
})
