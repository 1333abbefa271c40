import { longAgo } from '../../basics/date-time'
import { readTime } from '../../basics/record-readers'
import { storeBox } from '../storage/boxes'
import { ownBox } from '../storage/own-entries'
import { signedInUser } from './session'

/** What is asked of the cloud by "changed since then". */
type SyncedKind = 'personal_designs' | 'collections' | 'designers'

const keyOf = (kind: SyncedKind) => `${kind}_last_sync`

/** What has come of one person's designs says nothing of another's. */
const timesOf = (kind: SyncedKind) =>
  kind === 'personal_designs' ? ownBox('metadata', signedInUser()?.uid ?? null) : storeBox('metadata')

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
export const lastSyncTime = (kind: SyncedKind): Date => readTime(timesOf(kind).get(keyOf(kind)), longAgo)

/** How far a run has come that left nothing out until now, with the newest change that it received. */
export async function moveSyncTime(kind: SyncedKind, began: Date, newest: Date): Promise<void> {
  const time = Math.min(newest.getTime(), began.getTime() - margins[kind])
  if (time > lastSyncTime(kind).getTime()) await timesOf(kind).put(keyOf(kind), new Date(time).toISOString())
}

/** The latest of some times, or long ago. */
export const newestOf = (times: readonly Date[]): Date =>
  new Date(Math.max(...[longAgo, ...times].map(Number)))

/** When everything of a person was last in the cloud. */
export const lastUserSync = (uid: string): Date | null =>
  readTime(ownBox('metadata', uid).get('last_user_sync'), null)

export const noteUserSync = (uid: string, time: Date): Promise<void> =>
  ownBox('metadata', uid).put('last_user_sync', time.toISOString())
