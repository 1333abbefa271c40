/*
 * Checks who may open a design of Ann's: first Ann herself, then Ben on the same device, with a
 * local collection and the local cloud as the two sources of permission.
 */
import 'fake-indexeddb/auto'
import { expect, test, vi } from 'vitest'
import { DesignDocument } from '../model/design-document'
import { ConnectionLost } from '../platform/cloud/cloud-error'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openLocalCloud } from '../platform/cloud/local/local-cloud'
import { storeBox } from '../platform/storage/boxes'
import { mayOpenDesign } from './may-open-design'

test('on a shared device, designs of somebody else open only when they are public', async () => {
  connectCloud(await openLocalCloud())
  const { accounts, documents } = cloud()
  const ann = (await accounts.register('ann@example.com', 'needle')).account.uid
  const design = (id: string, collectionId?: string) =>
    DesignDocument.fromMap({ id, designerId: ann, collectionId })
  await documents.set('designs/uploaded', design('uploaded').data)
  // Ann is still signed in, so her own design opens although it was never uploaded.
  expect(await mayOpenDesign(design('private'))).toBe(true)

  await accounts.register('ben@example.com', 'needle')
  await storeBox('collections').put('spring', { isPublic: true, designIds: ['shown'] })
  // "hidden" names the public collection but is missing from its designIds, so naming one is not
  // enough.
  const may = [design('private'), design('uploaded'), design('shown', 'spring'), design('hidden', 'spring')]
  expect(await Promise.all(may.map(mayOpenDesign))).toEqual([false, false, true, false])

  // A lost connection must reject and not count as a refusal.
  vi.spyOn(documents, 'get').mockRejectedValue(new ConnectionLost())
  await expect(mayOpenDesign(design('uploaded'))).rejects.toThrow('no connection')
})
