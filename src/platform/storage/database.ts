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

let database: Promise<IDBPDatabase> | null = null
let wasOpen = false

const restorers = new Set<() => Promise<void>>()

/** Runs when the site's data was cleared under the open page, to store again what the page still holds. */
export function onDatabaseCleared(restore: () => Promise<void>): void {
  restorers.add(restore)
}

export function openDatabase(): Promise<IDBPDatabase> {
  database ??= openDB('orvane', 1, {
    upgrade(db) {
      for (const name of [...boxNames, 'preferences', 'secrets']) db.createObjectStore(name)
      if (wasOpen) setTimeout(restoreAll)
    },
    // A newer version of the application starts in another tab, and waits until it can change the stores.
    blocking: closeDatabase,
    // Browsers may cut the connection of a page that slept for long. The next use opens a new one.
    terminated: forgetDatabase,
  })
  database.then(() => (wasOpen = true), forgetDatabase)
  return database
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
