import { longAgo } from '../../basics/date-time'
import { readTextList, readTime, type StoredRecord } from '../../basics/record-readers'
import { cloudDesigns, deletedDesignIds, takeFromCloud, unsentDesigns } from '../../library/design-copies'
import { deleteFromCloud, inGroups, joinWithCloud } from '../../library/design-uploads'
import { type CloudDocument, CloudTime } from '../../platform/cloud/cloud'
import { CloudError } from '../../platform/cloud/cloud-error'
import { cloud } from '../../platform/cloud/current-cloud'
import { answerInTime } from '../../platform/cloud/deadline'
import { documentsByIds } from '../../platform/cloud/documents-by-ids'
import { signedInUser } from '../../platform/cloud/session'
import { claimSyncTimes, lastSyncTime, moveSyncTime, newestOf } from '../../platform/cloud/sync-times'
import { log, logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'

/** For one answer of the cloud, in seconds. */
const patience = 30

/** Who left meanwhile is not served any more. */
async function answerFor<T>(uid: string, answer: Promise<T>): Promise<T> {
  const answered = await answerInTime(answer, patience)
  if (signedInUser()?.uid !== uid) throw new CloudError('cancelled', 'Somebody else is signed in.')
  return answered
}

/** Where the user's list and this device disagree, the cloud is asked for the design, once. */
const askedFor = new Set<string>()

/** Brings all designs of a user on this device and in the cloud into agreement. Fails without a connection. */
export async function syncPersonalDesigns(uid: string): Promise<boolean> {
  const began = new Date()
  await claimSyncTimes(uid)
  const user = await answerFor(uid, cloud().documents.get(`users/${uid}`, 'server'))
  const listed = readTextList(user.data?.designs)
  const changed = await answerFor(uid, changedDesigns(uid, listed))
  await takeFromCloud(changed, uid)

  const deleted = new Set(deletedDesignIds())
  const pending = listed.filter((id) => deleted.has(id) && id in cloudDesigns())
  for (const ids of inGroups(pending)) await answerFor(uid, deleteFromCloud(uid, ids))

  const isHere = (id: string) => storeBox('personal_designs').has(id)
  const missing = listed.filter((id) => !isHere(id) && !deleted.has(id) && !askedFor.has(id))
  await takeFromCloud(await answerFor(uid, fetchDesigns(missing)), uid)
  for (const id of missing) if (!isHere(id)) askedFor.add(id)

  const damaged: string[] = []
  const unsent = designsToSend(uid, new Set(listed))
  for (const ids of inGroups(unsent)) damaged.push(...(await sendTogether(uid, ids)))
  for (const id of unsent) askedFor.add(id)
  log(
    `Designs: ${changed.length} changed in the cloud, ${missing.length} missing here, ${unsent.length} to send`,
  )
  if (damaged.length > 0) return false
  await moveSyncTime(
    'personal_designs',
    began,
    newestOf(changed.map(({ data }) => timeOf(data?.lastUpdated))),
  )
  return true
}

const timeOf = (value: unknown) => readTime(value, longAgo)

/** Designs that were saved anywhere since the last sync. Where the cloud cannot be asked so, all that it lists. */
async function changedDesigns(uid: string, listed: readonly string[]): Promise<readonly CloudDocument[]> {
  const since = CloudTime.fromDate(lastSyncTime('personal_designs'))
  try {
    return await cloud().documents.query(
      {
        collection: 'designs',
        where: [
          ['designerId', '==', uid],
          ['lastUpdated', '>', since],
        ],
      },
      'server',
    )
  } catch (error) {
    if (error instanceof CloudError && error.code === 'unavailable') throw error
    logError('Query-based sync failed, each design is read by itself: ', error)
    return fetchDesigns(listed)
  }
}

async function fetchDesigns(ids: readonly string[]): Promise<readonly CloudDocument[]> {
  const found: CloudDocument[] = []
  for await (const documents of documentsByIds('designs', ids, 'server')) found.push(...documents)
  return found
}

/** Of those that are missing in the cloud's list, it may have lost only the entry. */
function designsToSend(uid: string, listed: ReadonlySet<string>): readonly string[] {
  const box = storeBox('personal_designs')
  const isOwn = (id: string) => box.glance<StoredRecord>(id)?.designerId === uid
  const unlisted = box.keys().filter((id) => !listed.has(id) && !askedFor.has(id) && isOwn(id))
  return [...new Set([...unsentDesigns(uid), ...unlisted])]
}

/** One design that the cloud refuses does not hold back the others. */
async function sendTogether(uid: string, ids: readonly string[]): Promise<readonly string[]> {
  try {
    return await answerFor(uid, joinWithCloud(uid, ids))
  } catch (error) {
    const isAboutOne =
      error instanceof CloudError && ['invalid-argument', 'permission-denied'].includes(error.code)
    if (!isAboutOne) throw error
    if (ids.length === 1) {
      logError(`Failed to upload design ${ids[0]}. Error: `, error)
      return ids
    }
    const refused: string[] = []
    for (const id of ids) refused.push(...(await sendTogether(uid, [id])))
    return refused
  }
}
