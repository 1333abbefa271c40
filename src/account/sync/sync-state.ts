import { createStore } from '../../basics/store'
import { signedInUser } from '../../platform/cloud/session'
import { lastUserSync } from '../../platform/cloud/sync-times'

type SyncStatus = 'notStarted' | 'syncing' | 'completed' | 'error'

/** How it stands with what the user keeps on all devices. */
interface PersonalSyncState {
  readonly status: SyncStatus
  /** When everything was last in the cloud. */
  readonly lastSync: Date | null
}

export const personalSyncState = createStore<PersonalSyncState>({ status: 'notStarted', lastSync: null })

/** Whether the first sync on this device is still bringing designs that the user has elsewhere. */
export const areDesignsComing = createStore(false)

/** How it stands with designers and collections, which everybody may see. */
export const publicSyncStatus = createStore<SyncStatus>('notStarted')

export function showPersonalSync(status: SyncStatus): void {
  const uid = signedInUser()?.uid
  personalSyncState.setState({ status, lastSync: uid ? lastUserSync(uid) : null }, true)
}
