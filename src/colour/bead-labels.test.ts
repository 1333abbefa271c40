/*
 * Checks the texts that stand for a bead: the full label, the short badge and the plain name. The
 * cases run through the sources in order of precedence: catalogue or inventory first, then the
 * design, then the hex digits.
 */
import { beforeAll, expect, test } from 'vitest'
import { shortBeadName } from './bead-colour'
import { beadCodeBadge, beadLabel } from './bead-labels'
import { exactBeadColor, registerBuiltInBeadColours, registerInventoryColors } from './colour-database'

beforeAll(registerBuiltInBeadColours)

const unlisted = 0xff123457

// The catalogue's name beats the design's. Without brand and code, trimming leaves "- Moonstone".
test.each([
  ['the eraser', 0, undefined, 'Eraser (Empty cell)'],
  ['a catalogue bead', 0xff31323a, { name: 'Something else' }, 'Miyuki DB0001 - Gunmetal'],
  ['a bead that only the design knows', unlisted, { name: 'Moonstone' }, '- Moonstone'],
  ['a colour that nobody knows', unlisted, {}, 'Custom #FF123457 - Color #FF123457'],
])('%s has its label', (_, colour, inDesign, label) => {
  expect(beadLabel(colour, inDesign)).toBe(label)
})

// A prefix needs something after it, so "db" stays whole. Texts over five characters keep four and
// an ellipsis.
test.each([
  ['DB-0031', 'DB', '0031'],
  ['db', null, 'db'],
  ['11-2034A', null, '11-2…'],
  ['TR - 5', 'TR', '5'],
])('the code %s fits on a chip', (code, prefix, text) => {
  expect(beadCodeBadge(unlisted, { code })).toEqual({ prefix, text })
})

test("a user's bead without a code is shown by its name", () => {
  const moss = { id: '1798751033227_3801', name: 'Moss green', brand: 'Czech', colorValue: 0xff4a5d23 }
  registerInventoryColors([{ ...moss, size: '11/0', totalBeadCount: 0 }])
  expect(shortBeadName(exactBeadColor(moss.colorValue)!)).toBe('Moss green')
  expect(beadLabel(moss.colorValue)).toBe('Czech - Moss green')
  // With no readable code, the badge falls back to the name, cut from ten characters to four.
  expect(beadCodeBadge(moss.colorValue)).toEqual({ prefix: null, text: 'Moss…' })
})
