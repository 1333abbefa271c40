/*
 * Checks cuts and initials by characters as a reader sees them.
 */
import { expect, test } from 'vitest'
import { contactInitials, firstCharacters } from './characters'

test('a cut leaves an emoji whole', () => {
  // The first emoji joins several code points, so `slice(0, 1)` would break it.
  expect(firstCharacters('👩‍🎨🌹 rose', 1)).toBe('👩‍🎨')
  expect(firstCharacters('ab', 60)).toBe('ab')
})

test.each([
  ['  Anna   Maria Lee ', 'AL'],
  ['anna', 'A'],
  ['  ', '?'],
])('initials of %j are %s', (name, initials) => {
  expect(contactInitials(name)).toBe(initials)
})
