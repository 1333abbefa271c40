import { cloud } from '../../platform/cloud/current-cloud'
import { withDeadline } from '../../platform/cloud/deadline'
import { signedInUser } from '../../platform/cloud/session'
import { log, logError } from '../../platform/log'
import { isCloudSyncEnabled } from '../../services/sync-settings'
import {
  type DesignFoldersState,
  foldersStateFromJson,
  foldersToCloudMap,
  mergeFolderStates,
} from './design-folders'
import { loadFolders, saveFoldersLocally } from './folder-box'

const patience = 10
const folderDocument = (uid: string) => `users/${uid}/settings/designFolders`

/** Brings the folders of this device and of the cloud into agreement. Tells whether it worked. */
export async function syncFolders(uid: string): Promise<boolean> {
  log(`[DesignFolders] Starting cloud sync for user: ${uid}`)
  try {
    const merged = await withDeadline(uploadFolders(uid), patience)
    if (merged === 'late') throw new Error('The cloud does not answer.')
    const { folders, deletedFolderIds } = merged
    log(
      `[DesignFolders] Sync complete. Merged: ${folders.size} folders, ${deletedFolderIds.size} tombstones.`,
    )
    return true
  } catch (error) {
    logError('[DesignFolders] Cloud sync error: ', error)
    return false
  }
}

/** Sends a change to those who want their folders in the cloud. Where it fails, the next sync makes up for it. */
export function uploadFoldersInBackground(uid: string): void {
  if (!isCloudSyncEnabled()) return
  uploadFolders(uid).catch((error) => logError('[DesignFolders] Background cloud upload failed: ', error))
}

/** Other devices may have written since: what lies in the cloud is joined with what is here, never replaced. */
async function uploadFolders(uid: string): Promise<DesignFoldersState> {
  const merged = await cloud().documents.transaction(async (transaction) => {
    const { data } = await transaction.get(folderDocument(uid))
    const local = loadFolders(uid)
    const isNothing = local.folders.size + local.deletedFolderIds.size === 0
    if (!data && isNothing) return local
    const joined = data ? mergeFolderStates(local, foldersStateFromJson(data)) : local
    transaction.set(folderDocument(uid), foldersToCloudMap(joined))
    return joined
  })
  // By now somebody else may be signed in, or the user has gone on changing folders.
  if (signedInUser()?.uid === uid) {
    await saveFoldersLocally(uid, mergeFolderStates(loadFolders(uid), merged))
  }
  return merged
}
