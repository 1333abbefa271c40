import { longAgo } from '../../basics/date-time'
import { readTime } from '../../basics/record-readers'
import { mergeFromCloud } from '../../library/design-copies'
import { type CloudDocument, CloudTime } from '../../platform/cloud/cloud'
import { cloud } from '../../platform/cloud/current-cloud'
import { signedInUser } from '../../platform/cloud/session'
import { lastSyncTime, moveSyncTime } from '../../platform/cloud/sync-times'
import { answerWhileSignedIn, longTimeoutSeconds } from './answer-while-signed-in'

/**
 * The number of designs per request. It adapts to the connection: a batch that never arrives completely would be
 * requested again and again.
 */
let batchSize = 5
const maxBatchSize = 80

/** A request faster than `fastMs` doubles the next batch, one slower than `slowMs` halves it. */
const fastMs = 5_000
const slowMs = 15_000

/**
 * Downloads all designs that were saved since the last sync, earliest first. Progress is stored after each batch, so
 * that the next sync continues where this one was interrupted. Returns the number of designs.
 */
export async function downloadChangedDesigns(uid: string, began: Date): Promise<number> {
  const since = lastSyncTime('personal_designs')
  let count = 0
  let last: CloudDocument | undefined
  for (;;) {
    const size = batchSize
    // A batch that arrives after the time limit is still stored.
    const batch = await answerWhileSignedIn(
      uid,
      downloadBatch(uid, { began, since, last, size }),
      longTimeoutSeconds,
    )
    count += batch.length
    last = batch.at(-1)
    if (batch.length < size) return count
  }
}

interface Batch {
  readonly began: Date
  readonly since: Date
  /** The last design of the previous batch. */
  readonly last: CloudDocument | undefined
  readonly size: number
}

async function downloadBatch(uid: string, { began, since, last, size }: Batch) {
  const startedAt = performance.now()
  batchSize = Math.ceil(size / 2) // in case this request fails or is slow
  const documents = await cloud().documents.query(
    {
      collection: 'designs',
      where: [
        ['designerId', '==', uid],
        ['lastUpdated', '>', endOfMillisecond(since)],
      ],
      orderBy: { field: 'lastUpdated', after: last && { value: last.data?.lastUpdated, id: last.id } },
      limit: size,
    },
    'server',
  )
  const durationMs = performance.now() - startedAt
  if (durationMs < fastMs) batchSize = Math.min(size * 2, maxBatchSize)
  else if (durationMs < slowMs) batchSize = size

  await mergeFromCloud(documents, uid)
  const newest = readTime((documents.at(-1) ?? last)?.data?.lastUpdated, longAgo)
  // Designs that were uploaded together have the same time, so the next batch may contain more of them.
  const reached = documents.length < size ? newest : new Date(newest.getTime() - 1)
  if (signedInUser()?.uid === uid) await moveSyncTime('personal_designs', began, reached)
  return documents
}

/** The cloud's times are more precise than the stored ones, so the last design would otherwise be found each time. */
function endOfMillisecond(time: Date): CloudTime {
  const { seconds, nanoseconds } = CloudTime.fromDate(time)
  return new CloudTime(seconds, nanoseconds + 999_999)
}
