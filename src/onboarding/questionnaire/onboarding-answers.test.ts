/*
 * Checks which missing answer is reported first, what a profile prefills and which typed answers
 * survive it. The tests share one store and run in order, so the last one starts from the values
 * that the one before it left behind.
 */
import { expect, test, vi } from 'vitest'
import { newUserProfile } from '../../account/profile/user-profile'
import { changeAnswers, initFromProfile, missingAnswer, onboardingDataProvider } from './onboarding-answers'

const start = onboardingDataProvider.getInitialState()

test.each([
  [null, null, 'Please enter your name to continue.'],
  ['  ', 'Greece', 'Please enter your name to continue.'],
  ['Ann', '', 'Please select your country to continue.'],
  ['Ann', 'Greece', null],
])('name %o and country %o: %s', (displayName, country, expected) => {
  expect(missingAnswer({ ...start, displayName, country })).toBe(expected)
})

test('answers are prefilled from the profile, and no address is logged', () => {
  const lines = vi.spyOn(console, 'info').mockImplementation(() => {})
  const profile = newUserProfile({
    id: 'ann',
    displayName: 'Ann',
    email: 'ann@example.com',
    country: 'Greece',
  })
  initFromProfile(profile)
  expect(onboardingDataProvider.getState()).toMatchObject({ displayName: 'Ann', country: 'Greece' })
  // The whole output is compared, so a further line, such as one with the email, would fail here.
  expect(lines.mock.calls.flat()).toEqual(['Initializing OnboardingData from profile: ann'])
})

test('a profile that arrives late does not overwrite typed answers', () => {
  // Taken before the typing: displayName then differs from it and is kept, while the unchanged
  // country takes 'Spain'.
  const before = onboardingDataProvider.getState()
  changeAnswers({ displayName: 'Anna' })
  initFromProfile(newUserProfile({ id: 'ann', displayName: 'New User', country: 'Spain' }), before)
  expect(onboardingDataProvider.getState()).toMatchObject({ displayName: 'Anna', country: 'Spain' })
})
