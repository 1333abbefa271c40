import { beforeAll, expect, test } from 'vitest'
import { beadCodeBadge, beadLabel } from './bead-labels'
import { registerBuiltInBeadColours } from './colour-database'

beforeAll(registerBuiltInBeadColours)

const unlisted = 0xff123457

test.each([
  ['the eraser', 0, undefined, 'Eraser (Empty cell)'],
  ['a catalogue bead', 0xff31323a, { name: 'Something else' }, 'Miyuki DB0001 - Gunmetal'],
  ['a bead that only the design knows', unlisted, { name: 'Moonstone' }, '- Moonstone'],
  ['a colour that nobody knows', unlisted, {}, 'Custom #FF123457 - Color #FF123457'],
])('%s has its label', (_, colour, inDesign, label) => {
  expect(beadLabel(colour, inDesign)).toBe(label)
})

test.each([
  ['DB-0031', 'DB', '0031'],
  ['db', null, 'db'],
  ['11-2034A', null, '11-2…'],
  ['TR - 5', 'TR', '5'],
])('the code %s fits on a chip', (code, prefix, text) => {
  expect(beadCodeBadge(unlisted, { code })).toEqual({ prefix, text })
})
