/*
 * Tests the deletion request and the identity check against the local cloud, stored in a simulated
 * IndexedDB. Before each test a new person is registered with a password, which also signs them
 * in. The tests then read the profile back from the cloud to see what was really stored.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { provideLocalPrompts } from '../../platform/cloud/local/local-prompts'
import { signedInUser } from '../../platform/cloud/session'
import {
  cancelSoftDeletion,
  confirmIdentity,
  requestSoftDeletion,
  scheduledDeletion,
} from './account-deletion'
import { UserProfile } from './user-profile'

/**
 * Gives each test an address of its own, such as ann1 and ann2, because the database keeps its
 * name between tests.
 */
let people = 0
const path = () => `users/${signedInUser()?.uid}`
const storedProfile = async () => new UserProfile((await cloud().documents.get(path())).data ?? {})

beforeEach(async () => {
  connectCloud(await openLocalCloud('deletion'))
  people += 1
  await cloud().accounts.register(`ann${people}@example.com`, 'needle')
})

const noTap = async () => false

test('a deletion is asked for, thirty days ahead, and taken back', async () => {
  // Registering creates an account but no profile document, and the transaction refuses to update
  // a missing one.
  await expect(requestSoftDeletion()).rejects.toMatchObject({ code: 'not-found' })
  await cloud().documents.set(path(), { displayName: 'Ann' })
  // Only Date is replaced. Real timers keep running, so the database can still finish its work.
  // February 2026 has 28 days, so thirty days after 31 January is 2 March.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 31, 10) })
  const date = await requestSoftDeletion()
  vi.useRealTimers()
  expect(date).toEqual(new Date(2026, 2, 2, 10))
  expect(scheduledDeletion(await storedProfile())).toEqual(date)
  await cancelSoftDeletion()
  // The fields are gone, not set to null.
  expect((await storedProfile()).record).toEqual({ displayName: 'Ann' })
})

test.each([
  ['2026-03-02T10:00:00.000', new Date(2026, 2, 2, 10)],
  ['soon', null],
  [7, null],
])('%s as the date of a deletion', (scheduledDeletionDate, expected) => {
  // A text with a valid date is read as well; anything unreadable counts as no request.
  expect(scheduledDeletion(new UserProfile({ scheduledDeletionDate }))).toEqual(expected)
})

test('whoever asks proves who they are, by password or by provider', async () => {
  // An empty password is turned down before the cloud is asked.
  expect(await confirmIdentity('', noTap)).toBe('User not found or password empty.')
  expect(await confirmIdentity('thread', noTap)).toMatch(/^Failed to re-authenticate: ./)
  expect(await confirmIdentity('needle', noTap)).toBeNull()

  let identity: { email: string; displayName: string } | undefined = {
    email: `gwen${people}@example.com`,
    displayName: 'Gwen',
  }
  provideLocalPrompts(async () => ({ askIdentity: async () => identity, showMail: async () => {} }))
  // The user now has a provider instead of a password, so the empty password no longer matters.
  await cloud().accounts.signInWith('google')
  expect(await confirmIdentity('', noTap)).toBeNull()
  // No identity stands for a closed sign-in window, which gives undefined and not an error text.
  identity = undefined
  expect(await confirmIdentity('', noTap)).toBeUndefined()
})
