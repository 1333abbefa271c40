/*
 * Pins down how the colour writers and readers differ: in padding, prefix and capitals, and in
 * whether bad text throws, gives null or becomes the empty cell.
 */
import { expect, test } from 'vitest'
import {
  argbHexText,
  argbHexToColor,
  colorFromHex,
  hexKeyOfColor,
  normalizePatternHex,
  parseHexColour,
  upperHex,
} from './colour-text'

test.each([
  [0xffff0000, 'ffff0000', 'ffff0000', '#FFFF0000'],
  [0x0a0b0c0d, '0a0b0c0d', 'a0b0c0d', '#0A0B0C0D'],
  [0, '00000000', '0', '#00000000'],
])('each writer formats %i in its own way', (colour, key, plain, label) => {
  expect([hexKeyOfColor(colour), argbHexText(colour), upperHex(colour)]).toEqual([key, plain, label])
  // The plain form may lack a leading zero: "a0b0c0d" still parses to 0x0a0b0c0d because it is
  // read as a number.
  expect(argbHexToColor(plain)).toBe(colour)
})

test('a transparent red is saved as an empty cell, since "ff0000" would come back opaque', () => {
  expect(argbHexText(0x00ff0000)).toBe('0')
})

// "abc" is padded to eight digits by the first reader, while the other two accept only six or
// eight digits.
test.each([
  ['#FF0000', 'ffff0000', 0xffff0000, 0xffff0000],
  ['80FF0000', '80ff0000', 0x80ff0000, 0x80ff0000],
  ['abc', '00000abc', 0, null],
  ['', '00000000', 0, 0],
  ['0', '00000000', 0, 0],
])('readers of "%s" differ where the digits are few', (text, cell, tolerant, strict) => {
  expect([normalizePatternHex(text), colorFromHex(text), parseHexColour(text)]).toEqual([
    cell,
    tolerant,
    strict,
  ])
})

test('invalid colours throw where a design would be damaged', () => {
  expect(() => normalizePatternHex('red')).toThrow('Invalid pattern hex value')
  // This parser takes bare digits, so even a "#" is an error.
  expect(() => argbHexToColor('#ff0000')).toThrow()
  expect(colorFromHex('red')).toBe(0)
})
