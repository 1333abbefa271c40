import { log, logError } from '../log'
import type { BoxName } from './database'
import type { EntryDisk } from './entry-disk'
import type { EntryStore } from './entry-store'
import { plainSeal, type ValueSeal } from './value-seal'

/**
 * Encrypts a box that older versions stored unencrypted, once, and returns the seal to open it with. Entries and flag
 * are written in one transaction. After a failure this run uses the unencrypted entries, and the next start tries
 * again.
 */
export async function migrateBoxToEncrypted(
  name: BoxName,
  seal: ValueSeal,
  metadata: EntryStore,
  disk: EntryDisk,
): Promise<ValueSeal> {
  const flag = `encryption_migrated_v1_${name}`
  if (metadata.get(flag) === true) return seal
  try {
    const plain = await disk.readAll(name)
    if (plain.size > 0) log(`Migrating ${name} to encrypted format...`)
    const sealed = await Promise.all(
      [...plain].map(async ([key, value]) => [key, await seal.seal(value)] as const),
    )
    await disk.change({ [name]: { put: new Map(sealed) }, metadata: { put: new Map([[flag, true]]) } })
    await metadata.reload([flag])
    if (plain.size > 0) log(`Successfully migrated ${name} to encrypted format (${plain.size} entries)`)
    return seal
  } catch (error) {
    logError(`Error migrating ${name}, its entries stay as they are: `, error)
    return plainSeal
  }
}
