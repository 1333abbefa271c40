/*
 * Opens the application's boxes on a disk and gives access to them by name. Opening loads the
 * unencrypted metadata first, because the key backup and the migration flags lie there, then
 * chooses a seal for each other box and loads its entries. Pictures bypass this and go straight to
 * the disk. The disk, the open boxes and the keys are module state, which a later opening
 * replaces.
 */
import { registerStorage } from '../device/page-life'
import { migrateBoxToEncrypted } from './box-encryption-migration'
import { type BoxName, boxNames, onDatabaseCleared } from './database'
import { type EntryDisk, memoryDisk, openBrowserDisk } from './entry-disk'
import { EntryStore, type StoreChange } from './entry-store'
import { oneTabAtATime } from './one-tab-at-a-time'
import { openSecureStorage } from './secure-storage'
import { loadStorageKey } from './storage-key'
import { encryptedSeal, plainSeal, type ValueSeal } from './value-seal'
import { loadWrappingKeys } from './wrapping-keys'

type StoreBox = Omit<EntryStore, 'load'>

/** Pictures are not held in memory but read from the disk when needed. */
interface PictureBox {
  get<T = unknown>(key: string): Promise<T | undefined>
  keys(): Promise<readonly string[]>
  put(key: string, value: unknown): Promise<void>
  delete(...keys: string[]): Promise<void>
}

const pictureBoxNames = ['thumbnails', 'images_cache'] as const
export type PictureBoxName = (typeof pictureBoxNames)[number]
export type StoreBoxName = Exclude<BoxName, PictureBoxName>

const isPictureBox = (name: BoxName): name is PictureBoxName =>
  (pictureBoxNames as readonly string[]).includes(name)

/** Boxes with private data of the user. */
const encryptedBoxes: readonly BoxName[] = ['designs', 'userProfile', 'personal_designs', 'settings']
/** Private data too, but older versions stored it unencrypted. */
const formerlyPlainBoxes: readonly BoxName[] = ['tutorial_progress', 'bead_inventory']

/**
 * Until `openLocalBoxes` replaces it, picture boxes work on this empty disk in memory, whereas the
 * other boxes throw.
 */
let disk: EntryDisk = memoryDisk()
let boxes: ReadonlyMap<BoxName, EntryStore> = new Map()

export const storeBox = (name: StoreBoxName): StoreBox => openBox(name)

function openBox(name: BoxName): EntryStore {
  const box = boxes.get(name)
  if (!box) throw new Error(`The box ${name} is not open yet.`)
  return box
}

/** Changes several boxes in one transaction. */
export function changeBoxes(changes: Partial<Record<StoreBoxName, StoreChange>>): Promise<void> {
  const named = Object.entries(changes) as [StoreBoxName, StoreChange][]
  // All boxes are looked up before anything changes, so one that is not open throws and leaves the
  // rest untouched.
  return EntryStore.changeTogether(new Map(named.map(([name, change]) => [openBox(name), change])))
}

export function pictureBox(name: PictureBoxName): PictureBox {
  return {
    // Reads the variable `disk` at each call, so a picture box obtained earlier follows a later
    // opening.
    get: async <T>(key: string) => (await disk.read(name, key)) as T | undefined,
    keys: () => disk.keys(name),
    put: (key, value) => disk.change({ [name]: { put: new Map([[key, value]]) } }),
    delete: (...keys) => disk.change({ [name]: { remove: keys } }),
  }
}

export async function openLocalBoxes(on: EntryDisk = openBrowserDisk()): Promise<void> {
  const metadata = new EntryStore('metadata', on, plainSeal)
  const sealOfBox = await oneTabAtATime('orvane-storage-key', async () => {
    // Both must be ready before the seals are chosen: the storage key is looked for in them, and
    // the migration reads its flags from `metadata`.
    await Promise.all([metadata.load(), openSecureStorage(on)])
    return chooseSeals(metadata, on)
  })
  const others = boxNames
    .filter((name) => name !== 'metadata' && !isPictureBox(name))
    .map((name) => new EntryStore(name, on, sealOfBox(name)))
  await Promise.all(others.map((box) => box.load()))

  // Assigned only after every box has loaded, so an opening that fails before this point leaves
  // the earlier disk and boxes in use.
  disk = on
  boxes = new Map([metadata, ...others].map((box) => [box.name as BoxName, box]))
  // Read last, so that keys made during this opening are included.
  encryptionKeys = await on.readAll('secrets')
}

/** The encryption keys. They are held in memory to store them again when the browser has deleted the database. */
let encryptionKeys: ReadonlyMap<string, unknown> = new Map()

onDatabaseCleared(async () => {
  // The keys go first, because the entries rewritten next could not be opened without them.
  // Pictures are not in `boxes`, so this does not bring them back.
  await disk.change({ secrets: { put: encryptionKeys } })
  await Promise.all([...boxes.values()].map((box) => box.rewriteAll()))
})

async function chooseSeals(metadata: EntryStore, on: EntryDisk): Promise<(name: BoxName) => ValueSeal> {
  const bytes = await loadStorageKey(metadata, await loadWrappingKeys(on))
  const key = await crypto.subtle.importKey('raw', bytes, 'AES-GCM', false, ['encrypt', 'decrypt'])
  const encrypted = encryptedSeal(key)
  const seals = new Map(encryptedBoxes.map((name) => [name, encrypted]))
  for (const name of formerlyPlainBoxes) {
    // After a failed migration this is `plainSeal`, so the box opens with its unencrypted entries
    // for this run.
    seals.set(name, await migrateBoxToEncrypted(name, encrypted, metadata, on))
  }
  // Boxes in neither list, such as new ones, stay unencrypted until their name is added to
  // `encryptedBoxes`.
  return (name) => seals.get(name) ?? plainSeal
}

/** Resolves when all changes are stored on the disk. */
export async function flushBoxes(): Promise<void> {
  await Promise.all([...boxes.values()].map((box) => box.flush()))
}

registerStorage(flushBoxes)

/** Opens new, empty boxes in memory, for tests. */
export function openMemoryBoxes(): Promise<void> {
  return openLocalBoxes(memoryDisk())
}
