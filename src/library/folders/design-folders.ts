/*
 * Holds a user's folders as an immutable state and computes each next state from the one before.
 * Changes return a new state and leave the old one as it was. The ids of deleted folders travel
 * with the state, because a merge needs them to tell a deleted folder from one that the other side
 * has not seen yet. For storage a state becomes JSON with times as ISO text, and reading it back
 * replaces damaged fields with defaults.
 */
import { firstCharacters } from '../../basics/characters'
import { longAgo } from '../../basics/date-time'
import { mergeById } from '../../basics/merge-by-id'
import { perObject } from '../../basics/per-object'
import { isRecord, readInt, readRecordText, readTime, type StoredRecord } from '../../basics/record-readers'

/** A folder created by the user. Each design stores the id of its folder as "collectionId". */
export interface DesignFolder {
  readonly id: string
  readonly name: string
  readonly sortOrder: number
  readonly createdAt: Date
  readonly lastUpdated: Date
}

export interface DesignFoldersState {
  readonly folders: ReadonlyMap<string, DesignFolder>
  /** Oldest first. Keeps other devices from restoring deleted folders. */
  readonly deletedFolderIds: ReadonlySet<string>
  readonly lastUpdated: Date
}

/**
 * Its time is longAgo, so that merging it with a stored state keeps the time of the stored one.
 */
export const noFolders: DesignFoldersState = {
  folders: new Map(),
  deletedFolderIds: new Set(),
  lastUpdated: longAgo,
}

/** In the order in which every list shows them. */
export const sortedFolders = perObject(({ folders }: DesignFoldersState): readonly DesignFolder[] =>
  [...folders.values()].sort(
    (one, other) =>
      one.sortOrder - other.sortOrder || (one.name.toLowerCase() < other.name.toLowerCase() ? -1 : 1),
  ),
)

export const longestFolderName = 60

/** Trims and shortens a name for storage. Null when nothing is left. */
export function normalizeFolderName(text: string): string | null {
  // Trims first, so that leading blanks don't use up the sixty characters. An empty result is
  // falsy and becomes null.
  return firstCharacters(text.trim(), longestFolderName) || null
}

/** Creates a folder after all others. */
export function newFolder(state: DesignFoldersState, name: string): DesignFolder {
  const now = new Date()
  return {
    id: newFolderId(state),
    name,
    sortOrder: nextFolderSortOrder(state),
    createdAt: now,
    lastUpdated: now,
  }
}

/**
 * Draws again while the id is in use. Deleted ids count as used too: a merge would drop a new
 * folder that had one of them.
 */
function newFolderId({ folders, deletedFolderIds }: DesignFoldersState): string {
  let id: string
  do id = `fold_${Date.now()}_${Math.floor(Math.random() * 10_000)}`
  while (folders.has(id) || deletedFolderIds.has(id))
  return id
}

/**
 * The -1 makes the first folder 0. With orders 0 and 5 the next is 6; gaps are not filled.
 */
function nextFolderSortOrder({ folders }: DesignFoldersState): number {
  return Math.max(-1, ...[...folders.values()].map(({ sortOrder }) => sortOrder)) + 1
}

/**
 * Adds a folder or replaces the one with the same id, which keeps its place in the map. The state
 * takes over the folder's time, so a changed folder must come with a new lastUpdated.
 */
export function withFolder(state: DesignFoldersState, folder: DesignFolder): DesignFoldersState {
  const folders = new Map(state.folders).set(folder.id, folder)
  return { ...state, folders, lastUpdated: folder.lastUpdated }
}

/**
 * Notes the id even when this state has no such folder, so that a later merge cannot bring it in.
 */
export function withoutFolder(state: DesignFoldersState, id: string): DesignFoldersState {
  const folders = new Map(state.folders)
  folders.delete(id)
  const deletedFolderIds = capDeletedFolderIds([...state.deletedFolderIds, id])
  return { folders, deletedFolderIds, lastUpdated: new Date() }
}

/** Merges the folders of two devices: the later copy of each folder wins, and deleted folders stay deleted. */
export function mergeFolderStates(local: DesignFoldersState, remote: DesignFoldersState): DesignFoldersState {
  // The merge uses the full union, and only the stored set is cut. With 150 ids all of them keep
  // folders out here, and the last hundred are remembered.
  const deleted = new Set([...local.deletedFolderIds, ...remote.deletedFolderIds])
  return {
    folders: mergeById(local.folders, remote.folders, deleted),
    deletedFolderIds: capDeletedFolderIds(deleted),
    lastUpdated: new Date(Math.max(Number(local.lastUpdated), Number(remote.lastUpdated))),
  }
}

/**
 * Cuts from the front, where the oldest ids stand. Shorter lists stay whole.
 */
const capDeletedFolderIds = (ids: Iterable<string>) => new Set([...ids].slice(-100))

export const foldersToLocalJson = (state: DesignFoldersState) => ({
  ...foldersRecord(state),
  lastUpdated: state.lastUpdated.toISOString(),
})

/**
 * Leaves out the time of the state itself, which foldersToLocalJson adds. A record without it is
 * read back with longAgo.
 */
export const foldersRecord = ({ folders, deletedFolderIds }: DesignFoldersState) => ({
  version: 1,
  folders: Object.fromEntries([...folders].map(([id, folder]) => [id, folderToJson(folder)])),
  deletedFolderIds: [...deletedFolderIds],
})

/**
 * ISO text is in UTC, so a device in another zone reads the same moment.
 */
const folderToJson = (folder: DesignFolder): StoredRecord => ({
  ...folder,
  createdAt: folder.createdAt.toISOString(),
  lastUpdated: folder.lastUpdated.toISOString(),
})

/** Reads folders stored on this device or in the cloud. Skips unreadable ones. */
export function foldersStateFromJson(record: unknown): DesignFoldersState {
  // Anything but a record counts as no folders. Below, the map is keyed by the id inside each
  // entry, not by the entry's own key, and of two entries with one id the later stays.
  if (!isRecord(record)) return noFolders
  const entries = isRecord(record.folders) ? Object.values(record.folders) : []
  const folders = entries.map(folderFromJson).filter((folder) => folder !== null)
  const deleted = Array.isArray(record.deletedFolderIds) ? record.deletedFolderIds : []
  return {
    folders: new Map(folders.map((folder) => [folder.id, folder])),
    deletedFolderIds: capDeletedFolderIds(
      new Set(deleted.map(readRecordText).filter((id): id is string => !!id)),
    ),
    lastUpdated: readTime(record.lastUpdated, longAgo),
  }
}

/**
 * Only the id is indispensable. Without a name, order or time the folder is still kept, so that
 * its designs don't lose it.
 */
function folderFromJson(record: unknown): DesignFolder | null {
  const id = isRecord(record) && readRecordText(record.id)
  if (!id) return null
  return {
    id,
    name: readRecordText(record.name) ?? '',
    sortOrder: readInt(record.sortOrder, 0),
    createdAt: readTime(record.createdAt, longAgo),
    lastUpdated: readTime(record.lastUpdated, longAgo),
  }
}
