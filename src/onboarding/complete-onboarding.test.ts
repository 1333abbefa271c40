/*
 * Runs the end of the onboarding against a local cloud on a fake IndexedDB. Before each test a new
 * user is registered, the answers are filled in and a small navigator records the path in
 * `location`. The tests then read the profile, the flags, the path and the shown message, with
 * cloud calls replaced where a failure is needed.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { CloudError } from '../platform/cloud/cloud-error'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { signedInUser } from '../platform/cloud/session'
import { isCloudSyncEnabled } from '../platform/cloud/sync-settings'
import { shownMessage } from '../ui/messages/messages'
import { connectNavigator } from '../ui/navigation'
import { finishSetup } from './complete-onboarding'
import { isOnboardingComplete } from './one-time-flags'
import { changeAnswers } from './questionnaire/onboarding-answers'

let location: string
/**
 * Gives each test an address that no earlier test here has registered.
 */
let people = 0

const profileInCloud = async () => (await cloud().documents.get(`users/${signedInUser()?.uid}`)).data

beforeEach(async () => {
  vi.stubGlobal('navigator', { userAgent: 'Chrome/140 Android' })
  connectCloud(await openLocalCloud())
  people += 1
  await cloud().accounts.register(`newcomer${people}@example.com`, 'needle')
  location = '/onboarding'
  connectNavigator({
    go: (path) => {
      location = path
    },
    back: () => {},
    canGoBack: () => false,
    location: () => ({ pathname: location, search: '' }),
  })
  // The spaces around the name are deliberate: the first test expects it trimmed.
  changeAnswers({ displayName: ' Ann ', country: 'Greece', weavingExpertise: 'advanced' })
})

test('the answers become the profile, and the home page opens', async () => {
  await finishSetup(() => true)
  expect(await profileInCloud()).toMatchObject({
    displayName: 'Ann',
    country: 'Greece',
    weavingExpertise: 'advanced',
    isBusinessUser: false,
  })
  expect([await isOnboardingComplete(), isCloudSyncEnabled(), location]).toEqual([true, true, '/designers'])
  expect(shownMessage.getState()?.text).toBe('Getting things ready for you...')
})

test('the user stays on the page when the answers cannot be saved', async () => {
  // This error must reach the catch block of `completeOnboarding`, which leaves the flag and the
  // path alone.
  vi.spyOn(cloud().documents, 'get').mockRejectedValue(new CloudError('permission-denied'))
  await finishSetup(() => true)
  expect([await isOnboardingComplete(), location, shownMessage.getState()?.tone]).toEqual([
    false,
    '/onboarding',
    'red',
  ])
})

test('a lost connection does not block the user', async () => {
  await finishSetup(() => true)
  // Makes the answers differ from the profile that the first run saved.
  changeAnswers({ country: 'Crete' })
  vi.spyOn(cloud().documents, 'get').mockRejectedValue(new CloudError('unavailable'))
  // A write that never settles, as without a connection.
  vi.spyOn(cloud().documents, 'set').mockReturnValue(new Promise(() => {}))
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  location = '/onboarding'
  // Not awaited yet, because the clock has to be moved while it runs.
  const finished = finishSetup(() => true)
  // Waits until the write has begun before the clock moves on.
  await vi.waitFor(() => expect(cloud().documents.set).toHaveBeenCalled())
  // The async variant lets promise callbacks run between timers, which the rest of the setup
  // depends on.
  await vi.advanceTimersByTimeAsync(10_000)
  await finished
  expect(location).toBe('/designers')
  vi.useRealTimers()
})
