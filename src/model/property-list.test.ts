/*
 * Checks the XML and the binary property list reader. Well-formed binary lists come from the
 * fixture's writer, while unusual and damaged ones are assembled from raw objects. The damaged
 * ones state sizes, counts or references that do not fit the file, and must fail with an error.
 */
import { describe, expect, test } from 'vitest'
import { parseBinaryPlist, parseXmlPlist, Uid } from './property-list'
import { assemblePlist, bigEndian, writeBinaryPlist } from './property-list.fixture'

const bytes = (text: string) => new TextEncoder().encode(text)

test('only the first dictionary of an XML list is read', () => {
  const file = `<plist><dict>
    <key>Made</key><date>2025-03-01</date>
    <key>PatternData</key><data>
      AAEC
      Aw==
    </data>
    <key>Name</key><string>Rose</string>
    <key>Count</key><integer>12</integer><key>Broken</key><integer>x</integer>
  </dict><dict><key>Name</key><string>Other</string></dict></plist>`
  // The date is skipped with its key, the integer "x" counts as 0, and the second dictionary does
  // not replace the name.
  expect(parseXmlPlist(bytes(file))).toEqual(
    new Map<string, unknown>([
      ['PatternData', Uint8Array.of(0, 1, 2, 3)],
      ['Name', 'Rose'],
      ['Count', 12],
      ['Broken', 0],
    ]),
  )
})

test('every kind of object is read', () => {
  // More than the 14 characters that fit into a marker, so the longer size form is read as well.
  const long = 'x'.repeat(300)
  const list = parseBinaryPlist(
    writeBinaryPlist({ yes: true, text: long, data: Uint8Array.of(7), uid: new Uid(3), list: [1, ['a']] }),
  )
  expect(Object.fromEntries(list)).toEqual({
    yes: true,
    text: long,
    data: Uint8Array.of(7),
    uid: new Uid(3),
    list: [1, ['a']],
  })
})

/** A dictionary with one object under the key "v". */
const holding = (...object: number[]) => assemblePlist([[0xd1, 0, 1, 0, 2], [0x51, 0x76], object])

// Integers of eight bytes are signed and shorter ones are not. 0x71 has the type 7, which the
// reader does not know.
test.each([
  ['eight bytes FF are -1', [0x13, 255, 255, 255, 255, 255, 255, 255, 255], -1],
  ['two bytes FF are 65535', [0x11, 255, 255], 65535],
  ['a real number', [0x22, 0x3f, 0xc0, 0, 0], 1.5],
  ['wide characters', [0x61, 0x03, 0xa9], 'Ω'],
  ['no object', [0x00], '$null'],
  ['an unknown type', [0x71], null],
])('%s', (_, object, value) => {
  expect(parseBinaryPlist(holding(...object)).get('v')).toEqual(value)
})

test('a dictionary may contain itself', () => {
  const list = parseBinaryPlist(
    assemblePlist([
      [0xd1, 0, 1, 0, 0],
      [0x51, 0x76],
    ]),
  )
  // The value refers to object 0, the dictionary itself, so identity is compared.
  expect(list.get('v')).toBe(list)
})

test('thousands of lists within lists are read', () => {
  const depth = 20_000
  // List `index` is object `index + 2`, and its only member is the next object. The last list
  // holds the `true` at the end.
  const nested = Array.from({ length: depth }, (_, index) => [0xa1, ...bigEndian(index + 3, 2)])
  const list = parseBinaryPlist(assemblePlist([[0xd1, 0, 1, 0, 2], [0x51, 0x76], ...nested, [0x09]]))
  // Looks at the outermost list only, since a deep comparison would have to descend through all
  // 20,000.
  expect(list.get('v')).toHaveLength(1)
})

describe('a crafted file is refused before it takes any memory', () => {
  const outside = 'outside the data'
  // A false size fails when its bytes are claimed. The last case has valid sizes and fails only
  // when the members are linked.
  test.each([
    ['no property list', bytes('x'.repeat(50)), 'Not a binary plist'],
    ['a list at the top', assemblePlist([[0xa0], [0x08]]), 'top object is not a dict'],
    ['a million million objects', assemblePlist([[0xd0], [0x08]], 1e12), outside],
    ['a list of four thousand million members', holding(0xaf, 0x12, 255, 255, 255, 255), outside],
    ['a text of more bytes than there are', holding(0x5f, 0x13, 0, 0, 255, 255, 255, 255, 255, 255), outside],
    ['a member that is not there', assemblePlist([[0xa1, 0, 9], [0x08]]), outside],
  ])('%s', (_, file, message) => {
    expect(() => parseBinaryPlist(file)).toThrow(message)
  })

  test('a thousand objects that all claim the same long text', () => {
    const file = assemblePlist([
      [0xd0],
      [0x5f, 0x11, ...bigEndian(5000, 2), ...Array(5000).fill(65)],
      ...Array(1000).fill([]),
    ])
    const table = file.length - 32 - 1002 * 4
    // Points the offsets of objects 2 to 1001 at the text of object 1. The file has about 9,000
    // bytes, so the second claim of 5,000 already exceeds what is left.
    for (let index = 2; index < 1002; index += 1) file.copyWithin(table + index * 4, table + 4, table + 8)
    expect(() => parseBinaryPlist(file)).toThrow(outside)
  })
})
