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
  isKnown: (state, remote) => isSameRecord(withSortedDeletions(state), withSortedDeletions(remote)),
})

/** Sorts the deleted ids: their order differs between devices, which is no reason for an upload. */
function withSortedDeletions(state: DesignFoldersState) {
  const { folders, deletedFolderIds } = foldersRecord(state)
  return { folders, deletedFolderIds: deletedFolderIds.sort() }
}

/** The folders of the signed-in user. Lists show them in the order of `sortedFolders`. */
export const designFolders = record.shown
export const watchDesignFolders = () => record.follow()
export const syncFolders = (uid: string) => record.sync(uid)

/**
 * Creates a folder after all others. Null when the name is blank, nobody is signed in or the device cannot store it.
 */
export async function createFolder(name: string): Promise<DesignFolder | null> {
  const folderName = normalizeFolderName(name)
  if (!folderName || !signedInUser()) return null
  const folder = newFolder(record.read(), folderName)
  return (await record.change((state) => withFolder(state, folder))) ? folder : null
}

/** Null when the new name is blank, the folder is missing or the device cannot store it. */
export async function renameFolder(id: string, name: string): Promise<DesignFolder | null> {
  const folderName = normalizeFolderName(name)
  const folder = record.read().folders.get(id)
  if (!folderName || !folder) return null
  if (folder.name === folderName) return folder
  const renamed = { ...folder, name: folderName, lastUpdated: nowAfter(folder.lastUpdated) }
  return (await record.change((state) => withFolder(state, renamed))) ? renamed : null
}

/** Deletes only the folder. Its designs become unfiled. */
export async function deleteFolder(id: string): Promise<void> {
  await record.change((state) => (state.folders.has(id) ? withoutFolder(state, id) : state))
}
