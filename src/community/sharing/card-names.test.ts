/*
 * Checks the file names of shared cards and the names shown on ID cards, mostly with input that
 * leaves little or nothing usable.
 */
import { expect, test } from 'vitest'
import { idCardDisplayName, shareCardFileName } from './card-names'

test.each([
  ['Sun / moon  star!', 'Sun_moon_star'],
  ['!?', 'pattern'],
  ['ژاله', 'pattern'],
  ['x'.repeat(50), 'x'.repeat(36)],
])('the picture of "%s" is called %s', (name, part) => {
  expect(shareCardFileName('OS-7K2M-9QXB', name)).toBe(`Orvane_share_OS7K2M9QXB_${part}`)
})

// The placeholder counts as no name in any case or spacing, so the next source is tried.
test.each([
  [' Ann ', null, null, 'Ann'],
  ['ORVANE  user', 'Ben', null, 'Ben'],
  [null, null, 'anna.maria_l+beads@example.com', 'Anna Maria L'],
  [null, 'Orvane User', null, null],
])('%j, %j and %j are shown as %j', (given, displayName, email, name) => {
  expect(idCardDisplayName(given, { displayName, email })).toBe(name)
})
