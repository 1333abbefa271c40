/*
 * Checks order, scores and cut-off of the search against the built-in 'preciosa' beads, which are
 * registered once beforehand.
 */
import { beforeAll, expect, test } from 'vitest'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { sourceColours } from '../colour/colour-sources'
import { huefindMatches } from './huefind-matches'

beforeAll(registerBuiltInBeadColours)

const found = (colour: number, count: number) =>
  huefindMatches(colour, sourceColours('preciosa'), count).map(({ bead, score }) => [bead.colour, score])

test('the best matches come first, and a red leaves even the nearest of four beads far behind', () => {
  const all = [
    [0xff8b0000, 16],
    [0xffcd7f32, 10],
    [0xffe6e6fa, 1],
    [0xff00ced1, 0],
  ]
  // The count is an upper limit: asking for 5 returns the four there are.
  expect(found(0xffff0000, 5)).toEqual(all)
  expect(found(0xffff0000, 2)).toEqual(all.slice(0, 2))
  // An equal colour has distance 0, and 100 * exp(0) is 100.
  expect(found(0xffcd7f32, 1)).toEqual([[0xffcd7f32, 100]])
})
