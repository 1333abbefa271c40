/*
 * Checks the stored flags that decide whether a user sees the onboarding and the welcome,
 * including the limit of the version, the reset of the welcome and several users on one device.
 */
import { expect, test } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { preference, setPreference } from '../platform/storage/preferences'
import { isOnboardingComplete, markWelcomeSeen, writeOnboardingCompletedVersion } from './one-time-flags'

test.each([
  [undefined, false],
  [74, false],
  [75, true],
  [76, true],
])('an onboarding of version %s counts as complete: %s', async (version, complete) => {
  // The undefined case writes nothing, as on a device where nobody has finished.
  if (version !== undefined) await setPreference('onboardingCompletedVersion', version)
  expect(await isOnboardingComplete()).toBe(complete)
})

test('the home page shows the welcome once after each onboarding', async () => {
  const shown = () => true
  // A welcome that is not shown must not use up the one time, so the next call still returns true.
  expect(await markWelcomeSeen(() => false)).toBe(false)
  expect([await markWelcomeSeen(shown), await markWelcomeSeen(shown)]).toEqual([true, false])
  // No version is stored yet, so this returns false and removes the welcome flag on the way.
  await isOnboardingComplete()
  expect(preference('has_seen_welcome_dialog')).toBeUndefined()
  await writeOnboardingCompletedVersion()
  expect([await markWelcomeSeen(shown), await isOnboardingComplete(), await markWelcomeSeen(shown)]).toEqual([
    true,
    true,
    false,
  ])
})

test('each user of a device sees the onboarding once', async () => {
  const signIn = (uid: string) => connectCloud({ accounts: { current: () => ({ uid }) } } as unknown as Cloud)
  // Kept so that the last line can put the original connection back.
  const nobody = cloud()
  signIn('ann')
  await writeOnboardingCompletedVersion()
  signIn('ben')
  expect(await isOnboardingComplete()).toBe(false)
  // Must add ben without dropping ann, which the last check proves.
  await writeOnboardingCompletedVersion()
  expect(await isOnboardingComplete()).toBe(true)
  signIn('ann')
  expect(await isOnboardingComplete()).toBe(true)
  connectCloud(nobody)
})
