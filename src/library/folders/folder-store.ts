import { createStore } from '../../basics/store'
import { signedInUser, watchSignedInUser } from '../../platform/cloud/session'
import { log } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import {
  type DesignFolder,
  type DesignFoldersState,
  newFolder,
  noFolders,
  normalizeFolderName,
  withFolder,
  withoutFolder,
} from './design-folders'
import { loadFolders, saveFoldersLocally } from './folder-box'
import { uploadFoldersInBackground } from './folder-sync'

/** The folders of whoever is signed in. Lists show `sortedFolders` of it. */
export const designFolders = createStore<DesignFoldersState>(noFolders)

/** From start-up on: follows the user, and what other tabs and devices change. */
export function watchDesignFolders(): () => void {
  let user: string | null = null
  const show = () => designFolders.setState(user ? loadFolders(user) : noFolders, true)
  const stops = [
    storeBox('settings').watch(show),
    watchSignedInUser((account) => {
      const uid = account?.uid ?? null
      if (uid !== user) {
        log(`[DesignFolders] Auth change detected: ${user ?? 'none'} → ${uid ?? 'none'}. Nothing is deleted.`)
      }
      user = uid
      show()
    }),
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

/** Makes a folder behind all others. Null when its name is blank. */
export async function createFolder(name: string): Promise<DesignFolder | null> {
  const uid = signedInUser()?.uid
  const folderName = normalizeFolderName(name)
  if (!uid || !folderName) return null
  const state = loadFolders(uid)
  const folder = newFolder(state, folderName)
  if (!(await keepFolders(uid, withFolder(state, folder)))) return null
  log(`[DesignFolders] Created folder ${folder.id} "${folder.name}"`)
  return folder
}

/** Null when the new name is blank, or the folder is gone. */
export async function renameFolder(id: string, name: string): Promise<DesignFolder | null> {
  const uid = signedInUser()?.uid
  const folderName = normalizeFolderName(name)
  if (!uid || !folderName) return null
  const state = loadFolders(uid)
  const folder = state.folders.get(id)
  if (!folder || folder.name === folderName) return folder ?? null
  const renamed = { ...folder, name: folderName, lastUpdated: new Date() }
  await keepFolders(uid, withFolder(state, renamed))
  return renamed
}

/** Deletes the folder alone: its designs are then in none. */
export async function deleteFolder(id: string): Promise<void> {
  const uid = signedInUser()?.uid
  if (!uid || !loadFolders(uid).folders.has(id)) return
  await keepFolders(uid, withoutFolder(loadFolders(uid), id))
  log(`[DesignFolders] Deleted folder ${id}`)
}

async function keepFolders(uid: string, state: DesignFoldersState): Promise<boolean> {
  const isSaved = await saveFoldersLocally(uid, state)
  if (isSaved) uploadFoldersInBackground(uid)
  return isSaved
}
