/*
 * Runs saving, filing, deleting, uploading and fetching of designs together, against a local cloud
 * and an IndexedDB in memory. A test changes one side, the device's boxes or the cloud's
 * documents, and then checks what reached the other. Before each test a fresh cloud is connected
 * and a new person registered, whose account is in `ann`. Folder moves and deletions return before
 * the cloud has followed, so their effects there are polled, whereas `uploadSingleDesign` can be
 * awaited.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { gridAsColors } from '../model/compact-pattern'
import { DesignDocument } from '../model/design-document'
import { storedDesign } from '../model/stored-designs'
import { type CloudAccount, FieldChange } from '../platform/cloud/cloud'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { saveCloudSyncSetting } from '../platform/cloud/sync-settings'
import { storeBox } from '../platform/storage/boxes'
import { deletedDesignIds, mergeFromCloud } from './design-copies'
import {
  assignDesignToFolder,
  deleteDesign,
  getDesignsByIds,
  getPersonalDesigns,
  refreshPublicDesigns,
  saveDesign,
} from './design-repository'
import { uploadSingleDesign } from './design-uploads'

let ann: CloudAccount
let people = 0

/**
 * Registering also signs the new person in, so a second call within a test switches users while
 * `ann` stays the first. The counter runs on across tests, which keeps the addresses distinct.
 */
async function register(): Promise<CloudAccount> {
  people += 1
  return (await cloud().accounts.register(`ann${people}@example.com`, 'needle')).account
}
/**
 * `glitter` stands for a field that the code here never reads; it has to survive saving and
 * uploading.
 */
const rose = DesignDocument.fromMap({ name: 'Rose', rows: 2, columns: 5, gridColors: [['ff']], glitter: 3 })
const inCloud = async (path: string) => (await cloud().documents.get(path)).data

beforeEach(async () => {
  connectCloud(await openLocalCloud())
  ann = await register()
  // Without a profile document, `mergeWithCloud` throws 'not-found' and every upload would end as
  // 'waiting'.
  await cloud().documents.set(`users/${ann.uid}`, {})
})

test('a design belongs to whoever saved it, and nobody else sees it', async () => {
  const saved = await saveDesign(rose)
  expect(saved.data).toMatchObject({ ...rose.data, id: expect.any(String), designerId: ann.uid })
  expect([storeBox('designs').get(saved.id!), storedDesign(saved.id!)]).toEqual([saved.data, saved])
  expect(getPersonalDesigns()).toMatchObject([{ id: saved.id, name: 'Rose', rows: 2 }])
  await register()
  expect(getPersonalDesigns()).toEqual([])
  // Somebody else is signed in now, so the move is skipped with a log entry and the stored design
  // stays as it was.
  await assignDesignToFolder(saved.id!, 'theirs')
  expect(storedDesign(saved.id!)).toEqual(saved)
})

test('the newest design comes first, one without a date last', async () => {
  // 'soon' is no date. The list is sorted by subtracting times, and NaN would count as equal, so
  // such a text has to yield a real, early time to end up last.
  for (const createdAt of ['2026-01-02', 'soon', '2026-03-01'])
    await saveDesign(rose.with({ createdAt, name: createdAt }))
  expect(getPersonalDesigns().map(({ name }) => name)).toEqual(['2026-03-01', '2026-01-02', 'soon'])
})

test('with sync on, the cloud follows what happens to a design', async () => {
  const { id } = await saveDesign(rose)
  expect(await uploadSingleDesign(id!)).toBe('not wanted')
  await saveCloudSyncSetting(true)
  expect(await uploadSingleDesign(id!)).toBe('done')
  const copy = await inCloud(`designs/${id}`)
  expect(copy).toMatchObject({ name: 'Rose', glitter: 3 })
  expect(copy).not.toHaveProperty('gridColors')
  expect(await inCloud(`users/${ann.uid}`)).toEqual({ designs: [id] })

  await assignDesignToFolder(id!, 'roses')
  await expect.poll(() => inCloud(`designs/${id}`)).toMatchObject({ collectionId: 'roses' })
  // Null becomes an undefined `collectionId`, and the stored record must then lack the field
  // altogether.
  await assignDesignToFolder(id!, null)
  expect(storedDesign(id!)?.data).not.toHaveProperty('collectionId')

  // The cloud's copy is deleted only if its `savedAt` is not above the time noted in
  // `cloud_designs`. Deleting first raises that note to the last local save, which covers folder
  // moves whose upload was not noted yet.
  await deleteDesign(id!)
  expect([storedDesign(id!), deletedDesignIds()]).toEqual([null, [id]])
  await expect.poll(() => inCloud(`designs/${id}`)).toBeNull()
  await expect.poll(() => inCloud(`users/${ann.uid}`)).toEqual({ designs: [] })
  await saveDesign(rose.with({ id }))
  expect(deletedDesignIds()).toEqual([])
})

test('every design reaches the cloud with its beads, or leaves what is there', async () => {
  await saveCloudSyncSetting(true)
  const older = rose.with({ rows: 1, columns: 2, gridColors: [['ffff0000', '0']] })
  // These packed beads cannot be read. In the first round trip `gridColors` still supplies the
  // colours; with 'glass' there as well nothing is readable, so `mergeWithCloud` lists the design
  // as damaged and writes nothing over the earlier copy.
  const damaged = { patternFormatVersion: 1, palette: [], indicesRle: 'AAAA' }
  for (const design of [older, older.with(damaged)]) {
    const { id } = await saveDesign(design)
    expect(await uploadSingleDesign(id!)).toBe('done')
    const copy = DesignDocument.fromMap((await inCloud(`designs/${id}`))!)
    expect(gridAsColors(copy)).toEqual([Uint32Array.of(0xffff0000, 0)])

    await saveDesign(older.with({ ...damaged, id, gridColors: [['glass']] }))
    await uploadSingleDesign(id!)
    expect(await inCloud(`designs/${id}`)).toEqual(copy.data)
  }
})

test('a deleted design does not come back from a cloud that still has it', async () => {
  const { id } = await saveDesign(rose)
  // Written past the upload code, so `cloud_designs` has no entry for it and `deleteDesign` leaves
  // it in the cloud.
  await cloud().documents.set(`designs/${id}`, { name: 'Rose', designerId: ann.uid })
  await deleteDesign(id!)
  expect(await getDesignsByIds([id!])).toEqual({ designs: [], failure: null })
  await refreshPublicDesigns([id!], () => true)
  expect(storedDesign(id!)).toBeNull()
})

test('what older versions have noted as deleted, without a time, stays away', async () => {
  await storeBox('metadata').put('deleted_designs', ['star'])
  const { id } = await saveDesign(rose)
  await deleteDesign(id!)
  // A deletion is dated less than 1000 ms after the last save, or now if that is later, so 5000 ms
  // ahead counts as saved since. 'star' came from a list without times and counts as deleted at
  // `Number.MAX_SAFE_INTEGER`, which this time does not exceed.
  const data = { ...rose.data, designerId: ann.uid, savedAt: Date.now() + 5000 }
  const found = { data, fromCache: false, hasPendingWrites: false }
  await mergeFromCloud([
    { id: 'star', ...found },
    { id: id!, ...found },
  ])
  expect([storedDesign('star'), storedDesign(id!)?.name]).toEqual([null, 'Rose'])
  expect(deletedDesignIds()).toEqual(['star'])
})

test('what the cloud does not answer in time waits for the next sync', async () => {
  const { id } = await saveDesign(rose)
  await saveCloudSyncSetting(true)
  vi.stubGlobal('navigator', { onLine: false })
  // A transaction that never settles leaves only the deadline in `tryCloud` to end the upload.
  const never = () => new Promise<never>(() => {})
  connectCloud({ ...cloud(), documents: { ...cloud().documents, transaction: never } })
  expect(await uploadSingleDesign(id!)).toBe('waiting')
  vi.unstubAllGlobals()
})

test('designs of others are fetched once; changed ones are fetched anew, but never over newer own work', async () => {
  const own = await saveDesign(rose)
  // These documents carry ann's uid, so `mergeFromCloud` stores them among her personal designs
  // too.
  const theirs = (name: string) => ({ name, designerId: ann.uid, lastUpdated: FieldChange.serverTime })
  await cloud().documents.set('designs/theirs', theirs('Star'))
  await cloud().documents.set(`designs/${own.id}`, {
    name: 'Old',
    designerId: ann.uid,
    lastUpdated: '2020-01-01',
  })
  const names = async () =>
    (await getDesignsByIds(['theirs', own.id!, 'nowhere'])).designs.map(({ name }) => name)
  // Designs on the device come first, then fetched ones, hence Rose before Star. The second call
  // finds both here and keeps the order of the ids.
  expect(await names()).toEqual(['Rose', 'Star'])
  expect(await names()).toEqual(['Star', 'Rose'])

  await cloud().documents.set('designs/theirs', theirs('Moon'))
  // Both are asked for again, but the copy named 'Old' is older than the local save, so
  // `documentsToStore` drops it.
  await refreshPublicDesigns(['theirs', own.id!], () => true)
  expect(await names()).toEqual(['Moon', 'Rose'])
})
