import { type IDBPDatabase, openDB } from 'idb'
import { log, logError } from '../log'

/** One key-value store for each box, and two more for preferences and secrets. */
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

/** Runs when the site's data was cleared under the open page, to store again what the page still holds. */
export function onDatabaseCleared(restore: () => Promise<void>): void {
  restorers.add(restore)
}

const losses = new Set<() => unknown>()

/**
 * Runs once when this page can store nothing any more: phones end the storage of a page that sleeps, and some browsers
 * give it no new one for as long as it lives. Checked whenever the page becomes visible, before there is something to store.
 */
export function onDatabaseLost(listener: () => unknown): void {
  losses.add(listener)
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') void isDatabaseLost()
  })
}

/** Finds out by reading something: a connection that was cut doesn't always tell. */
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
    database.then(noteOpened, noteRefused)
  }
  return database
}

const connect = async () =>
  openDB('orvane', 1, {
    upgrade(db) {
      for (const name of [...boxNames, 'preferences', 'secrets']) db.createObjectStore(name)
      if (wasOpen) setTimeout(restoreAll)
    },
    // A newer version of the application starts in another tab, and waits until it can change the stores.
    blocking: closeDatabase,
    // Browsers may cut the connection of a page that slept for long. The next use opens a new one.
    terminated() {
      wasTerminated = true
      forgetDatabase()
    },
  })

function noteOpened(): void {
  wasOpen = true
  wasTerminated = false
}

function noteRefused(): void {
  forgetDatabase()
  if (!wasTerminated || isLost) return
  isLost = true
  for (const listener of losses) setTimeout(listener)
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
