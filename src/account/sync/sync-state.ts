import { createStore } from '../../basics/store'
import { signedInUser } from '../../platform/cloud/session'
import { lastUserSync } from '../../platform/cloud/sync-times'

type SyncStatus = 'notStarted' | 'syncing' | 'completed' | 'error'

/** The sync state of everything that the user keeps on all devices. */
interface PersonalSyncState {
  readonly status: SyncStatus
  /** The time of the last complete sync. Null when there was none. */
  readonly lastSync: Date | null
}

export const personalSyncState = createStore<PersonalSyncState>({ status: 'notStarted', lastSync: null })

/** True while the first sync on this device downloads the user's designs. */
export const isFirstDownloadRunning = createStore(false)

/** The sync state of designers and collections, which are public. */
export const publicSyncStatus = createStore<SyncStatus>('notStarted')

export function showPersonalSync(status: SyncStatus): void {
  const uid = signedInUser()?.uid
  personalSyncState.setState({ status, lastSync: uid ? lastUserSync(uid) : null }, true)
}
