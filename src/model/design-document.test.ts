/*
 * Checks that DesignDocument can read any stored record: what newDesignDocument writes survives
 * JSON, and missing or invalid fields give defaults or null instead of errors. The getters parse
 * the record on each access, so most cases only build a small record with fromMap and look at one
 * property.
 */
import { describe, expect, test } from 'vitest'
import { longAgo } from '../basics/date-time'
import { gridFrom } from '../basics/grid'
import { defaultStaggerLayout } from '../stitch/stagger-layout'
import { DesignDocument, designStaggerLayout, newDesignDocument } from './design-document'

const design = (record: Record<string, unknown>) => DesignDocument.fromMap(record)

test('a new design is stored whole and read again', () => {
  const staggerLayout = defaultStaggerLayout('peyote')
  const createdAt = new Date(2025, 2, 1, 14, 5)
  // Two measurements are enough to get a complete bead size, as the reader fills in the other
  // details.
  const beadSize = design({ beadWidthMm: 1.27, beadHeightMm: 1.6 }).beadSizeOrDefault
  const made = newDesignDocument({
    name: 'Rose',
    grid: gridFrom([[0xffff0000, 0x00ff0000]]),
    stitchStyle: 'peyote',
    createdAt,
    tags: ['red'],
    staggerLayout,
    beadSize,
  })
  // Going through JSON text proves that the record holds plain values only; a Date left in it, for
  // example, would come back as a text.
  const read = design(JSON.parse(JSON.stringify(made.data)))
  expect(read.data).toEqual(made.data)
  // A colour with zero alpha is stored as "0", so the red part of 0x00ff0000 is not kept.
  expect(read.data.gridColors).toEqual([['ffff0000', '0']])
  expect(read).toMatchObject({
    id: null,
    name: 'Rose',
    rows: 1,
    columns: 2,
    stitchStyle: 'peyote',
    createdAt,
    beadSize,
  })
  expect(designStaggerLayout(read)).toEqual(staggerLayout)
})

test('an empty record is read as a design with default values', () => {
  const empty = design({ id: 'a' })
  expect(empty).toMatchObject({
    id: 'a',
    name: 'Untitled',
    rows: 0,
    columns: 0,
    stitchStyle: 'loom',
    createdAt: longAgo,
    isPublic: false,
    numLikes: 0,
    tags: [],
    beadSize: null,
    beadSizeOrDefault: { label: '11/0', widthMm: 1.24 },
  })
  expect(designStaggerLayout(empty)).toBeNull()
})

test.each([
  [{ stitchStyle: 'brick', peyoteStyle: true }, 'brick'],
  [{ stitchStyle: 'Peyote' }, 'loom'],
  [{ stitchStyle: '', peyoteStyle: true }, 'peyote'],
  [{ peyoteStyle: 'true' }, 'loom'],
])('%j has the stitch %s', (record, style) => {
  // A stored stitchStyle wins over the older flag, and an unknown one such as "Peyote" gives loom,
  // as case matters. The flag counts only when stitchStyle is empty or missing, and then only as
  // the boolean true, not as a text.
  expect(design(record).stitchStyle).toBe(style)
})

test.each(['{"segments": 5}', '[]', 'nonsense', '', 7])(
  'the layout %j counts as none',
  (staggerLayoutJson) => {
    expect(designStaggerLayout(design({ staggerLayoutJson }))).toBeNull()
  },
)

describe('bead size', () => {
  // The default width and height lie exactly on the limits, 0.1 and 10, and the height is a text:
  // both must be accepted. The last test goes just past them with 0.09 and 10.01.
  const bead = (details: object) => design({ beadWidthMm: 0.1, beadHeightMm: '10', ...details }).beadSize

  test.each([
    [
      'what is missing comes from the built-in size',
      { beadSizeEntryId: 'builtin_miyuki_round_11_0' },
      { label: '11/0', brand: 'Miyuki', shape: 'round', source: 'builtin' },
    ],
    [
      'an unknown size is the user’s own',
      { beadSizeEntryId: 'x' },
      { label: 'Custom', brand: null, shape: 'delica', source: 'imported', version: 2 },
    ],
    ['shapes had other names once', { beadShape: 'roundedSeed' }, { shape: 'round' }],
  ])('%s', (_, details, expected) => {
    expect(bead(details)).toMatchObject(expected)
  })

  test('impossible bead sizes are read as null', () => {
    expect(bead({ beadWidthMm: 0.09 })).toBeNull()
    expect(bead({ beadHeightMm: 10.01 })).toBeNull()
    expect(bead({ beadWidthMm: 'wide' })).toBeNull()
  })
})

test('a change does not modify the old document, and keeps unknown keys', () => {
  const before = design({ name: 'Rose', future: { kept: true }, collectionId: 'a' })
  // The undefined value removes collectionId, while the key future, which no getter reads, must
  // stay.
  const after = before.with({ name: 'Lily', collectionId: undefined })
  expect(after.data).toEqual({ name: 'Lily', future: { kept: true } })
  expect(before.name).toBe('Rose')
})
