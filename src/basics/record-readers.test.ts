/*
 * Feeds the readers usable and unusable values, and expects a converted value or the given
 * fallback instead of an exception.
 */
import { describe, expect, test } from 'vitest'
import { CloudTime } from '../platform/cloud/cloud'
import { longAgo } from './date-time'
import { httpsUrlOrNone, readInt, readMember, readTextList, readTime } from './record-readers'

// The number 12.9 is truncated towards zero, but the text "12.9" is refused because a text must
// hold only whole digits.
test.each([
  [12, 12],
  [12.9, 12],
  [-12.9, -12],
  [' 12 ', 12],
  ['12.9', null],
  ['twelve', null],
  ['', null],
  [Number.NaN, null],
  [true, null],
  [null, null],
])('%j is read as the whole number %s', (value, whole) => {
  expect(readInt(value, null)).toBe(whole)
})

test('a list keeps the places of items that have no text', () => {
  expect(readTextList(['a', null, 3])).toEqual(['a', '', '3'])
  // A text is not split at commas; anything but an array gives an empty list.
  expect(readTextList('a,b')).toEqual([])
})

test('stored names are case-sensitive', () => {
  expect(readMember(['loom', 'peyote'], 'peyote', 'loom')).toBe('peyote')
  expect(readMember(['loom', 'peyote'], 'Peyote', 'loom')).toBe('loom')
})

describe('times', () => {
  // With the zone +01:30, 14:05 minus 90 minutes is 12:35 UTC. For the cloud time, 5,000,000 ns
  // add 5 ms to the seconds.
  test.each([
    ['a day alone begins at local midnight', '2025-03-01', new Date(2025, 2, 1)],
    ['local time', '2025-03-01T14:05:09.120', new Date(2025, 2, 1, 14, 5, 9, 120)],
    ['microseconds are cut', '2025-03-01 14:05:09.120987', new Date(2025, 2, 1, 14, 5, 9, 120)],
    ['Greenwich', '2025-03-01T14:05:09Z', new Date(Date.UTC(2025, 2, 1, 14, 5, 9))],
    ['an hour and a half ahead', '2025-03-01T14:05+01:30', new Date(Date.UTC(2025, 2, 1, 12, 35))],
    ['a time of the cloud', new CloudTime(1_740_000_000, 5_000_000), new Date(1_740_000_000_005)],
    ['no time', 'yesterday', longAgo],
    ['a number', 1_740_000_000, longAgo],
  ])('%s', (_, value, time) => {
    expect(readTime(value, longAgo)).toEqual(time)
  })
})

test.each([
  [' https://beads.example/shop ', 'https://beads.example/shop'],
  ['http://beads.example', null],
  ['https://', null],
  ['javascript:alert(1)//https://beads.example', null],
])('the address %j is used as %s', (value, address) => {
  expect(httpsUrlOrNone(value)).toBe(address)
})
