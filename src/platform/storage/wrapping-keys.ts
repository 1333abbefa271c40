import { deployment } from '../deployment'
import type { EntryDisk } from './entry-disk'
import { browserKey } from './secure-storage'
import type { WrappingKeys } from './storage-key'

/**
 * Returns the deployment's wrapping key, if it has one, then the key that this browser has created for itself. The
 * second one is still needed after a deployment was given its first key.
 */
export async function loadWrappingKeys(
  disk: EntryDisk,
  configured = deployment.wrappingKey,
): Promise<WrappingKeys> {
  const own = await browserKey(disk, 'wrapping_key', { name: 'AES-CBC', length: 256 })
  return configured ? [await importWrappingKey(configured), own] : [own]
}

async function importWrappingKey(letters: string): Promise<CryptoKey> {
  if (!/^[A-Za-z0-9]{32}$/.test(letters)) {
    throw new Error('The wrapping key of this installation must be 32 letters and digits.')
  }
  return crypto.subtle.importKey('raw', new TextEncoder().encode(letters), 'AES-CBC', false, [
    'encrypt',
    'decrypt',
  ])
}
