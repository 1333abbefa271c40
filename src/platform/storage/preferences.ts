/*
 * Keeps small device settings in one `EntryStore` that is read synchronously. It begins on a
 * memory disk, so reads and writes work before `openPreferences` replaces the store.
 */
import { registerStorage } from '../device/page-life'
import { onDatabaseCleared } from './database'
import { type EntryDisk, memoryDisk, openBrowserDisk } from './entry-disk'
import { EntryStore } from './entry-store'
import { plainSeal } from './value-seal'

let preferences = new EntryStore('preferences', memoryDisk(), plainSeal)

// Looks up `preferences` at call time, so a store opened later is the one rewritten.
onDatabaseCleared(() => preferences.rewriteAll())

export const preferenceBox = () => preferences

/** Reads a small setting of this device from memory. */
export function preference<T extends string | number | boolean | readonly string[]>(
  key: string,
): T | undefined {
  return preferences.get<T>(key)
}

export function setPreference(
  key: string,
  value: string | number | boolean | readonly string[],
): Promise<void> {
  return preferences.put(key, value)
}

export function removePreference(key: string): Promise<void> {
  return preferences.delete(key)
}

function flushPreferences(): Promise<void> {
  return preferences.flush()
}

registerStorage(flushPreferences)

export async function openPreferences(on: EntryDisk = openBrowserDisk()): Promise<void> {
  const opened = new EntryStore('preferences', on, plainSeal)
  // Loads before the swap: if this fails, the earlier store stays in use.
  await opened.load()
  preferences = opened
}

export function openMemoryPreferences(): Promise<void> {
  return openPreferences(memoryDisk())
}
