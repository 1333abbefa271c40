import { longAgo } from '../../basics/date-time'
import { readTime } from '../../basics/record-readers'
import { storeBox } from '../storage/boxes'
import { ownBox } from '../storage/own-entries'
import { signedInUser } from './session'

/** Kinds of records that are queried by "changed since the last sync". */
type SyncedKind = 'personal_designs' | 'collections' | 'designers'

const keyOf = (kind: SyncedKind) => `${kind}_last_sync`

/** The time for personal designs is stored per user. */
const timesOf = (kind: SyncedKind) =>
  kind === 'personal_designs' ? ownBox('metadata', signedInUser()?.uid ?? null) : storeBox('metadata')

const minuteMs = 60 * 1000
const dayMs = 24 * 60 * minuteMs

/**
 * Subtracted from the start of a run, because a change can become readable later than its timestamp says. The server
 * sets the timestamps of personal designs; records written by operators carry the time of their own clock.
 */
const marginsMs: Readonly<Record<SyncedKind, number>> = {
  personal_designs: 10 * minuteMs,
  collections: 2 * dayMs,
  designers: 2 * dayMs,
}

/** This device has every change up to this time. */
export const lastSyncTime = (kind: SyncedKind): Date => readTime(timesOf(kind).get(keyOf(kind)), longAgo)

/** Called after a complete run. `began` is its start, `newest` the time of the newest change that it received. */
export async function moveSyncTime(kind: SyncedKind, began: Date, newest: Date): Promise<void> {
  const time = Math.min(newest.getTime(), began.getTime() - marginsMs[kind])
  if (time > lastSyncTime(kind).getTime()) await timesOf(kind).put(keyOf(kind), new Date(time).toISOString())
}

/** The latest of these times, or `longAgo` when there are none. */
export const newestOf = (times: readonly Date[]): Date =>
  new Date(Math.max(...[longAgo, ...times].map(Number)))

/** When all data of this user was last synced with the cloud. */
export const lastUserSync = (uid: string): Date | null =>
  readTime(ownBox('metadata', uid).get('last_user_sync'), null)

export const noteUserSync = (uid: string, time: Date): Promise<void> =>
  ownBox('metadata', uid).put('last_user_sync', time.toISOString())
