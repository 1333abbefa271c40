import { syncFolders } from '../../library/folders/folder-store'
import { signedInUser } from '../../platform/cloud/session'
import { isCloudSyncEnabled, saveCloudSyncSetting } from '../../platform/cloud/sync-settings'
import { noteUserSync } from '../../platform/cloud/sync-times'
import { log, logError } from '../../platform/log'
import { oneTabAtATime } from '../../platform/storage/one-tab-at-a-time'
import { showPersonalSync } from './sync-state'
import { userSyncs } from './user-syncs'

export async function enableCloudSync(): Promise<boolean> {
  await saveCloudSyncSetting(true)
  return syncAll()
}

let running: { readonly uid: string; readonly done: Promise<boolean> } | null = null

/**
 * Syncs everything that the user keeps on all devices. A call during a running sync gets its result. Never throws:
 * returns false when something is left to do.
 */
export async function syncAll(): Promise<boolean> {
  const uid = signedInUser()?.uid
  if (!uid || !isCloudSyncEnabled()) return false
  while (running && running.uid !== uid) await running.done
  running ??= { uid, done: oneTabAtATime('orvane-sync', () => run(uid)).finally(() => (running = null)) }
  return running.done
}

async function run(uid: string): Promise<boolean> {
  showPersonalSync('syncing')
  // Folders first, because designs refer to them.
  const results = [await trySync('DesignFolders', () => syncFolders(uid))]
  results.push(
    ...(await Promise.all(Object.entries(userSyncs).map(([name, sync]) => trySync(name, () => sync(uid))))),
  )
  const isDone = results.every(Boolean) && signedInUser()?.uid === uid
  if (isDone) await noteUserSync(uid, new Date())
  log(`[SyncAll] Completed (allOk=${isDone})`)
  // If another user has signed in meanwhile, they have a state of their own.
  if (signedInUser()?.uid === uid) showPersonalSync(isDone ? 'completed' : 'error')
  return isDone
}

async function trySync(name: string, sync: () => Promise<boolean>): Promise<boolean> {
  try {
    return await sync()
  } catch (error) {
    logError(`[${name}] Error during sync: `, error)
    return false
  }
}
