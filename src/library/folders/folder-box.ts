import { readJson } from '../../basics/record-readers'
import { log, logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import {
  type DesignFoldersState,
  foldersStateFromJson,
  foldersToLocalJson,
  noFolders,
} from './design-folders'

/** Where this device keeps the folders of each user. */
const folderPartitionKey = (uid: string) => `design_folders:${uid}`

/** From the time when a device had one user. The first one to come takes these folders over. */
const legacyKey = 'design_folders'

let lastRead = { text: '', state: noFolders }

/** The same state as before when nothing has changed. */
export function loadFolders(uid: string): DesignFoldersState {
  const box = storeBox('settings')
  const key = folderPartitionKey(uid)
  const legacy = box.get(legacyKey)
  if (legacy && !box.get(key)) {
    log(`[DesignFolders] Migrating legacy single-tenant entry → ${key} for user ${uid}`)
    void box.change({ put: { [key]: legacy }, remove: [legacyKey] })
  }
  const text = box.get<string>(key) ?? ''
  if (text !== lastRead.text) lastRead = { text, state: foldersStateFromJson(readJson(text)) }
  return lastRead.state
}

/** False when the device could not store them: then the old ones are back. */
export async function saveFoldersLocally(uid: string, state: DesignFoldersState): Promise<boolean> {
  try {
    await storeBox('settings').put(folderPartitionKey(uid), foldersToLocalJson(state))
    return true
  } catch (error) {
    logError('[DesignFolders] Error saving folders: ', error)
    return false
  }
}
