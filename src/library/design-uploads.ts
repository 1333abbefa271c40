import { readTextList } from '../basics/record-readers'
import { savedAtOf } from '../model/design-document'
import { type CloudDocument, FieldChange } from '../platform/cloud/cloud'
import { CloudError } from '../platform/cloud/cloud-error'
import { cloud } from '../platform/cloud/current-cloud'
import { withDeadline, writeTimeoutSeconds } from '../platform/cloud/deadline'
import { signedInUser } from '../platform/cloud/session'
import { isCloudSyncEnabled } from '../platform/cloud/sync-settings'
import { log, logError } from '../platform/log'
import {
  cloudCopyTimes,
  forgetCloudCopies,
  mergeFromCloud,
  ownDesign,
  saveCloudCopyTimes,
  showBothVersionsKept,
} from './design-copies'
import { mergeCopies } from './merge-copies'
import { designCloudCopy } from './saving/design-cloud-copy'

/** 'waiting': the upload failed or took too long, and the next sync tries again. */
type Upload = 'done' | 'waiting' | 'not wanted'

/** The number of designs per transaction, which may hold at most ten megabytes. */
const groupSize = 10

export function* inGroups(ids: readonly string[]): Generator<readonly string[]> {
  for (let start = 0; start < ids.length; start += groupSize) yield ids.slice(start, start + groupSize)
}

export const uploadSingleDesign = (id: string): Promise<Upload> => uploadDesigns([id])

/** Uploads own designs if cloud sync is on. Never throws. */
export async function uploadDesigns(ids: readonly string[]): Promise<Upload> {
  const uid = signedInUser()?.uid
  const own = uid && isCloudSyncEnabled() ? ids.filter((id) => ownDesign(id, uid)) : []
  if (!uid || own.length === 0) return 'not wanted'
  const failed = await tryCloud('Error uploading design: ', async () => {
    const damaged: string[] = []
    for (const group of inGroups(own)) damaged.push(...(await mergeWithCloud(uid, group)))
    return damaged
  })
  if (!failed || failed.length > 0) return 'waiting'
  log(`Successfully uploaded design ${own.join(', ')} to cloud.`)
  return 'done'
}

/** Deletes designs in the cloud that were deleted here, if cloud sync is on. Never throws. */
export async function removeDesignsFromCloud(ids: readonly string[]): Promise<void> {
  const uid = signedInUser()?.uid
  if (!isCloudSyncEnabled() || !uid) return
  const known = ids.filter((id) => id in cloudCopyTimes())
  await tryCloud('Error deleting design from Cloud: ', async () => {
    for (const group of inGroups(known)) if (signedInUser()?.uid === uid) await deleteFromCloud(uid, group)
  })
}

/** Stores a newer copy of an own design if the cloud answers within two seconds. Never throws. */
export async function fetchNewerCopy(id: string): Promise<void> {
  const uid = signedInUser()?.uid
  if (!uid || !isCloudSyncEnabled()) return
  const ask = async () => mergeFromCloud([await cloud().documents.get(`designs/${id}`, 'server')], uid)
  await tryCloud('The cloud cannot be asked for a newer copy: ', ask, 2)
}

async function tryCloud<T>(
  failure: string,
  ask: () => Promise<T>,
  timeoutSeconds = writeTimeoutSeconds(),
): Promise<T | null> {
  try {
    const answer = await withDeadline(ask(), timeoutSeconds)
    return answer === 'late' ? null : (answer as T)
  } catch (error) {
    logError(failure, error)
    return null
  }
}

/**
 * Merges a few own designs with their copies in the cloud: the later save wins in both places. A design that the cloud
 * once held and no longer has was deleted by another device: it stays here and is uploaded only after it has been saved
 * again. Returns the ids of designs with unreadable beads, which are not uploaded.
 */
export async function mergeWithCloud(uid: string, ids: readonly string[]): Promise<readonly string[]> {
  // Stored before the upload: even if the page closes now, a later deletion knows that there may be a copy.
  await saveCloudCopyTimes(
    Object.fromEntries(ids.filter((id) => !(id in cloudCopyTimes())).map((id) => [id, 0])),
  )
  const { sent, toStore, conflicts, damaged } = await cloud().documents.transaction(async (transaction) => {
    const [user, ...copies] = await Promise.all(
      [`users/${uid}`, ...ids.map((id) => `designs/${id}`)].map((path) => transaction.get(path)),
    )
    if (!user.data) throw new CloudError('not-found', 'The user has no profile yet.')
    if (signedInUser()?.uid !== uid) throw new CloudError('cancelled', 'Somebody else is signed in.')
    const sent: Record<string, number> = {}
    const toStore: CloudDocument[] = []
    const conflicts: CloudDocument[] = []
    const damaged: string[] = []
    for (const copy of copies) {
      const { id } = copy
      const record = ownDesign(id, uid)
      if (!record) continue
      const savedAt = savedAtOf(record)
      if (copy.data && savedAtOf(copy.data) >= savedAt) toStore.push(copy)
      else if (copy.data || cloudCopyTimes()[id] !== savedAt) {
        try {
          const { merged, conflict } = mergeCopies(
            record,
            copy.data && { ...copy.data, id },
            cloudCopyTimes()[id],
          )
          transaction.set(`designs/${id}`, designCloudCopy(merged))
          if (merged === record) sent[id] = savedAt
          else toStore.push({ ...copy, data: merged })
          if (!conflict) continue
          transaction.set(`designs/${conflict.id}`, { ...conflict, lastUpdated: FieldChange.serverTime })
          conflicts.push({ ...copy, id: conflict.id, data: conflict })
        } catch (error) {
          logError(`Failed to upload design ${id}. Error: `, error)
          damaged.push(id)
        }
      }
    }
    const listed = new Set(readTextList(user.data.designs))
    const inCloud = [...Object.keys(sent), ...[...toStore, ...conflicts].map(({ id }) => id)]
    const unlisted = inCloud.filter((id) => !listed.has(id))
    if (unlisted.length > 0)
      transaction.update(`users/${uid}`, { designs: FieldChange.arrayUnion(...unlisted) })
    return { sent, toStore, conflicts, damaged }
  })
  await saveCloudCopyTimes(sent)
  await mergeFromCloud([...toStore, ...conflicts], uid)
  for (const { data } of conflicts) showBothVersionsKept(data!)
  return damaged
}

/** Deletes designs in the cloud that were deleted here, unless another device has saved them since. */
export async function deleteFromCloud(uid: string, ids: readonly string[]): Promise<void> {
  await cloud().documents.transaction(async (transaction) => {
    const copies = await Promise.all(ids.map((id) => transaction.get(`designs/${id}`)))
    const deleted = copies.filter(({ id, data }) => !data || savedAtOf(data) <= cloudCopyTimes()[id])
    if (deleted.length === 0) return
    for (const { id } of deleted) transaction.delete(`designs/${id}`)
    const designs = FieldChange.arrayRemove(...deleted.map(({ id }) => id))
    transaction.set(`users/${uid}`, { designs }, { merge: true })
  })
  await forgetCloudCopies(ids)
}
