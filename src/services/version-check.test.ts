/*
 * Tests the version comparison, the forced sign-in after too many unchecked starts, and the choice
 * of the update address. A minimal cloud reads its answers from variables that each test may
 * change, even after connecting. The forced sign-in passes through the stored counter, the remote
 * config fetch and a flag that checkAppVersion uses up, so the order of the calls matters.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Cloud } from '../platform/cloud/cloud'
import { connectCloud } from '../platform/cloud/current-cloud'
import { appVersion } from '../platform/deployment'
import { readSecureEntry, writeSecureEntry } from '../platform/storage/secure-storage'
import { initRemoteConfig, remoteConfigFetch } from './remote-config'
import {
  checkAppVersion,
  compareVersions,
  ForcedReauthenticationRequired,
  recordVersionCheck,
  resolveUpdateUrl,
} from './version-check'

/**
 * Must equal the key that version-check.ts uses, or the prepared counts would not be seen.
 */
const counter = 'version_check_launch_counter'
let required: string
let fetchValues: () => Promise<void>
let updatePages: () => Promise<unknown[]>

beforeEach(() => {
  required = appVersion
  fetchValues = () => Promise.reject(new Error('offline'))
  // The functions look up the variables when called, so a later assignment takes effect without
  // connecting again. An account is present because checkAppVersion returns false at once when
  // nobody is signed in.
  connectCloud({
    accounts: { current: () => ({ uid: 'anna' }) },
    remoteValues: { setDefaults: () => {}, fetchAndActivate: () => fetchValues(), text: () => required },
    documents: { query: () => updatePages() },
  } as unknown as Cloud)
})

// Parts are compared as numbers: 5 is less than 10, though it sorts after it as text. A missing
// part and "beta" both count as 0, while the build number 12 is a fourth part that outweighs a
// missing one.
test.each([
  ['1.6.5', '1.6.10', -1],
  ['1.6', '1.6.0', 0],
  ['2.0.0+12', '2.0.0', 1],
  ['1.7.0-beta', '1.7.0', 0],
])('version %s against %s', (a, b, order) => {
  expect(compareVersions(a, b)).toBe(order)
})

test('a version below the required one needs an update', () => {
  expect(checkAppVersion()).toBe(false)
  required = '99'
  expect(checkAppVersion()).toBe(true)
})

test('after too many starts without a version check, the next check requires a new sign-in', async () => {
  await writeSecureEntry(counter, '11')
  initRemoteConfig(recordVersionCheck)
  // initRemoteConfig does not wait for the fetch. This one fails, so recordVersionCheck is not
  // called and nobody is signed out while offline.
  await remoteConfigFetch()
  expect(checkAppVersion()).toBe(false)
  fetchValues = async () => {}
  initRemoteConfig(recordVersionCheck)
  await remoteConfigFetch()
  // The count of 11 exceeds 10, so the successful fetch has set the flag. It is cleared before the
  // error is thrown, which is why the next call returns normally.
  expect(checkAppVersion).toThrow(ForcedReauthenticationRequired)
  expect(checkAppVersion()).toBe(false)
})

test('up to ten starts without a version check are allowed, and a check resets the counter', async () => {
  // Ten is the limit itself: the test is "greater than 10", so the counter goes back to 0.
  await writeSecureEntry(counter, '10')
  await recordVersionCheck()
  expect(checkAppVersion()).toBe(false)
  expect(await readSecureEntry(counter)).toBe('0')
})

test.each([
  [' https://shop.example/orvane ', 'https://shop.example/orvane'],
  ['', 'https://orvane.example/app'],
  [7, 'https://orvane.example/app'],
  ['shop.example', 'https://orvane.example/app'],
])('the stored address %j opens %s', async (appURL, expected) => {
  updatePages = async () => [{ data: { appURL } }]
  expect(await resolveUpdateUrl('app')).toBe(expected)
})

test('without a connection the store page opens', async () => {
  updatePages = () => Promise.reject(new Error('offline'))
  expect(await resolveUpdateUrl('app')).toBe('https://orvane.example/app')
})
