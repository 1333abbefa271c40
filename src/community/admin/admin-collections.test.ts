import 'fake-indexeddb/auto'
import { beforeEach, expect, test, vi } from 'vitest'
import { filledGrid } from '../../basics/grid'
import { newDesignDocument } from '../../model/design-document'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { deployment } from '../../platform/deployment'
import { openMemoryBoxes } from '../../platform/storage/boxes'
import { collectionDesignsLoader, collectionDetailLoader } from '../collections/collection-queries'
import { fieldsOfCollection, saveCollection } from './admin-collections'
import { uploadAdminImage } from './admin-upload'
import { publishDesign } from './publish-design'

let databases = 0

beforeEach(async () => {
  databases += 1
  connectCloud(await openLocalCloud(`admin-${databases}`))
})

async function enter(email: string) {
  const cloud = await openLocalCloud(`admin-${databases}`)
  connectCloud(cloud)
  await openMemoryBoxes()
  return (await cloud.accounts.register(email, 'needle')).account.uid
}

test('a collection is made, filled, given a picture and seen by somebody else', async () => {
  const uid = await enter('admin@example.com')
  expect(await uploadAdminImage(null, new Uint8Array([1]), () => {})).toBeNull()
  deployment.administratorIds.push(uid)
  const coverImageUrl = await uploadAdminImage('collection_1', new Uint8Array([1]), () => {})
  const fields = { ...fieldsOfCollection(null, uid), name: ' Spring ', tags: ' flowers,, spring ,' }
  const made = await saveCollection({ ...fields, coverImageUrl: coverImageUrl! }, null)
  const rose = newDesignDocument({
    id: 'rose',
    name: 'Rose',
    grid: filledGrid(3, 3, 0xffff0000),
    stitchStyle: 'loom',
    createdAt: new Date(),
    designerId: uid,
  })
  const showMessage = vi.fn()
  await publishDesign(
    rose,
    { designerId: 'mira', collectionId: made.id, thumbnailUrl: null },
    { showMessage },
  )
  expect(showMessage).not.toHaveBeenCalled()

  await enter('guest@example.com')
  const seen = await collectionDetailLoader(made.id)
  expect(seen).toMatchObject({
    name: 'Spring',
    tags: ['flowers', 'spring'],
    description: null,
    coverImageUrl,
  })
  expect(seen!.record).not.toHaveProperty('description')
  const { designs } = await collectionDesignsLoader(made.id)
  expect(designs[0]).toMatchObject({ name: 'Rose', designerId: 'mira' })
  await expect(saveCollection(fields, seen)).rejects.toMatchObject({ code: 'permission-denied' })
})

test('an edit clears what was emptied and keeps the designs', async () => {
  const uid = await enter('admin@example.com')
  deployment.administratorIds.push(uid)
  const fields = { ...fieldsOfCollection(null, uid), name: 'Spring', description: 'Flowers' }
  const made = await saveCollection(fields, null)
  const record = { ...made.record, designIds: ['rose'], viewCount: 12 }
  await saveCollection(
    { ...fieldsOfCollection(made, uid), description: ' ' },
    Object.assign(made, { record }),
  )
  expect(await collectionDetailLoader(made.id)).toMatchObject({ description: null, designerId: uid })
})
