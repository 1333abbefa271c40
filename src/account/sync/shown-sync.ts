/*
 * Turns the raw sync status, the setting, the connection and the unsent designs into one condition
 * that can be shown to the user. `readShownSync` works it out anew on each call, and
 * `watchShownSync` tells when reading again is worthwhile. `syncLabel` and `syncSentence` then put
 * the result into short or full words. Nothing is stored here.
 */
import { unsentDesigns } from '../../library/design-copies'
import { signedInUser } from '../../platform/cloud/session'
import { isCloudSyncEnabled } from '../../platform/cloud/sync-settings'
import { hasServer } from '../../platform/deployment'
import { isOnline } from '../../platform/device/connection'
import { storeBox } from '../../platform/storage/boxes'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { relativeSyncTime } from './relative-sync-time'
import { personalSyncState } from './sync-state'

/** The sync state of the user's own data, as it is shown. */
export type SyncCondition = 'off' | 'syncing' | 'offline' | 'failed' | 'never' | 'waiting' | 'done'

export interface ShownSync {
  readonly condition: SyncCondition
  /** The time of the last complete sync in words: "5 min ago". */
  readonly when: string | null
}

export function readShownSync(): ShownSync {
  const { status, lastSync } = personalSyncState.getState()
  return { condition: conditionOf(status, lastSync), when: lastSync && relativeSyncTime(lastSync) }
}

/**
 * The first match wins, so the order is the priority: after a failed sync without a connection the
 * result is 'offline', not 'failed'.
 */
function conditionOf(status: string, lastSync: Date | null): SyncCondition {
  const uid = signedInUser()?.uid
  // Without a signed-in user the result is 'off' too, even if the setting is on.
  if (!isCloudSyncEnabled() || !uid) return 'off'
  if (status === 'syncing') return 'syncing'
  // Without a server the connection does not matter.
  if (hasServer && !isOnline()) return 'offline'
  if (status === 'error') return 'failed'
  if (!lastSync) return 'never'
  // Reached only after a complete sync. A single unsent design is enough for 'waiting'.
  return unsentDesigns(uid).length > 0 ? 'waiting' : 'done'
}

/**
 * Calls the listener when `readShownSync` may return something else, also because time passes. Returns the function
 * that stops it.
 */
export function watchShownSync(listener: () => void): () => void {
  const stops = [
    personalSyncState.subscribe(listener),
    ...(['settings', 'metadata', 'personal_designs'] as const).map((box) => storeBox(box).watch(listener)),
  ]
  // The words for the time grow old without any change of state, so the listener is also called
  // once a minute.
  const minutes = setInterval(listener, 60_000)
  for (const event of ['online', 'offline']) window.addEventListener(event, listener)
  return () => {
    for (const stop of stops) stop()
    clearInterval(minutes)
    for (const event of ['online', 'offline']) window.removeEventListener(event, listener)
  }
}

/** A short text below an icon. */
export function syncLabel({ condition, when }: ShownSync): string {
  // `when` is not null here: 'done' is only chosen when there is a last sync. That is also why
  // `labels` has no entry for it.
  if (condition === 'done') return when!
  return translateKey(labels[condition])
}

const labels = {
  off: 'cloud_sync.disabled_tooltip',
  syncing: 'cloud_sync.syncing',
  offline: 'cloud_sync.offline',
  failed: 'cloud_sync.failed',
  never: 'cloud_sync.never_synced_short',
  waiting: 'cloud_sync.waiting',
} as const

/** The state as a whole sentence. */
export function syncSentence({ condition, when }: ShownSync): string {
  // During a sync the time of the previous one is mentioned if there was one. The first sync gets
  // the sentence without a time.
  const key = condition === 'syncing' && when ? 'cloud_sync.status_syncing_with_last' : sentences[condition]
  return fillPlaceholders(translateKey(key), { when: when ?? '' })
}

const sentences = {
  off: 'cloud_sync.disabled_tooltip',
  syncing: 'cloud_sync.status_syncing',
  offline: 'cloud_sync.status_offline',
  failed: 'cloud_sync.status_failed_restart',
  never: 'cloud_sync.status_never_synced',
  waiting: 'cloud_sync.status_waiting',
  done: 'cloud_sync.status_last_sync_restart',
} as const
