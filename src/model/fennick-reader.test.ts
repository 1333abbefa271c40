/*
 * Checks the Fennick reader with files that are built in memory. A helper writes a binary archive
 * and wraps it as base64 in an XML list, and the tests compare the resulting pattern or the error
 * message. The built-in bead colours are registered first, because the reader looks up codes in
 * the colour database.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import { encodeBase64 } from '../basics/base64'
import { currentColourOfCode, registerBuiltInBeadColours } from '../colour/colour-database'
import { parseFennickFile } from './fennick-reader'
import { Uid } from './property-list'
import { writeBinaryPlist } from './property-list.fixture'

beforeAll(registerBuiltInBeadColours)

type Objects = Parameters<typeof writeBinaryPlist>[0]

/**
 * The root is object 1, behind the null marker, so `objects` start at index 2. Without a `top`,
 * the reader falls back to index 1.
 */
function fennickFile(root: Objects, { objects = [], top = {} }: { objects?: Objects[]; top?: Objects } = {}) {
  const archive = writeBinaryPlist({ $top: top, $objects: ['$null', root, ...objects] })
  // Breaks the text after every 60 characters, so that decoding has to skip white space.
  const data = encodeBase64(archive).replace(/.{60}/g, '$&\n')
  return new TextEncoder().encode(`<dict><key>PatternData</key><string>${data}</string></dict>`)
}

const codes = (...list: string[]) => ({ layerCodes: { 'NS.objects': list } })

test('a pattern is read with its name, size, stitch and beads', () => {
  // Uid 2 is "Rose", 3 the list of codes and 4 the "DB1" behind its first member. Five codes for
  // six cells leave the last one empty, and the unknown "XY7" becomes white.
  const file = fennickFile(
    { width: 2, height: 3, patternName: new Uid(2), patternType: 2, layerCodes: new Uid(3) },
    {
      top: { root: new Uid(1) },
      objects: ['Rose', { 'NS.objects': [new Uid(4), 'DB01', 'DB0001', 'empty', 'XY7'] }, 'DB1'],
    },
  )
  const gunmetal = currentColourOfCode('DB0001')!
  expect(parseFennickFile(file)).toEqual({
    name: 'Rose',
    width: 2,
    height: 3,
    stitchStyle: 'peyote',
    grid: [Uint32Array.of(gunmetal, gunmetal), Uint32Array.of(gunmetal, 0), Uint32Array.of(0xffffffff, 0)],
  })
  expect(gunmetal).toBe(0xff31323a)
})

test('a pattern without details is an 11 × 11 loom pattern', () => {
  // Uid 0 leads to the null marker, which counts as no name.
  const { name, width, height, stitchStyle } = parseFennickFile(
    fennickFile({ patternName: new Uid(0), ...codes() }),
  )
  expect([name, width, height, stitchStyle]).toEqual(['Imported Fennick Design', 11, 11, 'loom'])
})

describe('a file that is no pattern is refused with the reason', () => {
  test.each([
    ['no property list', new TextEncoder().encode('rose'), 'Invalid plist: no <dict> found'],
    ['other data', new TextEncoder().encode('<dict></dict>'), 'missing PatternData key'],
    ['no beads', fennickFile({}), 'missing layerCodes'],
    ['beads of another kind', fennickFile({ layerCodes: 'DB0001' }), 'layerCodes is not a Map/array'],
    [
      'a root that is not there',
      fennickFile({}, { top: { root: new Uid(9) } }),
      'root index 9 out of bounds (2 objects)',
    ],
    [
      'a root of another kind',
      fennickFile({}, { top: { root: 0 } }),
      'root object at index 0 is string ("$null"), expected Map',
    ],
    ['a huge pattern', fennickFile({ width: 100_000, ...codes('DB0001') }), 'a pattern of 100000 × 11 beads'],
  ])('%s', (_, file, message) => {
    // `toThrow` accepts a part of the message, so the common prefix is left out of the table.
    expect(() => parseFennickFile(file)).toThrow(message)
  })
})
