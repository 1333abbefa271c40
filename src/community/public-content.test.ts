/*
 * Checks how the public designers, collections and designs of a cloud reach this device, stay
 * current and disappear again. The tests write documents to a local cloud in a simulated
 * IndexedDB, fetch them by a sync or by id, and compare the boxes, the cached pictures or the
 * state that screens read. The setup before each test connects a new cloud and registers an
 * administrator. The last test needs no documents: it fills a box with designer updates and prunes
 * it.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { type CloudRecord, FieldChange } from '../platform/cloud/cloud'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { localDatabase } from '../platform/cloud/local/local-database'
import { localDocuments } from '../platform/cloud/local/local-documents'
import { deployment } from '../platform/deployment'
import { openMemoryBoxes, pictureBox, storeBox } from '../platform/storage/boxes'
import { collectionDesignsLoader } from './collections/collection-queries'
import { getCollectionsByDesigner, syncCollections } from './collections/collections-repository'
import { allDesigners, designerById } from './designers/designer-queries'
import {
  designerUpdatesProvider,
  markDesignerViewed,
  processSyncResults,
  pruneDesignerUpdates,
} from './designers/designer-updates'
import { refreshDesigners, syncDesigners } from './designers/designers-repository'

// The two bytes come back as `latestThumbnail` in the test of the collection, so both places must
// agree.
vi.mock('../services/thumbnail-service', () => ({
  getDesignImage: async () => Uint8Array.of(1, 2),
  deleteThumbnails: async () => {},
}))

/**
 * A new number gives each test its own database. The test of withdrawn designs uses the current
 * number to open the same database a second time.
 */
let clouds = 0
beforeEach(async () => {
  connectCloud(await openLocalCloud(`public-${++clouds}`))
  const { account } = await cloud().accounts.register('admin@example.com', 'needle')
  deployment.administratorIds.push(account.uid)
})

/**
 * A sync filters by `lastUpdated`. A document without it would not match the query for changes.
 */
const publish = (path: string, record: CloudRecord) =>
  cloud().documents.set(path, { ...record, lastUpdated: FieldChange.serverTime })
const names = () => allDesigners.getState().map(({ name }) => name)

test('a sync loads only changes and removes withdrawn documents', async () => {
  // The time is inside a map, to see that nested times are converted to strings before they are
  // stored.
  await publish('designers/mira', { name: 'Mira', isPersonal: false, shop: { since: new Date() } })
  await publish('designers/odile', { name: 'Odile', isPersonal: false })
  await publish('designers/hidden', { name: 'Hidden', isPersonal: true })
  expect(await syncDesigners()).toEqual({ updatedIds: ['mira', 'odile'] })
  expect(names()).toEqual(['Mira', 'Odile'])
  expect(storeBox('designers').get('mira')).toMatchObject({ shop: { since: expect.any(String) } })

  // Only the keys matter here: the prefix and the designer's id. Odile's picture must go because
  // she changes, Mira's because she is withdrawn.
  await pictureBox('images_cache').put('designer_odile', new Uint8Array())
  await pictureBox('images_cache').put('designer_mira', new Uint8Array())
  await publish('designers/odile', { name: 'Odile R.', isPersonal: false })
  // A deletion does not appear among the changes. It shows in the counts: one public document
  // against two copies makes the sync fetch the list of ids and remove the copy that is not in it.
  await cloud().documents.delete('designers/mira')
  expect(await syncDesigners()).toEqual({ updatedIds: ['odile'] })
  expect([names(), await pictureBox('images_cache').keys()]).toEqual([['Odile R.'], []])
  expect(await syncDesigners()).toEqual({ updatedIds: [] })
})

test('a change reaches a device whose clock is days ahead', async () => {
  await publish('designers/odile', { name: 'Odile', isPersonal: false })
  // Only `Date` is faked, so real timers keep running. If the sync remembered the device's time,
  // nine days ahead, Mira would be published before that time and the next query would miss her.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 9 * 24 * 60 * 60 * 1000 })
  await syncDesigners()
  vi.useRealTimers()
  await publish('designers/mira', { name: 'Mira', isPersonal: false })
  expect(await syncDesigners()).toEqual({ updatedIds: ['mira'] })
})

test('without the server nothing is deleted, and the sync fails', async () => {
  await publish('designers/mira', { name: 'Mira', isPersonal: false })
  await syncDesigners()
  // The count is the first question in the search for withdrawn copies, so its failure ends that
  // search before an id is chosen for removal.
  const offline = vi.spyOn(cloud().documents, 'count').mockRejectedValue(new Error('offline'))
  await expect(syncDesigners()).rejects.toThrow('offline')
  offline.mockRestore()
  expect(names()).toEqual(['Mira'])
})

test('many designers are fetched in groups of ten; a missing one is looked up once', async () => {
  const asked = vi.spyOn(cloud().documents, 'getAll')
  await refreshDesigners(Array.from({ length: 23 }, (_, index) => `d${index}`))
  expect(asked.mock.calls.map(([, ids]) => ids.length)).toEqual([10, 10, 3])
  await publish('designers/mira', { name: 'Mira', isPersonal: false })
  expect(await designerById('mira').queryFn()).toMatchObject({ name: 'Mira' })
  // Three calls for the groups and one for the first query make four. The second query must manage
  // with the stored copy.
  await designerById('mira').queryFn()
  expect(asked).toHaveBeenCalledTimes(4)
})

test('a collection loads its designs in order and marks its designer as updated', async () => {
  const design = { rows: 1, columns: 1, designerId: 'mira', collectionId: 'spring' }
  await publish('designs/a', { ...design, name: 'Anemone' })
  await publish('designs/b', { ...design, name: 'Bluebell' })
  // `gone` has no document. It still counts among the affected designs, but is left out when the
  // designs are loaded. The order b, a is that of this list.
  await publish('collections/spring', { designerId: 'mira', isPublic: true, designIds: ['b', 'gone', 'a'] })
  const collections = await syncCollections()
  expect(collections).toEqual({ updatedIds: ['spring'], affectedDesignIds: ['b', 'gone', 'a'] })
  expect((await collectionDesignsLoader('spring')).designs.map(({ name }) => name)).toEqual([
    'Bluebell',
    'Anemone',
  ])
  expect(getCollectionsByDesigner('mira')).toHaveLength(1)

  // `unknown` must not get an entry. Mira's 3 matches the number of affected ids, `gone` included.
  await processSyncResults({ updatedIds: ['mira', 'unknown'] }, collections)
  const news = { designerId: 'mira', newDesignCount: 3, hasNewContent: true }
  expect(designerUpdatesProvider.getState()).toMatchObject([news])
  await processSyncResults({ updatedIds: ['mira'] }, { updatedIds: [], affectedDesignIds: [] })
  const picture = { latestDesignId: 'b', latestThumbnail: Uint8Array.of(1, 2) }
  // The picture may arrive after `processSyncResults` has returned, so the test waits for it. It
  // belongs to the first design in the collection's list.
  await vi.waitFor(() => expect(designerUpdatesProvider.getState()).toMatchObject([picture]))
  await markDesignerViewed('mira')
  // This must not add an entry: the state below has a single element. The count is now 2, as many
  // as the designs that exist.
  await markDesignerViewed('unknown')
  expect(designerUpdatesProvider.getState()).toMatchObject([
    { ...picture, newDesignCount: 2, hasNewContent: false },
  ])
})

test('designs that are no longer public are removed, except the user’s own, and only if the server answers', async () => {
  const visitor = () => ({ uid: null, role: 'server' }) as const
  // A second access to the same database, in the role of the server. It is a different object from
  // `cloud().documents`, so the simulated failure below does not affect it.
  const server = localDocuments(localDatabase(`public-${clouds}`), visitor)
  const list = (id: string, designIds: readonly string[], isPublic = true) =>
    server.set(`collections/${id}`, { isPublic, designIds, lastUpdated: FieldChange.serverTime })
  const left = async () => {
    await syncCollections()
    return storeBox('designs').keys()
  }
  const designs = ['both', 'closed', 'deleted', 'own']
  for (const id of designs) await server.set(`designs/${id}`, { designerId: 'mira', collectionId: 'spring' })
  await list('spring', designs)
  // `both` is in two collections and must outlive the closing of the first.
  await list('summer', ['both'])
  await cloud().accounts.register('guest@example.com', 'needle')
  expect(await left()).toEqual(designs)

  // The record is empty, so the key alone has to mark the design as the user's own.
  await storeBox('personal_designs').put('own', {})
  await list('spring', designs, false)
  await server.delete('designs/deleted')
  const offline = vi.spyOn(cloud().documents, 'getAll').mockRejectedValue(new Error('offline'))
  await expect(left()).rejects.toThrow('offline')
  expect(storeBox('designs').keys()).toEqual(designs)
  offline.mockRestore()
  // `closed` is only in the collection that is no longer public, and `deleted` has no document.
  // `both` remains through `summer`, `own` through the personal box.
  expect(await left()).toEqual(['both', 'own'])
  await list('summer', [])
  expect(await left()).toEqual(['own'])
})

test('designer updates are deleted after a week', async () => {
  await openMemoryBoxes()
  const day = { designerId: 'mira', newDesignCount: 1 }
  // Months count from 0, so this is 8 March 2026 at 10:00. Mira's entry is a week old to the
  // second and stays, Odile's is one second older and goes. The entry with an unreadable time goes
  // too.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 8, 10) })
  await storeBox('designer_updates').change({
    put: {
      mira: { ...day, lastUpdated: '2026-03-01T10:00:00.000' },
      odile: { ...day, designerId: 'odile', lastUpdated: '2026-03-01T09:59:59.000' },
      damaged: { designerId: 'damaged', lastUpdated: 'soon' },
    },
  })
  await pruneDesignerUpdates()
  vi.useRealTimers()
  expect(designerUpdatesProvider.getState()).toMatchObject([{ designerId: 'mira', hasNewContent: false }])
})
