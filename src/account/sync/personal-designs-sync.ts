import { readTextList, type StoredRecord } from '../../basics/record-readers'
import { cloudCopyTimes, deletedDesignIds, mergeFromCloud, unsentDesigns } from '../../library/design-copies'
import { deleteFromCloud, inGroups, mergeWithCloud } from '../../library/design-uploads'
import { CloudError } from '../../platform/cloud/cloud-error'
import { cloud } from '../../platform/cloud/current-cloud'
import { lastUserSync } from '../../platform/cloud/sync-times'
import { log, logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { answerWhileSignedIn, longTimeoutSeconds } from './answer-while-signed-in'
import { downloadChangedDesigns } from './changed-designs'
import { isFirstDownloadRunning } from './sync-state'

/**
 * Designs on which the user's list in the cloud and this device disagreed. Each is requested or uploaded only once for
 * that reason.
 */
const askedFor = new Set<string>()

/**
 * Syncs all designs of a user with the cloud. Returns false when some could not be uploaded. Throws without a
 * connection.
 */
export async function syncPersonalDesigns(uid: string): Promise<boolean> {
  const began = new Date()
  const user = await answerWhileSignedIn(uid, cloud().documents.get(`users/${uid}`, 'server'))
  const listed = readTextList(user.data?.designs)
  isFirstDownloadRunning.setState(!lastUserSync(uid) && missingHere(listed).length > 0, true)
  try {
    const changed = await downloadChanges(uid, listed, began)
    const missing = missingHere(listed).filter((id) => !askedFor.has(id))
    await downloadEach(uid, missing)
    for (const id of missingHere(missing)) askedFor.add(id)
    log(`Designs: ${changed} changed in the cloud, ${missing.length} missing here`)
  } finally {
    isFirstDownloadRunning.setState(false, true)
  }

  const deleted = new Set(deletedDesignIds())
  const pending = listed.filter((id) => deleted.has(id) && id in cloudCopyTimes())
  for (const ids of inGroups(pending))
    await answerWhileSignedIn(uid, deleteFromCloud(uid, ids), longTimeoutSeconds)

  const damaged: string[] = []
  const unsent = designsToSend(uid, new Set(listed))
  for (const ids of inGroups(unsent)) damaged.push(...(await uploadTogether(uid, ids)))
  for (const id of unsent) askedFor.add(id)
  log(`Designs: ${unsent.length} to send, ${damaged.length} refused`)
  return damaged.length === 0
}

/** The listed designs that are missing on this device and were not deleted here. */
function missingHere(listed: readonly string[]): readonly string[] {
  const deleted = new Set(deletedDesignIds())
  return listed.filter((id) => !storeBox('personal_designs').has(id) && !deleted.has(id))
}

/**
 * Downloads the designs that were saved since the last sync. If the cloud refuses this query, downloads all listed
 * designs.
 */
async function downloadChanges(uid: string, listed: readonly string[], began: Date): Promise<number> {
  try {
    return await downloadChangedDesigns(uid, began)
  } catch (error) {
    const isRefused = error instanceof CloudError && !connectionErrors.includes(error.code)
    if (!isRefused) throw error
    logError('Query-based sync failed, each design is read by itself: ', error)
    return downloadEach(uid, listed)
  }
}

const connectionErrors = ['unavailable', 'deadline-exceeded', 'cancelled']

async function downloadEach(uid: string, ids: readonly string[]): Promise<number> {
  let count = 0
  for (const group of inGroups(ids)) {
    const found = cloud().documents.getAll('designs', group, 'server')
    const taken = found.then(async (documents) => {
      await mergeFromCloud(documents, uid)
      return documents.length
    })
    count += await answerWhileSignedIn(uid, taken, longTimeoutSeconds)
  }
  return count
}

/** Includes designs that are missing in the cloud's list: perhaps only their entry was lost. */
function designsToSend(uid: string, listed: ReadonlySet<string>): readonly string[] {
  const box = storeBox('personal_designs')
  const isOwn = (id: string) => box.getShortFields<StoredRecord>(id)?.designerId === uid
  const unlisted = box.keys().filter((id) => !listed.has(id) && !askedFor.has(id) && isOwn(id))
  return [...new Set([...unsentDesigns(uid), ...unlisted])]
}

/**
 * Uploads designs together. If the cloud refuses one, uploads each by itself, so that the others are not held back.
 * Returns the ids of those that were not uploaded.
 */
async function uploadTogether(uid: string, ids: readonly string[]): Promise<readonly string[]> {
  try {
    return await answerWhileSignedIn(uid, mergeWithCloud(uid, ids), longTimeoutSeconds)
  } catch (error) {
    const isRefusal =
      error instanceof CloudError && ['invalid-argument', 'permission-denied'].includes(error.code)
    if (!isRefusal) throw error
    if (ids.length === 1) {
      logError(`Failed to upload design ${ids[0]}. Error: `, error)
      return ids
    }
    const refused: string[] = []
    for (const id of ids) refused.push(...(await uploadTogether(uid, [id])))
    return refused
  }
}
