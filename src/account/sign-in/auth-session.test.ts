/*
 * Runs the session against the local cloud and a simulated IndexedDB, to check that listeners hear
 * of a new user only once the profile can be read from the device. The account and its document
 * are created first and signed out again, so the session starts with nobody.
 */
import 'fake-indexeddb/auto'
import { expect, test, vi } from 'vitest'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { storeBox } from '../../platform/storage/boxes'
import { authSession, startAuthSession } from './auth-session'

test('the router hears of a user when the profile is there, online or not', async () => {
  connectCloud(await openLocalCloud())
  const { accounts, documents } = cloud()
  const { account } = await accounts.register('ann@example.com', 'needle')
  await documents.set(`users/${account.uid}`, { displayName: 'Ann' })
  await accounts.signOut()

  const heard = vi.fn()
  const stop = startAuthSession()
  // The first report, about nobody, counts as a change too. Waiting for it here keeps it out of
  // the calls counted below.
  await vi.waitFor(() => expect(authSession.getState().changes).toBe(1))
  authSession.subscribe(() => heard(storeBox('userProfile').get('currentUser')))

  await accounts.signIn('ann@example.com', 'needle')
  await vi.waitFor(() => expect(heard).toHaveBeenCalledOnce())
  expect(heard).toHaveBeenCalledWith({ id: account.uid, displayName: 'Ann' })

  await accounts.signOut()
  await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(2))
  // Without a connection the profile is not refreshed, but the change must still be announced.
  vi.stubGlobal('navigator', { onLine: false })
  await accounts.signIn('ann@example.com', 'needle')
  await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(3))
  stop()
})
