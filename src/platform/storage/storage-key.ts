import { logError } from '../log'
import type { EntryDisk } from './entry-disk'
import type { EntryStore } from './entry-store'
import { readSecureEntry, writeSecureEntry } from './secure-storage'

const entryName = 'hive_encryption_key'
const backupName = 'hive_key_backup'
const marker = 'v2:'
const keyLength = 32
const vectorLength = 16

type StorageKey = Uint8Array<ArrayBuffer>

/** The first key wraps. The others only unwrap what an earlier configuration of this installation has wrapped. */
export type WrappingKeys = readonly [CryptoKey, ...CryptoKey[]]

/** The storage key exists, but was wrapped with a key that this browser no longer has. */
export class LostStorageKey extends Error {}

/**
 * Metadata that is still valid without the old key. All other metadata refers to entries that can no longer be opened.
 */
const isValidWithoutKey = (name: string) => /^(encryption_migrated|deleted_designs)/.test(name)

/** Makes the next start create a new key. The lost key and the entries encrypted with it stay stored. */
export async function setLostKeyAside(disk: EntryDisk): Promise<void> {
  const lostKey = await disk.read('secrets', entryName)
  const metadata = await disk.readAll('metadata')
  await disk.change({
    secrets: { put: new Map([[`lost_${entryName}`, lostKey]]), remove: [entryName] },
    metadata: {
      put: new Map([[`lost_${backupName}`, metadata.get(backupName)]]),
      remove: [...metadata.keys()].filter((name) => !isValidWithoutKey(name)),
    },
  })
}

/**
 * Returns the 32 bytes that encrypt the boxes: from the secure storage, else from the backup in the metadata box, else
 * new ones. A key that may still open the user's data is never replaced.
 */
export async function loadStorageKey(metadata: EntryStore, wrappingKeys: WrappingKeys): Promise<StorageKey> {
  const stored = await readSecureEntry(entryName)
  if (stored !== null && isWrappedKey(stored)) {
    try {
      const key = await unwrapStorageKey(stored, wrappingKeys)
      await backupStorageKey(metadata, stored)
      return key
    } catch (error) {
      const restored = await restoreFromBackup(metadata, wrappingKeys)
      if (restored) return restored
      throw error
    }
  }
  if (stored !== null) {
    // Older versions stored the key unwrapped.
    const key = decodeStorageKey(stored)
    if (key) {
      await attempt('Storage key format conversion failed: ', () =>
        keepStorageKey(key, metadata, wrappingKeys),
      )
      return key
    }
    logError('Storage key format conversion failed: ', 'the stored text is no key')
  }
  return (await restoreFromBackup(metadata, wrappingKeys)) ?? createStorageKey(metadata, wrappingKeys)
}

async function createStorageKey(metadata: EntryStore, wrappingKeys: WrappingKeys): Promise<StorageKey> {
  const key = crypto.getRandomValues(new Uint8Array(keyLength))
  await keepStorageKey(key, metadata, wrappingKeys)
  return key
}

async function keepStorageKey(key: StorageKey, metadata: EntryStore, wrappingKeys: WrappingKeys) {
  const wrapped = await localKeyBackup(key, wrappingKeys)
  await writeSecureEntry(entryName, wrapped)
  await backupStorageKey(metadata, wrapped)
}

async function restoreFromBackup(
  metadata: EntryStore,
  wrappingKeys: WrappingKeys,
): Promise<StorageKey | null> {
  const backup = metadata.get<string>(backupName)
  if (backup === undefined) return null
  const key = await attempt('Backup key decryption failed: ', () => unwrapStorageKey(backup, wrappingKeys))
  if (key) await attempt('The restored key is not stored: ', () => writeSecureEntry(entryName, backup))
  return key
}

/** Written only once: the oldest entries need the first key. */
async function backupStorageKey(metadata: EntryStore, wrapped: string): Promise<void> {
  if (metadata.has(backupName)) return
  await attempt('The storage key has no backup yet: ', () => metadata.put(backupName, wrapped))
}

/** Logs an error and returns null. The next start tries again. */
async function attempt<T>(failure: string, work: () => Promise<T>): Promise<T | null> {
  try {
    return await work()
  } catch (error) {
    logError(failure, error)
    return null
  }
}

function isWrappedKey(text: string): boolean {
  return text.startsWith(marker)
}

/** The format is "v2:", a new initialization vector, ":", the encrypted key. */
async function localKeyBackup(key: StorageKey, [wrappingKey]: WrappingKeys): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(vectorLength))
  const text = new TextEncoder().encode(base64Of(key))
  const encrypted = await crypto.subtle.encrypt({ name: 'AES-CBC', iv }, wrappingKey, text)
  return `${marker}${base64Of(iv)}:${base64Of(new Uint8Array(encrypted))}`
}

export async function unwrapStorageKey(wrapped: string, wrappingKeys: WrappingKeys): Promise<StorageKey> {
  const [iv, encrypted] = wrappedParts(wrapped).map(bytesOf)
  for (const wrappingKey of wrappingKeys) {
    const key = await readLocalKeyBackup(iv, encrypted, wrappingKey)
    if (key) return key
  }
  throw new LostStorageKey('The storage key was wrapped with another wrapping key.')
}

function wrappedParts(wrapped: string): string[] {
  if (!isWrappedKey(wrapped)) throw new Error('Invalid double-encrypted format: missing marker')
  const parts = wrapped.slice(marker.length).split(':')
  if (parts.length !== 2) {
    throw new Error(`Invalid double-encrypted format: expected 2 parts, got ${parts.length}`)
  }
  return parts
}

/** Null when the key was wrapped with another wrapping key. */
async function readLocalKeyBackup(
  iv: Uint8Array<ArrayBuffer>,
  encrypted: Uint8Array<ArrayBuffer>,
  wrappingKey: CryptoKey,
): Promise<StorageKey | null> {
  try {
    const text = await crypto.subtle.decrypt({ name: 'AES-CBC', iv }, wrappingKey, encrypted)
    return decodeStorageKey(new TextDecoder().decode(text))
  } catch {
    return null
  }
}

function decodeStorageKey(text: string): StorageKey | null {
  try {
    const key = bytesOf(text)
    return key.length === keyLength ? key : null
  } catch {
    return null
  }
}

const base64Of = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))
const bytesOf = (text: string) => Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
