/*
 * Runs the folder store against the local cloud and an in-memory IndexedDB, with real sign-ups
 * instead of a mocked session. The cloud is connected once for all tests, while each test begins
 * signed out with freshly started watchers. Results are checked from two sides: the shown state of
 * the store, and the document that lies in the cloud for a user. A change of device is played by
 * swapping the storage boxes while the cloud stays.
 */
import { syncFolders } from './folder-store'
import 'fake-indexeddb/auto'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { saveCloudSyncSetting } from '../../platform/cloud/sync-settings'
import { openMemoryBoxes, storeBox } from '../../platform/storage/boxes'
import { followOwner } from '../../platform/storage/own-entries'
import { sortedFolders } from './design-folders'
import { createFolder, deleteFolder, designFolders, renameFolder, watchDesignFolders } from './folder-store'

beforeAll(async () => connectCloud(await openLocalCloud()))

/**
 * Ends the two watchers that are running now. It is replaced on each start, so stop must come
 * before the next start or the earlier watchers could no longer be ended.
 */
let stops: readonly (() => void)[] = []
const start = () => {
  stops = [followOwner(), watchDesignFolders()]
}
const stop = () => {
  for (const end of stops) end()
}
beforeEach(async () => {
  vi.spyOn(console, 'info').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  await cloud().accounts.signOut()
  start()
})
afterEach(() => {
  stop()
  vi.restoreAllMocks()
})

/**
 * The random address gives each call an account of its own, as accounts outlive a single test. The
 * returned signIn lets a test come back to the same user later.
 */
const signUp = async () => {
  const email = `ann${Math.random()}@example.com`
  const { account } = await cloud().accounts.register(email, 'needle')
  return { uid: account.uid, signIn: () => cloud().accounts.signIn(email, 'needle') }
}
const shownNames = () => sortedFolders(designFolders.getState()).map(({ name }) => name)
/**
 * Reads the document directly, past the store, so it proves what was really uploaded. A user
 * without a document yields an empty list.
 */
const cloudNames = async (uid: string) => {
  const { data } = await cloud().documents.get(`users/${uid}/settings/designFolders`)
  return Object.values(data?.folders ?? {}).map(({ name }) => name)
}

/** Continues as the same user on a new device. */
async function changeDevice() {
  stop()
  await openMemoryBoxes()
  start()
}

test('a device that knows of no other one adds its folders to the cloud and loses none there', async () => {
  const { uid } = await signUp()
  await saveCloudSyncSetting(true)
  const rings = await createFolder('Rings')
  await vi.waitFor(async () => expect(await cloudNames(uid)).toEqual(['Rings']))

  await changeDevice()
  await saveCloudSyncSetting(true)
  await createFolder('Gifts')
  await vi.waitFor(() => expect(shownNames()).toEqual(['Gifts', 'Rings']))
  expect(await cloudNames(uid)).toHaveLength(2)

  await deleteFolder(rings!.id)
  await vi.waitFor(async () => expect(await cloudNames(uid)).toEqual(['Gifts']))
})

test('each user of a device sees their own folders, and finds them again', async () => {
  const ann = await signUp()
  await createFolder('Rings')
  await cloud().accounts.signOut()
  expect(shownNames()).toEqual([])
  await signUp()
  await createFolder('Gifts')
  expect(shownNames()).toEqual(['Gifts'])
  await ann.signIn()
  expect(shownNames()).toEqual(['Rings'])
})

test('without a connection folders are there at once, and the next sync sends them', async () => {
  const { uid } = await signUp()
  await saveCloudSyncSetting(true)
  // A transaction that never settles stands for a lost connection. If createFolder waited for the
  // upload, the test would hang here.
  const offline = vi.spyOn(cloud().documents, 'transaction').mockReturnValue(new Promise(() => {}))
  await createFolder('Rings')
  expect(shownNames()).toEqual(['Rings'])
  offline.mockRestore()
  expect(await syncFolders(uid)).toBe(true)
  expect(await cloudNames(uid)).toEqual(['Rings'])
})

test('what the cloud answers for one user never reaches the next', async () => {
  const { uid } = await signUp()
  await createFolder('Rings')
  // Deliberately not awaited yet: the user changes while the sync may still be under way, and only
  // then is its end awaited.
  const sync = syncFolders(uid)
  await signUp()
  await sync
  expect(shownNames()).toEqual([])
})

test('folders from the time of a single user belong to the first who comes', async () => {
  const folders = { f1: { id: 'f1', name: 'Rings' } }
  // This key carries no user id, and nobody is signed in yet.
  await storeBox('settings').put('design_folders', JSON.stringify({ folders }))
  await signUp()
  expect(shownNames()).toEqual(['Rings'])
  await signUp()
  expect(shownNames()).toEqual([])
})

test('a folder takes another name, but not a blank one', async () => {
  await signUp()
  const { id } = (await createFolder('Rings'))!
  expect([
    await createFolder('  '),
    await renameFolder(id, ' '),
    await renameFolder('gone', 'Gifts'),
  ]).toEqual([null, null, null])
  await renameFolder(id, ' Gifts ')
  expect(shownNames()).toEqual(['Gifts'])
})
