/*
 * Checks recolouring from the snapshot of a grid to the replaced beads, by hue shift and by
 * harmony palette. The expected beads depend on the registered colours.
 */
import { beforeAll, expect, test } from 'vitest'
import type { Argb } from '../../basics/argb'
import { gridFrom } from '../../basics/grid'
import { beadsOfBrand, registerBuiltInBeadColours } from '../colour-database'
import { captureColorSnapshot, recolouredGrid, referenceHueOf } from './colour-snapshot'
import { harmonisedBeads, harmonyPalettes } from './harmony-palettes'
import { hueShiftedBeads } from './hue-shift'

beforeAll(registerBuiltInBeadColours)

const red = 0xff8b0000
const bronze = 0xffcd7f32
const crystal = 0xffe6e6fa
const aqua = 0xff00ced1
const grid = gridFrom([[red, bronze, crystal, 0]])

test.each<[number, Argb[]]>([
  [180, [aqua, crystal, bronze, 0]],
  [60, [bronze, red, crystal, 0]],
])('a hue shift of %i degrees gives each colour a different bead', (degrees, expected) => {
  const snapshot = captureColorSnapshot(grid)
  // Red has the saturation 1 and the hue 0. Crystal has about 0.67 and bronze 0.61, so red sets
  // the reference.
  expect(referenceHueOf(snapshot)).toBe(0)
  const shifted = hueShiftedBeads(snapshot.colorMapping.keys(), degrees, beadsOfBrand('Preciosa'))
  expect([...recolouredGrid(grid, snapshot, shifted)[0]]).toEqual(expected)
})

test('a design of greys is measured from 180 degrees', () => {
  // The second colour is not quite grey, but its saturation of about 0.008 is below the limit of
  // 0.1, so its hue of 0 is not used.
  expect(referenceHueOf(captureColorSnapshot(gridFrom([[0xff808080, 0xff828080]])))).toBe(180)
})

test('colours that have become equal are restored at their original places', () => {
  const { grid: captured } = captureColorSnapshot(grid)
  const fallen = {
    grid: captured,
    colorMapping: new Map([
      [red, aqua],
      [bronze, aqua],
      [crystal, crystal],
    ]),
  }
  // The first two beads get their own originals back. The third was crystal, whose replacement is
  // not aqua, so it counts as added later and gets red, the first of the colours that became aqua.
  const now = gridFrom([[aqua, aqua, aqua, 0]])
  const originals = new Map([...fallen.colorMapping.keys()].map((colour) => [colour, colour]))
  expect([...recolouredGrid(now, fallen, originals)[0]]).toEqual([red, bronze, red, 0])
})

test('a palette has a bead for each colour of the design, from dark to light', () => {
  const candidates = beadsOfBrand('Miyuki')
  const palettes = harmonyPalettes('neonVibes', 3, candidates)
  expect(palettes.map((palette) => palette.length)).toEqual([3, 3, 3, 3, 3])
  // The numbers 1 to 3 stand for beads, to show that the darkest colour gets the first entry
  // whatever the order of the input.
  const beads = harmonisedBeads([crystal, red, bronze], [1, 2, 3], candidates)
  expect(beads).toEqual(
    new Map([
      [red, 1],
      [bronze, 2],
      [crystal, 3],
    ]),
  )
  const distinct = harmonisedBeads([crystal, red], [candidates[0].colour, candidates[0].colour], candidates)
  expect(new Set(distinct.values()).size).toBe(2)
  // One colour cannot be matched with two beads, so the mapping is empty.
  expect(harmonisedBeads([red], [1, 2], candidates).size).toBe(0)
})
