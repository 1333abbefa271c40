import { longAgo } from '../../basics/date-time'
import { readTime } from '../../basics/record-readers'
import { storeBox } from '../storage/boxes'

/** What is asked of the cloud by "changed since then". */
type SyncedKind = 'personal_designs' | 'collections' | 'designers'

const keyOf = (kind: SyncedKind) => `${kind}_last_sync`

const minute = 60 * 1000
const day = 24 * 60 * minute

/**
 * Changes become readable in another order than that of their times. The server dates a person's own designs; what
 * operators write by hand has the time of their clock. In milliseconds.
 */
const margins: Readonly<Record<SyncedKind, number>> = {
  personal_designs: 10 * minute,
  collections: 2 * day,
  designers: 2 * day,
}

/** The change up to which this device has everything. */
export const lastSyncTime = (kind: SyncedKind): Date =>
  readTime(storeBox('metadata').get(keyOf(kind)), longAgo)

/** How far a run has come that left nothing out until now, with the newest change that it received. */
export async function moveSyncTime(kind: SyncedKind, began: Date, newest: Date): Promise<void> {
  const time = Math.min(newest.getTime(), began.getTime() - margins[kind])
  if (time > lastSyncTime(kind).getTime())
    await storeBox('metadata').put(keyOf(kind), new Date(time).toISOString())
}

/** The latest of some times, or long ago. */
export const newestOf = (times: readonly Date[]): Date =>
  new Date(Math.max(...[longAgo, ...times].map(Number)))

const personal = ['personal_designs_last_sync', 'last_user_sync']
const ownerKey = 'personal_designs_last_sync_uid'

/** Times of one person say nothing of another's designs. Without a name they are everybody's. */
export function ownsSyncTimes(uid: string): boolean {
  return (storeBox('metadata').get(ownerKey) ?? uid) === uid
}

/** Another person begins from the beginning. */
export async function claimSyncTimes(uid: string): Promise<void> {
  if (storeBox('metadata').get(ownerKey) === uid) return
  await storeBox('metadata').change({ put: { [ownerKey]: uid }, remove: ownsSyncTimes(uid) ? [] : personal })
}

/** When everything of the signed-in person was last in the cloud. */
export function lastUserSync(uid: string): Date | null {
  return ownsSyncTimes(uid) ? readTime(storeBox('metadata').get('last_user_sync'), null) : null
}

export async function noteUserSync(time: Date): Promise<void> {
  await storeBox('metadata').put('last_user_sync', time.toISOString())
}
