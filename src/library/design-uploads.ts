import { isRecord } from '../basics/record-readers'
import { FieldChange } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { withDeadline } from '../platform/cloud/deadline'
import { signedInUser } from '../platform/cloud/session'
import { isCloudSyncEnabled } from '../platform/cloud/sync-settings'
import { isOnline } from '../platform/device/connection'
import { log, logError } from '../platform/log'
import { storeBox } from '../platform/storage/boxes'
import { designCloudCopy } from './saving/design-cloud-copy'

/** 'waiting': the cloud was not reached, and the next sync sends the design. */
export type Upload = 'done' | 'waiting' | 'not wanted'

/** Longer than this nobody waits. Without a connection only a cloud in this browser can answer at all. */
const patience = () => (isOnline() ? 10 : 1)

/** Puts an own design into the cloud, when the user wants it there. Never fails. */
export async function uploadSingleDesign(id: string): Promise<Upload> {
  const uid = signedInUser()?.uid
  const record = storeBox('personal_designs').get(id)
  if (!isCloudSyncEnabled() || !uid || !isRecord(record) || record.designerId !== uid) return 'not wanted'
  const { documents } = cloud()
  const done = await reachesCloud('Error uploading design: ', () => [
    documents.set(`designs/${id}`, designCloudCopy(record)),
    documents.update(`users/${uid}`, { designs: FieldChange.arrayUnion(id) }),
  ])
  if (done) log(`Successfully uploaded design ${id} to cloud.`)
  return done ? 'done' : 'waiting'
}

/** Takes an own design out of the cloud, when the user keeps designs there. Never fails. */
export async function removeDesignFromCloud(id: string): Promise<void> {
  const uid = signedInUser()?.uid
  if (!isCloudSyncEnabled() || !uid) return
  const { documents } = cloud()
  await reachesCloud('Error deleting design from Cloud: ', () => [
    documents.delete(`designs/${id}`),
    documents.update(`users/${uid}`, { designs: FieldChange.arrayRemove(id) }),
  ])
}

/** All writes are on their way at once: offline the first would keep the next from being noted. */
async function reachesCloud(failure: string, write: () => readonly Promise<void>[]): Promise<boolean> {
  try {
    return (await withDeadline(Promise.all(write()), patience())) !== 'late'
  } catch (error) {
    logError(failure, error)
    return false
  }
}
