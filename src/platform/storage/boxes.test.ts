/*
 * Starts the storage on disks in memory and compares what the boxes return with what the disk
 * holds. Opening the same disk again stands for a restart: it replaces the open boxes and reads
 * everything back. In between, tests remove keys, damage entries or wrap the disk so that writes
 * fail. The open boxes are shared module state, so `storeBox` refers to the disk that was opened
 * last, and the order of openings matters.
 */
import { expect, test, vi } from 'vitest'
import { changeBoxes, openLocalBoxes, storeBox } from './boxes'
import type { DiskChange } from './database'
import { type EntryDisk, memoryDisk } from './entry-disk'
import { watchFailedWrites } from './failed-writes'
import { readSecureEntry, writeSecureEntry } from './secure-storage'
import { LostStorageKey, setLostKeyAside } from './storage-key'

const keyEntry = 'hive_encryption_key'
const design = { name: 'Midnight Peyote', rows: 3 }

/**
 * The returned disk holds a key, its backup, the migration flags and one sealed design. Its boxes
 * stay open, so a test can still change them before it opens the disk again.
 */
async function deviceWithDesign(): Promise<EntryDisk> {
  const disk = memoryDisk()
  await openLocalBoxes(disk)
  await storeBox('designs').put('d1', design)
  return disk
}

/**
 * Removes only the entry in `secrets`. The backup in `metadata` stays, and the next opening can
 * restore the key from it.
 */
const forgetSecureKey = (disk: EntryDisk) => disk.change({ secrets: { remove: [keyEntry] } })

test('the first start makes a key and keeps it wrapped, with a backup', async () => {
  await openLocalBoxes(memoryDisk())
  const wrapped = await readSecureEntry(keyEntry)
  expect(wrapped).toMatch(/^v2:.{89}$/)
  expect(storeBox('metadata').get('hive_key_backup')).toBe(wrapped)
  expect(storeBox('metadata').get('encryption_migrated_v1_bead_inventory')).toBe(true)
  expect(storeBox('metadata').get('encryption_migrated_v1_tutorial_progress')).toBe(true)
})

test('the disk does not show what a design holds', async () => {
  const disk = await deviceWithDesign()
  const bytes = (await disk.read('designs', 'd1')) as Uint8Array
  expect(new TextDecoder('latin1').decode(bytes)).not.toContain('Peyote')
})

test('a lost key comes back from its backup', async () => {
  const disk = await deviceWithDesign()
  const wrapped = await readSecureEntry(keyEntry)
  await forgetSecureKey(disk)
  await openLocalBoxes(disk)
  expect(storeBox('designs').get('d1')).toEqual(design)
  expect(await readSecureEntry(keyEntry)).toBe(wrapped)
})

test('a damaged key comes back from its backup', async () => {
  const disk = await deviceWithDesign()
  await writeSecureEntry(keyEntry, 'v2:a:b:c')
  await openLocalBoxes(disk)
  expect(storeBox('designs').get('d1')).toEqual(design)
})

test('a damaged key without a backup stops the start and is not replaced', async () => {
  const disk = await deviceWithDesign()
  await storeBox('metadata').delete('hive_key_backup')
  await writeSecureEntry(keyEntry, 'v2:a:b:c')
  await expect(openLocalBoxes(disk)).rejects.toThrow(
    'Invalid double-encrypted format: expected 2 parts, got 3',
  )
  // The damaged text must survive the failed start. A new key in its place could not open the
  // designs that are already sealed.
  expect(await readSecureEntry(keyEntry)).toBe('v2:a:b:c')
})

test('a key that is lost for good is set aside: a new start has room, and forgets nothing that was deleted', async () => {
  const disk = await deviceWithDesign()
  await storeBox('metadata').change({ put: { deleted_designs: ['d0'], last_user_sync: 'today' } })
  const sealed = await disk.read('designs', 'd1')
  // The backup is the same wrapped text as the key entry, so without the wrapping key neither of
  // them can be opened.
  await disk.change({ secrets: { remove: ['wrapping_key'] } })
  await expect(openLocalBoxes(disk)).rejects.toThrow(LostStorageKey)

  await setLostKeyAside(disk)
  await openLocalBoxes(disk)
  // The old design is missing from the box, yet its sealed bytes lie unchanged on the disk.
  expect([storeBox('designs').size, await disk.read('designs', 'd1')]).toEqual([0, sealed])
  expect(storeBox('metadata').get('deleted_designs')).toEqual(['d0'])
  expect(storeBox('metadata').has('last_user_sync')).toBe(false)
})

test('an entry that the key cannot open counts as absent and stays stored', async () => {
  const disk = await deviceWithDesign()
  // These bytes were never sealed with the key, so AES-GCM refuses them when the box is loaded.
  const damaged = new Uint8Array(40)
  await disk.change({ designs: { put: new Map([['d2', damaged]]) } })
  await openLocalBoxes(disk)
  expect(storeBox('designs').keys()).toEqual(['d1'])
  expect(await disk.read('designs', 'd2')).toEqual(damaged)
})

const beads = new Map<string, unknown>([
  ['1', { code: 'DB0001', grams: 5 }],
  ['2', { code: 'DB0010', grams: 7.5 }],
])

test('an inventory in plain form is encrypted once', async () => {
  const disk = memoryDisk()
  await disk.change({ bead_inventory: { put: beads } })
  await openLocalBoxes(disk)
  expect(await disk.read('bead_inventory', '1')).toBeInstanceOf(Uint8Array)
  // The flag makes this second start skip the migration. Sealing the sealed bytes again would
  // return bytes here instead of the beads.
  await openLocalBoxes(disk)
  expect(storeBox('bead_inventory').values()).toEqual([...beads.values()])
})

test('an inventory that cannot be encrypted now is used as it is, and encrypted at the next start', async () => {
  const disk = memoryDisk()
  await disk.change({ bead_inventory: { put: beads } })
  const failing = {
    ...disk,
    // Refuses just the changes that touch the inventory. The migration writes entries and flag in
    // one change, so the flag is not stored either, and the next start tries again.
    change: async (change: DiskChange) => {
      if (change.bead_inventory) throw new Error('stopped half-way')
      return disk.change(change)
    },
  }
  await openLocalBoxes(failing)
  expect(storeBox('bead_inventory').values()).toEqual([...beads.values()])
  expect(await disk.readAll('bead_inventory')).toEqual(beads)

  await openLocalBoxes(disk)
  expect(await disk.read('bead_inventory', '1')).toBeInstanceOf(Uint8Array)
  expect(storeBox('bead_inventory').values()).toEqual([...beads.values()])
})

test('a full disk keeps the old value and says so', async () => {
  const disk = await deviceWithDesign()
  // Reading still works, and the flags from the first start spare this opening the migration
  // writes. The refused `put` is therefore what the listener hears of.
  const full = { ...disk, change: () => Promise.reject(new DOMException('no room', 'QuotaExceededError')) }
  await openLocalBoxes(full)
  const heard = vi.fn()
  const stop = watchFailedWrites(heard)
  await expect(storeBox('designs').put('d1', { name: 'Larger' })).rejects.toThrow('no room')
  stop()
  expect(storeBox('designs').get('d1')).toEqual(design)
  expect(heard).toHaveBeenCalledWith('disk-full')
})

test('a change of several boxes is stored in all of them, or in none', async () => {
  const disk = await deviceWithDesign()
  const put = { put: { d2: design } }
  await changeBoxes({ designs: put, personal_designs: put })
  await openLocalBoxes(disk)
  expect([storeBox('designs').get('d2'), storeBox('personal_designs').get('d2')]).toEqual([design, design])

  const change = changeBoxes({
    designs: { remove: ['d1', 'd2'] },
    metadata: { put: { gone: () => 'no value' } },
  })
  // Checked before the promise settles: a change shows in memory at once. The function in
  // `metadata` cannot be stored, so the write fails and both boxes return to their earlier state.
  expect(storeBox('designs').size).toBe(0)
  await expect(change).rejects.toThrow()
  expect(storeBox('designs').keys()).toEqual(['d1', 'd2'])
  expect(storeBox('metadata').has('gone')).toBe(false)
})

test('the short fields of a record are read without the long ones', async () => {
  const disk = memoryDisk()
  await openLocalBoxes(disk)
  const record = {
    beads: Array(999).fill('ff0000'),
    name: 'Zickzack\nmit Fransen',
    rows: 3,
    notes: undefined,
  }
  await storeBox('designs').change({ put: { large: record, small: design } })
  await openLocalBoxes(disk)
  // The 999 beads are left out, while the name keeps its line break. `small` has no long field and
  // comes back whole.
  expect(storeBox('designs').getShortFields('large')).toEqual({ name: record.name, rows: 3 })
  expect(storeBox('designs').getShortFields('small')).toEqual(design)
  // `toEqual` treats `notes: undefined` like a missing field, so this holds whether or not the
  // field itself was stored.
  expect(storeBox('designs').get('large')).toEqual(record)
  expect(storeBox('designs').getShortFields('none')).toBeUndefined()
})
