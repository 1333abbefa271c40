/*
 * Converts a record holding one timestamp as a field, in a map and in a list, and checks which
 * become texts.
 */
import { expect, test } from 'vitest'
import { CloudTime } from '../platform/cloud/cloud'
import { normalizeCloudTimestamps } from './cloud-time'

/**
 * Built from local date parts because the expected texts are local too, so the result holds in any
 * time zone.
 */
const noon = Math.floor(new Date(2025, 2, 1, 12).getTime() / 1000)
/**
 * 120,000,999 ns are cut to 120,000 µs, so only ".120" is written.
 */
const time = new CloudTime(noon, 120_000_999)
const text = '2025-03-01T12:00:00.120'

test.each([
  [
    { maps: false, lists: false },
    { at: text, map: { at: time }, list: [time] },
  ],
  [
    { maps: true, lists: false },
    { at: text, map: { at: text }, list: [time] },
  ],
  [
    { maps: true, lists: true },
    { at: text, map: { at: text }, list: [text] },
  ],
])('timestamps become texts in the requested places: %j', (depth, expected) => {
  const record = { at: time, map: { at: time }, list: [time] }
  expect(normalizeCloudTimestamps(record, depth)).toEqual(expected)
  // Nested maps are copied before they are changed, so the source keeps its timestamp.
  expect(record.map.at).toBe(time)
})

test('microseconds are written when there are any', () => {
  const { at } = normalizeCloudTimestamps(
    { at: new CloudTime(noon, 120_042_000) },
    { maps: true, lists: false },
  )
  expect(at).toBe('2025-03-01T12:00:00.120042')
})
