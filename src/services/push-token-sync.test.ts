/*
 * Runs syncTokenForUser against a local cloud in which only the push token is faked. A profile
 * with five dated tokens is synced twice and read back, then the token becomes null to show that
 * the sync stops before it opens a transaction.
 */
import 'fake-indexeddb/auto'
import { expect, test, vi } from 'vitest'
import { CloudTime } from '../platform/cloud/cloud'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { syncTokenForUser } from './push-token-sync'

test('the newest five devices of a person are kept, this one among them', async () => {
  const local = await openLocalCloud()
  const { uid } = (await local.accounts.register('ann@example.com', 'needle')).account
  const token = vi.fn(async () => 'new' as string | null)
  connectCloud({ ...local, messages: { ...local.messages, token } })
  const entry = (day: number) => ({ lastUpdated: CloudTime.fromDate(new Date(2026, 0, day)) })
  // The new token's time is still unset when the tokens are sorted, so it counts as newest: new,
  // 5, 4, 3 and 2 stay, and b with day 1 drops out.
  const fcmTokens = { a: entry(3), b: entry(1), c: entry(5), d: entry(2), e: entry(4) }
  await cloud().documents.set(`users/${uid}`, { displayName: 'Ann', fcmTokens })

  await syncTokenForUser(uid)
  // The second sync overwrites the same key, so no further device is pushed out.
  await syncTokenForUser(uid)
  const { data } = await cloud().documents.get(`users/${uid}`)
  expect(data?.displayName).toBe('Ann')
  expect(Object.keys(data?.fcmTokens ?? {}).sort()).toEqual(['a', 'c', 'd', 'e', 'new'])

  token.mockResolvedValue(null)
  const write = vi.spyOn(cloud().documents, 'transaction')
  await syncTokenForUser(uid)
  expect(write).not.toHaveBeenCalled()
})
