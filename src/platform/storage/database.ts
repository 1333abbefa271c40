import { type IDBPDatabase, openDB } from 'idb'
import { log, logError } from '../log'

/** The boxes. Each has its own object store; there are two more for preferences and secrets. */
export const boxNames = [
  'metadata',
  'designs',
  'designers',
  'collections',
  'userProfile',
  'personal_designs',
  'thumbnails',
  'images_cache',
  'tutorial_progress',
  'settings',
  'bead_inventory',
  'designer_updates',
  'color_overrides',
  'brand_offers',
] as const

export type BoxName = (typeof boxNames)[number]
export type StoreName = BoxName | 'preferences' | 'secrets'

export interface EntryChange {
  readonly put?: ReadonlyMap<string, unknown>
  readonly remove?: readonly string[]
}

export type DiskChange = Partial<Record<StoreName, EntryChange>>

let database: Promise<IDBPDatabase> | null = null
let wasOpen = false
let wasTerminated = false
let isLost = false

const restorers = new Set<() => Promise<void>>()

/**
 * Registers a function that runs when the site's data was cleared while the page was open. It stores again what the
 * page still holds in memory.
 */
export function onDatabaseCleared(restore: () => Promise<void>): void {
  restorers.add(restore)
}

const lossListeners = new Set<() => unknown>()

/**
 * Calls the listener once when this page can no longer store anything. Phones close the database of a page in the
 * background, and some browsers do not let that page open it again. This is checked whenever the page becomes visible,
 * before there is something to store.
 */
export function onDatabaseLost(listener: () => unknown): void {
  lossListeners.add(listener)
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') void isDatabaseLost()
  })
}

/** Checks by reading something, because browsers do not always report a closed connection. */
export async function isDatabaseLost(): Promise<boolean> {
  if (!wasOpen) return false
  try {
    await (await openDatabase()).count('metadata')
  } catch {
    wasTerminated = true
    forgetDatabase()
    await openDatabase().catch(() => {})
  }
  return isLost
}

export function openDatabase(): Promise<IDBPDatabase> {
  if (!database) {
    database = connect()
    database.then(handleOpened, handleOpenFailed)
  }
  return database
}

const connect = async () =>
  openDB('orvane', 1, {
    upgrade(db) {
      for (const name of [...boxNames, 'preferences', 'secrets']) db.createObjectStore(name)
      if (wasOpen) setTimeout(restoreAll)
    },
    // A newer version of the application in another tab waits to change the object stores.
    blocking: closeDatabase,
    // Browsers may close the connection of a page that was in the background for long. The next use opens a new one.
    terminated() {
      wasTerminated = true
      forgetDatabase()
    },
  })

function handleOpened(): void {
  wasOpen = true
  wasTerminated = false
}

function handleOpenFailed(): void {
  forgetDatabase()
  if (!wasTerminated || isLost) return
  isLost = true
  for (const listener of lossListeners) setTimeout(listener)
}

async function restoreAll(): Promise<void> {
  log('The data of this site was cleared. What this page holds is stored again.')
  for (const restore of restorers) {
    await restore().catch((error) => logError('Something that was cleared is not stored again: ', error))
  }
}

function closeDatabase(): void {
  void database?.then((open) => open.close())
  forgetDatabase()
}

function forgetDatabase(): void {
  database = null
}
