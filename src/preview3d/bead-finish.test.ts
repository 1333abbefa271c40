/*
 * Checks how a finish is derived from the name of a bead, and how it is found for a colour.
 */
import { expect, test } from 'vitest'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { finishOfName, glassFinishOf } from './bead-finish'

test.each([
  ['Matte Transparent Amber', 'Matte'],
  ['24kt Gold Plated', 'Metallic'],
  ['Silver Lined Ruby', 'Silver-Lined'],
  ['Crystal AB', 'Transparent'],
  ['Blue Satin', 'Silk'],
  ['Opaque Black AB', 'AB'],
  ['Blue Iris', 'AB'],
  ['Opaque Red', 'Gloss'],
])('"%s" shines as %s', (name, finish) => {
  expect(finishOfName(name)).toBe(finish)
})

test('a colour shines as its bead does; one that no maker lists is plain glass', async () => {
  await registerBuiltInBeadColours()
  // Only the second colour is in the fixed table of finishes. The first gets its finish from the
  // registered list, so registration must come first.
  expect([0xffc69041, 0xff0063d3, 0xff123456].map(glassFinishOf)).toEqual(['Metallic', 'Iris', 'Gloss'])
})
