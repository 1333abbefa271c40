import { expect, test } from 'vitest'
import { preference, setPreference } from '../platform/storage/preferences'
import { isOnboardingComplete, markWelcomeSeen, writeOnboardingCompletedVersion } from './one-time-flags'

test.each([
  [undefined, false],
  [74, false],
  [75, true],
  [76, true],
])('an onboarding of version %s counts as complete: %s', async (version, complete) => {
  if (version !== undefined) await setPreference('onboardingCompletedVersion', version)
  expect(await isOnboardingComplete()).toBe(complete)
})

test('the home page greets once after each onboarding', async () => {
  const shown = () => true
  expect(await markWelcomeSeen(() => false)).toBe(false)
  expect([await markWelcomeSeen(shown), await markWelcomeSeen(shown)]).toEqual([true, false])
  await isOnboardingComplete()
  expect(preference('has_seen_welcome_dialog')).toBeUndefined()
  await writeOnboardingCompletedVersion()
  expect([await markWelcomeSeen(shown), await isOnboardingComplete(), await markWelcomeSeen(shown)]).toEqual([
    true,
    true,
    false,
  ])
})
