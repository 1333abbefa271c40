import { longAgo } from '../../basics/date-time'
import { readTime } from '../../basics/record-readers'
import { storeBox } from '../storage/boxes'

/** What is asked of the cloud by "changed since then". */
export type SyncedKind = 'personal_designs' | 'collections' | 'designers'

const keyOf = (kind: SyncedKind) => `${kind}_last_sync`

/** Changes become readable in another order than that of their times, and clocks differ. In milliseconds. */
const margin = 2 * 24 * 60 * 60 * 1000

/** The change up to which this device has everything. */
export const lastSyncTime = (kind: SyncedKind): Date =>
  readTime(storeBox('metadata').get(keyOf(kind)), longAgo)

/** After a run that left nothing out: how far it came, with the newest change that it received. */
export async function moveSyncTime(kind: SyncedKind, began: Date, newest: Date): Promise<void> {
  const time = Math.min(newest.getTime(), began.getTime() - margin)
  if (time > lastSyncTime(kind).getTime())
    await storeBox('metadata').put(keyOf(kind), new Date(time).toISOString())
}

/** The latest of some times, or long ago. */
export const newestOf = (times: readonly Date[]): Date =>
  new Date(Math.max(...[longAgo, ...times].map(Number)))
