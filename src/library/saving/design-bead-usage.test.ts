/*
 * Counts the beads of one small design twice, from its plain grid and from its compact pattern,
 * and expects the same result. It then edits the palette to check how codes and brands that the
 * design itself names are treated.
 */
import { beforeAll, expect, test } from 'vitest'
import { gridFrom } from '../../basics/grid'
import { catalogueBeadByCode, registerBuiltInBeadColours } from '../../colour/colour-database'
import { attachCompactPattern } from '../../model/compact-pattern'
import { DesignDocument } from '../../model/design-document'
import { beadBreakdown } from './design-bead-usage'

beforeAll(registerBuiltInBeadColours)

test('real beads are counted by code and brand, whether or not the design names them', () => {
  const bronze = catalogueBeadByCode('DB0022')!.colour
  const grid = gridFrom([
    [bronze, bronze, 0xff123457],
    [0, bronze, 0xff123458],
  ])
  const plain = DesignDocument.fromMap({
    rows: 2,
    columns: 3,
    gridColors: grid.map((row) => Array.from(row, (colour) => colour.toString(16))),
  })
  const expected = [{ code: 'DB0022', brand: 'Miyuki', count: 3 }]
  expect(beadBreakdown(plain)).toEqual(expected)
  const compact = attachCompactPattern(plain, grid)
  expect(beadBreakdown(compact)).toEqual(expected)
  // Index 1 has one bead, and its code and brand come out as X-1 and Ours. Index 2 gets the code
  // 'custom' and drops out.
  const palette = (compact.data.palette as object[]).map((bead, index) =>
    index === 1
      ? { ...bead, code: 'x-1', brand: ' Ours ' }
      : index === 2
        ? { ...bead, code: 'custom' }
        : bead,
  )
  expect(beadBreakdown(compact.with({ palette }))).toEqual([
    ...expected,
    { code: 'X-1', brand: 'Ours', count: 1 },
  ])
})
