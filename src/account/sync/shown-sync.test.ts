/*
 * Checks which sync condition the user is shown as the setting, the connection, the unsent changes
 * and the signed-in person change. Each test connects the same named local cloud and registers a
 * new person, so it starts without a sync of that person. Conditions are read through
 * `readShownSync`, while the real sync service changes the state behind it. The last test covers
 * how the age of a sync is put into words.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { assignDesignToFolder, saveDesign } from '../../library/design-repository'
import { DesignDocument } from '../../model/design-document'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { signedInUser } from '../../platform/cloud/session'
import { saveCloudSyncSetting } from '../../platform/cloud/sync-settings'
import { followOwner } from '../../platform/storage/own-entries'
import { enableCloudSync, syncAll } from './cloud-sync-service'
import { relativeSyncTime } from './relative-sync-time'
import { readShownSync } from './shown-sync'
import { personalSyncState, showPersonalSync } from './sync-state'

/**
 * Hoisted because the mock factory below uses it. With `hasServer` false, the condition 'offline'
 * could not occur.
 */
const server = vi.hoisted(() => ({ hasServer: true }))
vi.mock('../../platform/deployment', async (original) => ({ ...(await original<object>()), ...server }))

let people = 0
/**
 * Registers the next person with an address not used before. The state is then shown again,
 * because its `lastSync` belongs to whoever is signed in.
 */
async function register() {
  people += 1
  const { account } = await cloud().accounts.register(`ann${people}@example.com`, 'needle')
  await cloud().documents.set(`users/${account.uid}`, { displayName: 'Ann' })
  showPersonalSync('notStarted')
}
const condition = () => readShownSync().condition
const rose = DesignDocument.fromMap({ rows: 1, columns: 1, gridColors: [['ffff0000']], name: 'Rose' })

beforeEach(async () => {
  connectCloud(await openLocalCloud('shown-sync'))
  // `followOwner` returns the function that stops it, which runs when the test ends.
  onTestFinished(followOwner())
  await register()
})

test('the status says the truth at every moment', async () => {
  expect(condition()).toBe('off')
  await saveCloudSyncSetting(true)
  expect(condition()).toBe('never')
  const seen: string[] = []
  const stop = personalSyncState.subscribe(() => seen.push(condition()))
  // The array is filled from left to right, so `seen` is spread only after the sync has ended.
  expect([await enableCloudSync(), ...seen]).toEqual([true, 'syncing', 'done'])
  stop()
  await saveDesign(rose)
  expect(condition()).toBe('waiting')

  const lost = vi.spyOn(cloud().documents, 'get').mockRejectedValue(new Error('lost'))
  expect([await syncAll(), condition()]).toEqual([false, 'failed'])
  // The failed status is still set, but a missing connection is shown first.
  vi.stubGlobal('navigator', { onLine: false })
  expect(condition()).toBe('offline')
  vi.unstubAllGlobals()
  lost.mockRestore()
  expect([await syncAll(), condition()]).toEqual([true, 'done'])
})

test('who asks for a second sync joins the first', async () => {
  await saveCloudSyncSetting(true)
  const asked = vi.spyOn(cloud().documents, 'query')
  expect(await Promise.all([syncAll(), syncAll(), syncAll()])).toEqual([true, true, true])
  // Three calls at once lead to one query, and all three get its result.
  expect(asked).toHaveBeenCalledOnce()
})

test('another person on the same device neither sees nor changes what the first one has', async () => {
  await saveCloudSyncSetting(true)
  const { id } = await saveDesign(rose)
  await syncAll()
  const ann = signedInUser()!
  await register()
  expect(readShownSync()).toEqual({ condition: 'never', when: null })
  // The second person tries to file the first one's design. The checks below expect no trace of it
  // in the cloud.
  await assignDesignToFolder(id!, 'mine')
  expect(await syncAll()).toBe(true)
  await cloud().accounts.signIn(ann.email!, 'needle')
  expect(await syncAll()).toBe(true)
  const { data } = await cloud().documents.get(`designs/${id}`)
  expect(data).toMatchObject({ designerId: ann.uid, name: 'Rose' })
  expect(data).not.toHaveProperty('collectionId')
})

// Values on both sides of the limits: 59 and 60 seconds, then 3599 as the last one told in
// minutes, and 86,399 and 86,400 between hours and days.
test.each([
  [59, 'cloud_sync.just_now'],
  [60, 'cloud_sync.minutes_ago'],
  [59 * 60 + 59, 'cloud_sync.minutes_ago'],
  [24 * 3600 - 1, 'cloud_sync.hours_ago'],
  [24 * 3600, 'cloud_sync.days_ago'],
])('%i seconds are told as %s', (seconds, expected) => {
  expect(relativeSyncTime(new Date(Date.now() - seconds * 1000))).toBe(expected)
})
