/*
 * Runs the shared contract cases for accounts, documents and files against the local cloud, on an
 * IndexedDB that exists only in memory. Further tests cover what is special about it: several
 * tabs, damaged accounts, and prompts in place of mail and providers. All of them share one cloud
 * and its database, so accounts registered by earlier tests are still there in later ones.
 */
import 'fake-indexeddb/auto'
import { openDB } from 'idb'
import { beforeAll, describe, expect, test, vi } from 'vitest'
import { deployment } from '../../deployment'
import type { Cloud } from '../cloud'
import { accountCases, documentCases, fileCases } from '../contract-cases'
import { openLocalCloud } from './local-cloud'
import { type LocalIdentity, type LocalMail, provideLocalPrompts } from './local-prompts'

let cloud: Cloud

beforeAll(async () => {
  cloud = await openLocalCloud()
})

const uidOf = ({ accounts }: Cloud) => accounts.current()?.uid ?? ''

describe('accounts', () => accountCases(() => cloud))

describe('with a user', () => {
  beforeAll(async () => {
    await cloud.accounts.register('user@example.com', 'secret')
  })
  describe('documents', () =>
    documentCases(
      () => cloud,
      () => uidOf(cloud),
    ))
  describe('files of an administrator', () => {
    // The cloud is already open at this point. That is early enough, because the role is worked
    // out from this list whenever it is needed, not once at the start.
    beforeAll(() => void deployment.administratorIds.push(uidOf(cloud)))
    fileCases(() => cloud)
  })
})

test('a second tab sees who is signed in and what was written', async () => {
  // Opening the cloud again under the same database name acts as another tab: it has its own state
  // and learns of changes through the broadcast channel.
  const second = await openLocalCloud()
  const { account } = await cloud.accounts.register('tabs@example.com', 'secret')
  // News between tabs arrives some time after `register` has finished, so the test has to wait for
  // it.
  await vi.waitFor(() => expect(uidOf(second)).toBe(account.uid))
  const told = vi.fn()
  second.documents.watch(`users/${account.uid}`, ({ data }) => told(data), told)
  await cloud.documents.set(`users/${account.uid}`, { name: 'Ann' })
  await vi.waitFor(() => expect(told).toHaveBeenLastCalledWith({ name: 'Ann' }))
  // This cloud opens after the sign-in and hears no news of it. It must find the user in the
  // stored session.
  expect(uidOf(await openLocalCloud())).toBe(account.uid)
})

test('a damaged account shuts nobody else out', async () => {
  await cloud.accounts.register('whole@example.com', 'secret')
  const stores = await openDB('orvane-cloud')
  // These bytes are no sealed account, so opening them fails while the other accounts are read.
  await stores.put('accounts', new Uint8Array(40), 'damaged')
  const reopened = await openLocalCloud()
  expect(reopened.accounts.current()?.email).toBe('whole@example.com')
  await reopened.accounts.signIn('whole@example.com', 'secret')
  // The entry must still be there unchanged: it is skipped, not deleted.
  expect(await stores.get('accounts', 'damaged')).toEqual(new Uint8Array(40))
  stores.close()
})

describe('in place of mail and providers', () => {
  let identity: LocalIdentity | undefined
  let mail: LocalMail
  // `identity` is read at each call, so a test chooses the provider's next answer by assigning it.
  // The mail is kept, so that a test can use its link.
  const prompts = { askIdentity: async () => identity, showMail: (shown: LocalMail) => (mail = shown) }
  beforeAll(() => provideLocalPrompts(async () => prompts))

  test('the link of a message sets a new password, once', async () => {
    const { accounts } = cloud
    await accounts.register('lost@example.com', 'forgotten')
    await accounts.sendPasswordReset('lost@example.com')
    // "short" has five characters, one too few. The next step shows that the refusal did not use
    // up the link.
    await expect(mail.resetPassword('short')).rejects.toMatchObject({ code: 'weak-password' })
    await mail.resetPassword('remembered')
    await expect(mail.resetPassword('remembered')).rejects.toMatchObject({ code: 'invalid-action-code' })
    await expect(accounts.signIn('lost@example.com', 'forgotten')).rejects.toMatchObject({
      code: 'wrong-password',
    })
    await accounts.signIn('lost@example.com', 'remembered')
  })

  test('a provider brings a new user in, and never into an account with a password', async () => {
    const { accounts } = cloud
    identity = { email: 'gwen@example.com', displayName: 'Gwen' }
    const first = await accounts.signInWith('google')
    expect(first).toMatchObject({
      isNewUser: true,
      account: { displayName: 'Gwen', signInMethods: ['google'] },
    })
    await accounts.confirmWith('google')
    expect(await accounts.signInWith('google')).toEqual({ ...first, isNewUser: false })

    // This address was registered with a password above, while Gwen is still signed in. Confirming
    // therefore fails because of the other address, and signing in because the account has no
    // provider.
    identity = { email: 'user@example.com', displayName: 'Thief' }
    await expect(accounts.confirmWith('google')).rejects.toMatchObject({ code: 'user-mismatch' })
    await expect(accounts.signInWith('google')).rejects.toMatchObject({
      code: 'account-exists-with-different-credential',
    })
    // Having no identity means that the user closed the prompt.
    identity = undefined
    await expect(accounts.signInWith('apple')).rejects.toMatchObject({ code: 'popup-closed-by-user' })
  })
})
