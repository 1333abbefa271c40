import { nowAfter } from '../../basics/date-time'
import { isSameRecord } from '../../basics/same-record'
import { signedInUser } from '../../platform/cloud/session'
import { textPlace, UserRecord } from '../../platform/cloud/user-record'
import {
  type DesignFolder,
  type DesignFoldersState,
  foldersRecord,
  foldersStateFromJson,
  foldersToLocalJson,
  mergeFolderStates,
  newFolder,
  noFolders,
  normalizeFolderName,
  withFolder,
  withoutFolder,
} from './design-folders'

const record = new UserRecord<DesignFoldersState>({
  name: '[DesignFolders]',
  none: noFolders,
  place: textPlace('settings', 'design_folders', foldersStateFromJson, foldersToLocalJson),
  document: (uid) => `users/${uid}/settings/designFolders`,
  fromCloud: foldersStateFromJson,
  toCloud: foldersRecord,
  merge: mergeFolderStates,
  isKnown: (state, remote) => isSameRecord(inOneOrder(state), inOneOrder(remote)),
})

/** Each device remembers the same deletions in its own order: that is nothing to tell the others. */
function inOneOrder(state: DesignFoldersState) {
  const { folders, deletedFolderIds } = foldersRecord(state)
  return { folders, deletedFolderIds: deletedFolderIds.sort() }
}

/** The folders of whoever is signed in. Lists show `sortedFolders` of it. */
export const designFolders = record.shown
export const watchDesignFolders = () => record.follow()
export const syncFolders = (uid: string) => record.sync(uid)

/** Makes a folder behind all others. Null when its name is blank or the device cannot store it. */
export async function createFolder(name: string): Promise<DesignFolder | null> {
  const folderName = normalizeFolderName(name)
  if (!folderName || !signedInUser()) return null
  const folder = newFolder(record.read(), folderName)
  return (await record.change((state) => withFolder(state, folder))) ? folder : null
}

/** Null when the new name is blank, or the folder is gone. */
export async function renameFolder(id: string, name: string): Promise<DesignFolder | null> {
  const folderName = normalizeFolderName(name)
  const folder = record.read().folders.get(id)
  if (!folderName || !folder) return null
  if (folder.name === folderName) return folder
  const renamed = { ...folder, name: folderName, lastUpdated: nowAfter(folder.lastUpdated) }
  return (await record.change((state) => withFolder(state, renamed))) ? renamed : null
}

/** Deletes the folder alone: its designs are then in none. */
export async function deleteFolder(id: string): Promise<void> {
  await record.change((state) => (state.folders.has(id) ? withoutFolder(state, id) : state))
}
