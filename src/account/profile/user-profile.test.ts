/*
 * Checks the way from a stored record to a profile and back. The getters receive values of the
 * wrong type or spelling and have to answer with something usable. The other tests follow a
 * profile through an edit, into the copy for the device and into the answer with the sharing card.
 */
import { expect, test } from 'vitest'
import { CloudTime } from '../../platform/cloud/cloud'
import {
  copyProfileWith,
  newUserProfile,
  onboardingFields,
  profileToLocalCache,
  sharingCardFromProfile,
  UserProfile,
} from './user-profile'

// Each row gives a raw record, the getter to read and its answer. Text is compared without case
// for isBusinessUser, so 'TRUE' counts while the number 1 does not. An expertise has to match
// exactly, so 'Advanced' becomes 'unknown'.
test.each<[record: Record<string, unknown>, field: keyof UserProfile, expected: unknown]>([
  [{ isBusinessUser: 'TRUE' }, 'isBusinessUser', true],
  [{ isBusinessUser: 1 }, 'isBusinessUser', false],
  [{ weavingExpertise: 'advanced' }, 'weavingExpertise', 'advanced'],
  [{ weavingExpertise: 'Advanced' }, 'weavingExpertise', 'unknown'],
  [{ sharingCardVersion: '3' }, 'sharingCardVersion', 3],
  [{ sharingCardVersion: 2.9 }, 'sharingCardVersion', 2],
  [{ lastUpdated: null }, 'lastUpdated', null],
  [{ joinedAt: '2024-05-06T07:08:09' }, 'joinedAt', new Date(2024, 4, 6, 7, 8, 9)],
  [{ likedDesignIds: 'none' }, 'likedDesignIds', []],
  [{}, 'preferredHeightMetric', 'cm'],
])('%o gives %s %o', (record, field, expected) => {
  expect(new UserProfile(record)[field]).toEqual(expected)
})

test('what the user edits is written, and nothing else', () => {
  const profile = newUserProfile({
    id: 'ann',
    displayName: 'Ann',
    country: 'Greece',
    likedDesignIds: ['star'],
    fcmTokens: { phone: 'secret' },
    scheduledDeletionDate: new Date(),
  })
  // The null country is dropped as no answer, so 'Greece' stays. The e-mail address is null by
  // default and left out, whereas a null businessUrl is written.
  expect(onboardingFields(copyProfileWith(profile, { country: null, weavingExpertise: 'advanced' }))).toEqual(
    {
      displayName: 'Ann',
      country: 'Greece',
      weavingExpertise: 'advanced',
      preferredHeightMetric: 'cm',
      preferredWeightMetric: 'g',
      isBusinessUser: false,
      businessUrl: null,
    },
  )
})

test('the copy on the device holds times as text, however deep they lie', () => {
  // Months count from 0, so 2 is March.
  const time = CloudTime.fromDate(new Date(2025, 2, 1, 14, 5, 9, 120))
  expect(profileToLocalCache({ shops: [{ opened: time }] }, 'ann')).toEqual({
    id: 'ann',
    shops: [{ opened: '2025-03-01T14:05:09.120' }],
  })
})

test.each([
  [1, { sharingId: 'OV12', displayName: 'Ann' }],
  [0, undefined],
])('a profile with card version %i answers %o', (sharingCardVersion, contactCard) => {
  // The spaces must be trimmed from both texts. With version 0 the whole answer is null, which the
  // optional access below turns into undefined.
  const profile = newUserProfile({ id: 'ann', displayName: ' Ann ', sharingId: ' OV12 ', sharingCardVersion })
  expect(sharingCardFromProfile(profile)?.contactCard).toEqual(contactCard)
})
