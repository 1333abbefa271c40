import { readRecordText } from '../basics/record-readers'
import type { DesignDocument } from '../model/design-document'
import { type CloudRecord, FieldChange } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { answerInTime } from '../platform/cloud/deadline'
import { logError } from '../platform/log'
import { deletedDesignIds, publishedId } from './design-copies'
import { designCloudCopy } from './saving/design-cloud-copy'

/** Where everybody sees a copy of a design, and under whose name. */
export interface Publication {
  readonly collectionId: string
  readonly designerId: string | null
}

/** Longer than this no administrator waits, in seconds. */
const timeoutSeconds = 10

/** Null when the design is not public. Fails when the cloud cannot be asked. */
export async function publicationOf(id: string): Promise<Publication | null> {
  const copy = cloud().documents.get(`designs/${publishedId(id)}`, 'server')
  const { data } = await answerInTime(copy, timeoutSeconds)
  const collectionId = readRecordText(data?.collectionId)
  return collectionId ? { collectionId, designerId: readRecordText(data?.designerId) } : null
}

/** Shows the design in this collection, as it is now, and in no other one. */
export async function publish(design: DesignDocument, { collectionId, designerId }: Publication) {
  const id = publishedId(design.id!)
  const { data } = design.with({ id, designerId, collectionId, isPublic: true, numLikes: 0 })
  await answerInTime(replaceCopy(id, designCloudCopy(data)), timeoutSeconds)
}

/** Nobody sees the design any more. */
export const takeBack = (id: string) => answerInTime(replaceCopy(publishedId(id), null), timeoutSeconds)

/** All of it or nothing: no collection lists a design that is not there. */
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

/** What was deleted without a connection may still be public. `listed` are the designs of public collections. */
export async function takeBackDeleted(listed: ReadonlySet<string>): Promise<void> {
  for (const id of deletedDesignIds()) if (listed.has(publishedId(id))) await takeBackInTime(id)
}

/** After a deletion. Never fails: what the cloud did not hear of, the next sync makes up for. */
export async function takeBackInTime(id: string): Promise<void> {
  try {
    await takeBack(id)
  } catch (error) {
    logError(`The public copy of ${id} is still there: `, error)
  }
}
