/*
 * Checks that `loadStorageKey` returns the same bytes after the stored form or the wrapping key
 * changes, and fails when no wrapping key fits. Each test starts with a new device in memory, then
 * loads wrapping keys and the storage key from it.
 */
import { expect, test } from 'vitest'
import { memoryDisk } from './entry-disk'
import { EntryStore } from './entry-store'
import { openSecureStorage, readSecureEntry, writeSecureEntry } from './secure-storage'
import { loadStorageKey, unwrapStorageKey } from './storage-key'
import { plainSeal } from './value-seal'
import { loadWrappingKeys } from './wrapping-keys'

const oneKey = 'abcdefghijklmnopqrstuvwxyz012345'
const anotherKey = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ012345'

async function newDevice() {
  const disk = memoryDisk()
  await openSecureStorage(disk)
  return { metadata: new EntryStore('metadata', disk, plainSeal), disk }
}

test('a key in the older plain form is taken over and wrapped', async () => {
  const { metadata, disk } = await newDevice()
  const wrappingKeys = await loadWrappingKeys(disk, oneKey)
  // Bytes 0 to 31: exactly the 32 that a plain key must have to be accepted.
  const bytes = Uint8Array.from({ length: 32 }, (_, index) => index)
  await writeSecureEntry('hive_encryption_key', btoa(String.fromCharCode(...bytes)))
  expect(await loadStorageKey(metadata, wrappingKeys)).toEqual(bytes)
  // Unwrapping throws without the `v2:` marker, so this proves that the stored text was replaced.
  expect(await unwrapStorageKey((await readSecureEntry('hive_encryption_key'))!, wrappingKeys)).toEqual(bytes)
})

test('a deployment that is given a wrapping key later still opens its old devices', async () => {
  const { metadata, disk } = await newDevice()
  const key = await loadStorageKey(metadata, await loadWrappingKeys(disk, ''))
  expect(await loadStorageKey(metadata, await loadWrappingKeys(disk, oneKey))).toEqual(key)
})

test('a wrong wrapping key costs no data', async () => {
  const { metadata, disk } = await newDevice()
  const key = await loadStorageKey(metadata, await loadWrappingKeys(disk, oneKey))
  const wrong = await loadWrappingKeys(disk, anotherKey)
  await expect(loadStorageKey(metadata, wrong)).rejects.toThrow('wrapped with another wrapping key')
  // The failed load has overwritten neither the entry nor its backup, so the right key still opens
  // it.
  expect(await loadStorageKey(metadata, await loadWrappingKeys(disk, oneKey))).toEqual(key)
})
