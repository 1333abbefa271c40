import { longAgo } from '../../basics/date-time'
import { readTime } from '../../basics/record-readers'
import { takeFromCloud } from '../../library/design-copies'
import { type CloudDocument, CloudTime } from '../../platform/cloud/cloud'
import { cloud } from '../../platform/cloud/current-cloud'
import { signedInUser } from '../../platform/cloud/session'
import { lastSyncTime, moveSyncTime } from '../../platform/cloud/sync-times'
import { answerFor, longTimeoutSeconds } from './answer-for'

/** Asked for at once. It follows the connection: a portion that never comes whole would be fetched for ever. */
let portionSize = 5
const largestPortion = 80

/** Within this the next portion may be larger; after that it has to be smaller. In milliseconds. */
const quick = 5_000
const slow = 15_000

/**
 * Takes over all designs that were saved anywhere since the last sync, the earliest first. Each portion counts, so that
 * the next sync begins where this one was cut off. Answers how many came.
 */
export async function takeChangedDesigns(uid: string, began: Date): Promise<number> {
  const since = lastSyncTime('personal_designs')
  let count = 0
  let last: CloudDocument | undefined
  for (;;) {
    const size = portionSize
    // What comes too late for this run is taken over all the same.
    const portion = await answerFor(uid, takePortion(uid, { began, since, last, size }), longTimeoutSeconds)
    count += portion.length
    last = portion.at(-1)
    if (portion.length < size) return count
  }
}

interface Portion {
  readonly began: Date
  readonly since: Date
  /** Of the portion before. */
  readonly last: CloudDocument | undefined
  readonly size: number
}

async function takePortion(uid: string, { began, since, last, size }: Portion) {
  const asked = performance.now()
  portionSize = Math.ceil(size / 2) // until the answer shows that the connection bears more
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
  const time = performance.now() - asked
  if (time < quick) portionSize = Math.min(size * 2, largestPortion)
  else if (time < slow) portionSize = size

  await takeFromCloud(documents, uid)
  const newest = readTime((documents.at(-1) ?? last)?.data?.lastUpdated, longAgo)
  // Designs that were sent together have the same time: some of them may be in the next portion.
  const reached = documents.length < size ? newest : new Date(newest.getTime() - 1)
  if (signedInUser()?.uid === uid) await moveSyncTime('personal_designs', began, reached)
  return documents
}

/** The cloud's times are finer than those that are stored here: the last design would come again each time. */
function endOfMillisecond(time: Date): CloudTime {
  const { seconds, nanoseconds } = CloudTime.fromDate(time)
  return new CloudTime(seconds, nanoseconds + 999_999)
}
