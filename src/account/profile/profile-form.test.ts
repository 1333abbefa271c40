/*
 * Checks how the profile form turns a profile into entries, and entries back into the smallest set
 * of changes.
 */
import { expect, test } from 'vitest'
import { changesOf, entriesOf, missingEntries } from './profile-form'
import { UserProfile } from './user-profile'

const ann = new UserProfile({ displayName: 'Ann', country: 'Greece', weavingExpertise: 'beginner' })

test('only what was changed is written, and an empty field takes an answer back', () => {
  const entries = entriesOf(ann, 'de')
  // Ann has no stored language, so the app's "de" fills the entry and already counts as a change.
  expect(changesOf(ann, entries)).toEqual({ preferredLanguage: 'de' })
  expect(changesOf(ann, { ...entries, displayName: ' Anna ', country: ' ', isBusinessUser: true })).toEqual({
    preferredLanguage: 'de',
    displayName: 'Anna',
    country: null,
    isBusinessUser: true,
  })
})

// "Advanced" with a capital is not recognised and becomes "unknown".
test('a blank name and an unknown experience are missing', () => {
  const entries = entriesOf(new UserProfile({ displayName: ' ', weavingExpertise: 'Advanced' }), 'en')
  expect(missingEntries(entries)).toEqual({ displayName: true, weavingExpertise: true })
})
