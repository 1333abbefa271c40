import { firstCharacters } from '../../basics/characters'
import { longAgo } from '../../basics/date-time'
import { mergeById } from '../../basics/merge-by-id'
import { perObject } from '../../basics/per-object'
import { isRecord, readInt, readRecordText, readTime, type StoredRecord } from '../../basics/record-readers'

/** A folder of the user's own. Each design names the one it lies in under "collectionId". */
export interface DesignFolder {
  readonly id: string
  readonly name: string
  readonly sortOrder: number
  readonly createdAt: Date
  readonly lastUpdated: Date
}

export interface DesignFoldersState {
  readonly folders: ReadonlyMap<string, DesignFolder>
  /** Oldest first. Another device that still has one of these does not bring it back. */
  readonly deletedFolderIds: ReadonlySet<string>
  readonly lastUpdated: Date
}

export const noFolders: DesignFoldersState = {
  folders: new Map(),
  deletedFolderIds: new Set(),
  lastUpdated: longAgo,
}

/** As every list of folders shows them. */
export const sortedFolders = perObject(({ folders }: DesignFoldersState): readonly DesignFolder[] =>
  [...folders.values()].sort(
    (one, other) =>
      one.sortOrder - other.sortOrder || (one.name.toLowerCase() < other.name.toLowerCase() ? -1 : 1),
  ),
)

export const longestFolderName = 60

/** A name as it is stored, or null when nothing would be left of it. */
export function normalizeFolderName(text: string): string | null {
  return firstCharacters(text.trim(), longestFolderName) || null
}

/** The folder that a new name makes, behind all others. */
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

function newFolderId({ folders, deletedFolderIds }: DesignFoldersState): string {
  let id: string
  do id = `fold_${Date.now()}_${Math.floor(Math.random() * 10_000)}`
  while (folders.has(id) || deletedFolderIds.has(id))
  return id
}

function nextFolderSortOrder({ folders }: DesignFoldersState): number {
  return Math.max(-1, ...[...folders.values()].map(({ sortOrder }) => sortOrder)) + 1
}

export function withFolder(state: DesignFoldersState, folder: DesignFolder): DesignFoldersState {
  const folders = new Map(state.folders).set(folder.id, folder)
  return { ...state, folders, lastUpdated: folder.lastUpdated }
}

export function withoutFolder(state: DesignFoldersState, id: string): DesignFoldersState {
  const folders = new Map(state.folders)
  folders.delete(id)
  const deletedFolderIds = capDeletedFolderIds([...state.deletedFolderIds, id])
  return { folders, deletedFolderIds, lastUpdated: new Date() }
}

/** Brings two devices together: the later copy of each folder wins, and what either has deleted stays away. */
export function mergeFolderStates(local: DesignFoldersState, remote: DesignFoldersState): DesignFoldersState {
  const deleted = new Set([...local.deletedFolderIds, ...remote.deletedFolderIds])
  return {
    folders: mergeById(local.folders, remote.folders, deleted),
    deletedFolderIds: capDeletedFolderIds(deleted),
    lastUpdated: new Date(Math.max(Number(local.lastUpdated), Number(remote.lastUpdated))),
  }
}

const capDeletedFolderIds = (ids: Iterable<string>) => new Set([...ids].slice(-100))

export const foldersToLocalJson = (state: DesignFoldersState) => ({
  ...foldersRecord(state),
  lastUpdated: state.lastUpdated.toISOString(),
})

export const foldersRecord = ({ folders, deletedFolderIds }: DesignFoldersState) => ({
  version: 1,
  folders: Object.fromEntries([...folders].map(([id, folder]) => [id, folderToJson(folder)])),
  deletedFolderIds: [...deletedFolderIds],
})

const folderToJson = (folder: DesignFolder): StoredRecord => ({
  ...folder,
  createdAt: folder.createdAt.toISOString(),
  lastUpdated: folder.lastUpdated.toISOString(),
})

/** Reads what this device or the cloud has kept. Folders that cannot be read are left out. */
export function foldersStateFromJson(record: unknown): DesignFoldersState {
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
