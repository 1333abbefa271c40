/*
 * Checks that deleting a folder of twelve designs changes the lists at once and the cloud copies
 * soon after. Each run files the designs in a new folder, uploads them and starts the deletion,
 * then compares what is left on this device and in the cloud. The watching of folders starts once
 * the account exists and before the folder is made.
 */
import 'fake-indexeddb/auto'
import { afterEach, expect, test, vi } from 'vitest'
import { DesignDocument } from '../../model/design-document'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { saveCloudSyncSetting } from '../../platform/cloud/sync-settings'
import { getPersonalDesigns, saveDesign } from '../design-repository'
import { uploadDesigns } from '../design-uploads'
import { deleteFolderWithDesigns } from './delete-folder'
import { createFolder, designFolders, watchDesignFolders } from './folder-store'

let stop = () => {}
afterEach(() => stop())

test.each([
  ['keepDesigns', 12],
  ['deleteAll', 0],
] as const)('a folder of many designs goes at once: %s', async (choice, left) => {
  connectCloud(await openLocalCloud())
  const { account } = await cloud().accounts.register(`${choice}@example.com`, 'needle')
  await cloud().documents.set(`users/${account.uid}`, {})
  stop = watchDesignFolders()
  const { id: collectionId } = (await createFolder('Rings'))!
  const ring = DesignDocument.fromMap({
    name: 'Ring',
    rows: 1,
    columns: 1,
    gridColors: [['ff']],
    collectionId,
  })
  for (let i = 0; i < 12; i++) await saveDesign(ring)
  await saveCloudSyncSetting(true)
  const designs = getPersonalDesigns()
  expect(await uploadDesigns(designs.map(({ id }) => id))).toBe('done')

  // Not awaited yet: the two checks below run before pending storage or cloud work can finish, so
  // they fail if the lists wait for it.
  const deleted = deleteFolderWithDesigns(collectionId, designs, choice)
  expect(designFolders.getState().folders.size).toBe(0)
  expect(getPersonalDesigns().map((design) => design.collectionId)).toEqual(Array(left).fill(null))
  await deleted

  // Skips documents that are gone and reads a missing collectionId as null. So keepDesigns must
  // give twelve nulls, and deleteAll an empty array.
  const inCloud = async () => {
    const copies = await Promise.all(designs.map(({ id }) => cloud().documents.get(`designs/${id}`)))
    return copies.flatMap(({ data }) => (data ? [data.collectionId ?? null] : []))
  }
  await vi.waitFor(async () => expect(await inCloud()).toEqual(Array(left).fill(null)), 5000)
})
