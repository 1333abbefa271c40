import { logError } from '../log'
import type { EntryDisk } from './entry-disk'
import { encryptedSeal, type ValueSeal } from './value-seal'

/*
 * Short secret texts, encrypted with a key that the browser stores and never exports. They are as safe as the user's
 * browser profile.
 */

interface SecureStorage {
  readonly disk: EntryDisk
  readonly seal: ValueSeal
}

let storage: SecureStorage | null = null

export async function openSecureStorage(disk: EntryDisk): Promise<void> {
  if (!crypto.subtle) {
    throw new Error(
      'Browsers let only secure pages encrypt. Open Orvane at an address that begins with https.',
    )
  }
  const key = await browserKey(disk, 'browser_key', { name: 'AES-GCM', length: 256 })
  storage = { disk, seal: encryptedSeal(key) }
}

export async function readSecureEntry(name: string): Promise<string | null> {
  const { disk, seal } = opened()
  const sealed = await disk.read('secrets', name)
  if (sealed === undefined) return null
  try {
    return String((await seal.open(sealed))())
  } catch (error) {
    logError(`The secure entry ${name} cannot be opened and counts as absent: `, error)
    return null
  }
}

export async function writeSecureEntry(name: string, text: string): Promise<void> {
  const { disk, seal } = opened()
  await disk.change({ secrets: { put: new Map([[name, await seal.seal(text)]]) } })
}

/** Returns a key that is created once per browser. Scripts can use it but cannot export it. */
export async function browserKey(
  disk: EntryDisk,
  name: string,
  algorithm: AesKeyGenParams,
): Promise<CryptoKey> {
  const known = await disk.read('secrets', name)
  if (known) return known as CryptoKey
  const key = await crypto.subtle.generateKey(algorithm, false, ['encrypt', 'decrypt'])
  await disk.change({ secrets: { put: new Map([[name, key]]) } })
  return key
}

function opened(): SecureStorage {
  if (!storage) throw new Error('The secure storage is not open yet.')
  return storage
}
