import { type BoxName, boxNames } from './database'
import { browserDisk, type EntryDisk, memoryDisk } from './entry-disk'
import { EntryStore, plainSeal } from './entry-store'

export type StoreBox = Omit<EntryStore, 'load' | 'reload'>

/** Pictures stay on the disk and are read when needed. */
export interface PictureBox {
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

let disk: EntryDisk = memoryDisk()
let boxes: ReadonlyMap<BoxName, EntryStore> | null = null

export function storeBox(name: StoreBoxName): StoreBox {
  const box = boxes?.get(name)
  if (!box) throw new Error(`The box ${name} is not open yet.`)
  return box
}

export function pictureBox(name: PictureBoxName): PictureBox {
  return {
    get: async <T>(key: string) => (await disk.read(name, key)) as T | undefined,
    keys: () => disk.keys(name),
    put: (key, value) => disk.change(name, { put: new Map([[key, value]]), remove: [] }),
    delete: (...keys) => disk.change(name, { put: new Map(), remove: keys }),
  }
}

export async function openLocalBoxes(on: EntryDisk = browserDisk): Promise<void> {
  const opened = new Map<BoxName, EntryStore>()
  for (const name of boxNames) {
    if (isPictureBox(name)) continue
    const box = new EntryStore(name, on, plainSeal)
    await box.load()
    opened.set(name, box)
  }
  disk = on
  boxes = opened
}

/** Fresh, empty boxes in memory, for tests. */
export function openMemoryBoxes(): Promise<void> {
  return openLocalBoxes(memoryDisk())
}
