/*
 * Runs the profile repository against a local cloud and an in-memory IndexedDB. Most checks
 * compare the two places where a profile lives: the user's document in the cloud and the copy on
 * the device. Each test starts with a newly registered user who has no profile document yet.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import type { CloudAccount } from '../../platform/cloud/cloud'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { storeBox } from '../../platform/storage/boxes'
import {
  createUserProfile,
  ensureUserProfile,
  fetchProfile,
  saveOnboardingProfile,
  updateEmail,
} from './profile-repository'

let user: CloudAccount
let people = 0

const inCloud = async () => (await cloud().documents.get(`users/${user.uid}`)).data
const onDevice = () => storeBox('userProfile').get('currentUser')

beforeEach(async () => {
  connectCloud(await openLocalCloud())
  people += 1
  user = (await cloud().accounts.register(`ann${people}@example.com`, 'needle')).account
  // The device model is derived from this text: here "Chrome on Android".
  vi.stubGlobal('navigator', { userAgent: 'Chrome/140 Android' })
})

test('somebody new without a name gets a profile all the same', async () => {
  await createUserProfile(user)
  const expected = { displayName: 'New User', email: user.email, deviceModels: ['Chrome on Android'] }
  expect(await inCloud()).toMatchObject(expected)
  expect(onDevice()).toMatchObject({ id: user.uid, ...expected, lastUpdated: expect.any(String) })
})

test('a second device is noted once', async () => {
  await createUserProfile(user)
  vi.stubGlobal('navigator', { userAgent: 'Firefox/140 Windows' })
  await fetchProfile()
  // The second fetch finds the model in the list and must not add it again.
  await fetchProfile()
  expect((await inCloud())?.deviceModels).toEqual(['Chrome on Android', 'Firefox on Windows'])
})

test('answers change a profile without touching what other devices wrote', async () => {
  await createUserProfile(user)
  // Stands in for another device that writes a field the onboarding does not know about. It has to
  // survive the save below.
  await cloud().documents.update(`users/${user.uid}`, { designs: ['star'] })
  await saveOnboardingProfile({ displayName: 'Ann', country: 'Greece', weavingExpertise: 'advanced' })
  const expected = { displayName: 'Ann', country: 'Greece', weavingExpertise: 'advanced', designs: ['star'] }
  expect(await inCloud()).toMatchObject(expected)
  expect(onDevice()).toMatchObject(expected)
})

test('an e-mail address belongs to an existing profile', async () => {
  // The address is written with an update, which fails for a missing document instead of creating
  // one.
  await expect(updateEmail('new@example.com')).rejects.toMatchObject({ code: 'not-found' })
  expect(onDevice()).toBeUndefined()
  await ensureUserProfile(user)
  await updateEmail('new@example.com')
  expect([(await inCloud())?.email, onDevice()]).toEqual([
    'new@example.com',
    expect.objectContaining({ email: 'new@example.com' }),
  ])
})

test('a profile that is gone is forgotten on the device', async () => {
  await createUserProfile(user)
  await cloud().documents.delete(`users/${user.uid}`)
  // Null alone would also be the result of a failed read, so the next line checks that the copy
  // was removed too.
  expect(await fetchProfile()).toBeNull()
  expect(onDevice()).toBeUndefined()
})
