import { readRecordText } from '../basics/record-readers'
import type { DesignDocument } from '../model/design-document'
import { type CloudRecord, FieldChange } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { answerInTime } from '../platform/cloud/deadline'
import { logError } from '../platform/log'
import { deletedDesignIds, publishedId } from './design-copies'
import { designCloudCopy } from './saving/design-cloud-copy'

/** The collection that shows the public copy of a design, and the designer it is attributed to. */
export interface Publication {
  readonly collectionId: string
  readonly designerId: string | null
}

/** How long an administrator waits for the cloud. */
const timeoutSeconds = 10

/** Null when the design is not public. Throws when the cloud cannot be reached. */
export async function publicationOf(id: string): Promise<Publication | null> {
  const copy = cloud().documents.get(`designs/${publishedId(id)}`, 'server')
  const { data } = await answerInTime(copy, timeoutSeconds)
  const collectionId = readRecordText(data?.collectionId)
  return collectionId ? { collectionId, designerId: readRecordText(data?.designerId) } : null
}

/** Publishes the design's current state in this collection, and removes it from any other. */
export async function publish(design: DesignDocument, { collectionId, designerId }: Publication) {
  const id = publishedId(design.id!)
  const { data } = design.with({ id, designerId, collectionId, isPublic: true, numLikes: 0 })
  await answerInTime(replaceCopy(id, designCloudCopy(data)), timeoutSeconds)
}

/** Deletes the public copy of the design. */
export const unpublish = (id: string) => answerInTime(replaceCopy(publishedId(id), null), timeoutSeconds)

/** Uses one transaction, so that no collection lists a missing design. */
function replaceCopy(id: string, copy: CloudRecord | null): Promise<void> {
  return cloud().documents.transaction(async (transaction) => {
    const path = `designs/${id}`
    const former = readRecordText((await transaction.get(path)).data?.collectionId)
    const next = readRecordText(copy?.collectionId)
    const isListed = former !== null && (await transaction.get(`collections/${former}`)).data !== null
    const list = (collectionId: string, designIds: FieldChange) =>
      transaction.update(`collections/${collectionId}`, { designIds, lastUpdated: FieldChange.serverTime })

    if (copy) transaction.set(path, copy)
    else if (former !== null) transaction.delete(path)
    if (isListed && former !== next) list(former, FieldChange.arrayRemove(id))
    if (next !== null) list(next, FieldChange.arrayUnion(id))
  })
}

/**
 * Deletes the public copies of designs that were deleted while offline. `listed` are the designs of public collections.
 */
export async function unpublishDeleted(listed: ReadonlySet<string>): Promise<void> {
  for (const id of deletedDesignIds()) if (listed.has(publishedId(id))) await tryUnpublish(id)
}

/** Called after a deletion. Never throws: if the cloud cannot be reached, the next sync tries again. */
export async function tryUnpublish(id: string): Promise<void> {
  try {
    await unpublish(id)
  } catch (error) {
    logError(`The public copy of ${id} is still there: `, error)
  }
}
