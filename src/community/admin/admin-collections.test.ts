/*
 * Saves collections and publishes designs against a local cloud on a fake IndexedDB, then checks
 * what the collection loaders return. `enter` has to run first in a test, since it opens the
 * device's boxes and registers the user whose uid the other steps need. Rights come from adding
 * that uid to the administrators of the deployment.
 */
import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { publishedId } from '../../library/design-copies'
import { deleteDesign, getPersonalDesigns } from '../../library/design-repository'
import { publicationOf } from '../../library/published-copies'
import { newDesignDocument } from '../../model/design-document'
import { storedDesign } from '../../model/stored-designs'
import { ConnectionLost } from '../../platform/cloud/cloud-error'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { deployment } from '../../platform/deployment'
import { openMemoryBoxes } from '../../platform/storage/boxes'
import { collectionDesignsLoader, collectionDetailLoader } from '../collections/collection-queries'
import { syncCollections } from '../collections/collections-repository'
import { fieldsOfCollection, saveCollection } from './admin-collections'
import { uploadAdminImage } from './admin-upload'
import { type AdminChoice, publishDesign } from './publish-design'

/**
 * Part of the database name. It counts up before each test, so that a test does not find the
 * collections of an earlier one.
 */
let databases = 0

beforeEach(async () => {
  databases += 1
  connectCloud(await openLocalCloud(`admin-${databases}`))
})

/**
 * Leaves the counter alone, so a second call within a test reaches the same cloud as another user.
 * The boxes are opened anew for that user.
 */
async function enter(email: string) {
  const cloud = await openLocalCloud(`admin-${databases}`)
  connectCloud(cloud)
  await openMemoryBoxes()
  return (await cloud.accounts.register(email, 'needle')).account.uid
}

/**
 * The id is fixed, so that repeated publishing concerns one and the same design.
 */
const roseOf = (designerId: string) =>
  newDesignDocument({
    id: 'rose',
    name: 'Rose',
    grid: filledGrid(3, 3, 0xffff0000),
    stitchStyle: 'loom',
    createdAt: new Date(),
    designerId,
  })

test('another user sees a new collection with its picture and design', async () => {
  const uid = await enter('admin@example.com')
  expect(await uploadAdminImage(null, new Uint8Array([1]), () => {})).toBeNull()
  // From here on the user may write collections. Without this entry the cloud would refuse, as it
  // refuses the guest at the end.
  deployment.administratorIds.push(uid)
  const coverImageUrl = await uploadAdminImage('collection_1', new Uint8Array([1]), () => {})
  // Deliberately untidy: the tags split into ' flowers', '', ' spring ' and '', of which two
  // remain after trimming. The name loses its outer blanks.
  const fields = { ...fieldsOfCollection(null, uid), name: ' Spring ', tags: ' flowers,, spring ,' }
  const made = await saveCollection({ ...fields, coverImageUrl: coverImageUrl! }, null)
  const showMessage = vi.fn()
  // The document names the administrator as designer and the choice names 'mira'; the guest must
  // see the latter.
  await publishDesign(roseOf(uid), { designerId: 'mira', collectionId: made.id }, true, { showMessage })
  expect(showMessage).not.toHaveBeenCalled()

  await enter('guest@example.com')
  const seen = await collectionDetailLoader(made.id)
  expect(seen).toMatchObject({
    name: 'Spring',
    tags: ['flowers', 'spring'],
    description: null,
    coverImageUrl,
  })
  // A new collection goes to the cloud without its empty fields, whereas the copy on the
  // administrator's device holds `description: null`. The missing property shows that the record
  // came from the cloud.
  expect(seen!.record).not.toHaveProperty('description')
  const { designs } = await collectionDesignsLoader(made.id)
  expect(designs[0]).toMatchObject({ name: 'Rose', designerId: 'mira' })
  await expect(saveCollection(fields, seen)).rejects.toMatchObject({ code: 'permission-denied' })
})

test('an edit clears emptied fields and keeps the designs', async () => {
  const uid = await enter('admin@example.com')
  deployment.administratorIds.push(uid)
  const fields = { ...fieldsOfCollection(null, uid), name: 'Spring', description: 'Flowers' }
  const made = await saveCollection(fields, null)
  const record = { ...made.record, designIds: ['rose'], viewCount: 12 }
  // A single space is trimmed to nothing and written as null, which clears the earlier 'Flowers'.
  await saveCollection(
    { ...fieldsOfCollection(made, uid), description: ' ' },
    Object.assign(made, { record }),
  )
  expect(await collectionDetailLoader(made.id)).toMatchObject({ description: null, designerId: uid })
})

test('a design is public in its latest collection and version until it is withdrawn or deleted', async () => {
  const uid = await enter('admin@example.com')
  deployment.administratorIds.push(uid)
  // `Promise.all` keeps the order of the names, so the first result is the spring collection
  // whichever is finished first.
  const [spring, summer] = await Promise.all(
    ['Spring', 'Summer'].map((name) => saveCollection({ ...fieldsOfCollection(null, uid), name }, null)),
  )
  const rose = roseOf(uid)
  // `choice` is spread last and may override the publication just looked up, even with an explicit
  // `undefined`. That is how a cloud that has not answered is imitated below.
  const save = async (choice: AdminChoice, name = 'Rose', isCopy = false) => {
    const published = await publicationOf('rose')
    await publishDesign(rose.with({ name }), { published, ...choice }, isCopy, { showMessage: vi.fn() })
  }
  /** The names of the public designs in the spring and the summer collection. */
  const seen = async () => {
    // A collection without visible designs gives an empty string, so `['Red rose', '']` means: in
    // spring, not in summer.
    const found = [spring, summer].map(({ id }) => collectionDesignsLoader(id))
    return (await Promise.all(found)).map(({ designs }) => designs.map(({ name }) => name).join())
  }
  await save({ collectionId: spring.id })
  // Without a `collectionId` the design stays in the collection it was published in, and only its
  // version changes.
  await save({}, 'Red rose')
  expect(await seen()).toEqual(['Red rose', ''])
  await save({ published: undefined }, 'Unfinished') // The cloud has not answered yet.
  await save({}, 'Copy', true)
  expect(await seen()).toEqual(['Red rose', ''])
  expect(getPersonalDesigns()).toEqual([])
  await save({ collectionId: summer.id })
  expect(await seen()).toEqual(['', 'Rose'])
  // Null withdraws the design, unlike the missing `collectionId` above. The published copy on the
  // device has to go too.
  await save({ collectionId: null })
  expect([await seen(), storedDesign(publishedId('rose'))]).toEqual([['', ''], null])

  await save({ collectionId: spring.id })
  // Makes the cloud unreachable for the deletion alone. The design is still public afterwards,
  // until the connection is back and `syncCollections` makes up for it.
  const offline = vi.spyOn(cloud().documents, 'transaction').mockRejectedValue(new ConnectionLost())
  await deleteDesign('rose')
  expect(await seen()).toEqual(['Rose', ''])
  offline.mockRestore()
  await syncCollections()
  expect([await seen(), await publicationOf('rose')]).toEqual([['', ''], null])
})
