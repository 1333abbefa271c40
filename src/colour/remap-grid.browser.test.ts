/*
 * Checks `findBeadColors` against the registered bead colours: which colours of a grid it maps,
 * and that the bead it picks is as near as the nearest in the Delica list.
 */
import { beforeAll, expect, test } from 'vitest'
import { gridFrom } from '../basics/grid'
import { delicaColorList, registerBuiltInBeadColours } from './colour-database'
import { labDistance } from './colour-spaces'
import { findBeadColors } from './remap-grid'

beforeAll(registerBuiltInBeadColours)

test('only colours that are no beads are replaced, each by the nearest Delica', async () => {
  // Differs from `kept` by one step of blue, so only the set of known colours tells the two apart.
  const strange = 0xff123457
  const kept = 0xff123458
  const beads = await findBeadColors(gridFrom([[0, 0xff31323a, 0xff0a1929, strange, kept]]), new Set([kept]))
  expect([...beads.keys()]).toEqual([strange])
  // Distances are compared instead of colours, because two beads may be equally near.
  const distances = delicaColorList().map((bead) => labDistance(strange, bead.colour))
  expect(labDistance(strange, beads.get(strange)!)).toBeCloseTo(Math.min(...distances), 9)
  expect((await findBeadColors(gridFrom([[0xff31323a]]))).size).toBe(0)
})
