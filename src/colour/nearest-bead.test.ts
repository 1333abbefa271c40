/*
 * Checks the search for similar colours, first on a short list and against a plain linear search,
 * then through closestBeadColor with the registered beads.
 */
import { beforeAll, expect, test } from 'vitest'
import { beadsOfBrand, registerBuiltInBeadColours } from './colour-database'
import { labDistance } from './colour-spaces'
import { closestBeadColor } from './nearest-bead'
import { nearestColourFinder } from './nearest-colour'

beforeAll(registerBuiltInBeadColours)

test('the nearest colour is the most similar one, and the first of several equal ones', () => {
  const colours = [0xff31323a, 0xff1a2129, 0xff5f659c, 0xff0a1929, 0xff0a1929]
  // The last two colours are equal, so the lower index, 3, must win.
  expect(nearestColourFinder(colours)(0xff123457)).toBe(3)
  expect(labDistance(0xff123457, 0xff0a1929)).toBeCloseTo(17.5156, 4)
  expect(nearestColourFinder([])(0xff123457)).toBe(-1)
})

test('the tree search finds the same bead as a linear search', () => {
  const colours = beadsOfBrand('Miyuki').map((bead) => bead.colour)
  const find = nearestColourFinder(colours)
  for (let colour = 0xff000000; colour < 0xffffffff; colour += 0x0a1b37) {
    const distances = colours.map((other) => labDistance(colour, other))
    // Compares distances and not indices, because several beads can be equally near.
    expect(distances[find(colour)]).toBeCloseTo(Math.min(...distances), 9)
  }
})

test('an exact bead of any maker goes before every candidate', () => {
  const preciosa = beadsOfBrand('Preciosa')
  expect(closestBeadColor(0xff0a1929, preciosa).code).toBe('T-01')
  expect(closestBeadColor(0xffff0000, preciosa).code).toBe('P-93170')
  expect(closestBeadColor(0xffff0000).brand).toBe('Miyuki')
  // No bead has exactly this red. Without candidates the search finds nothing either, so the
  // placeholder comes back with the colour that was asked for.
  expect(closestBeadColor(0xffff0000, [])).toMatchObject({ colour: 0xffff0000, code: 'UNKNOWN' })
})
