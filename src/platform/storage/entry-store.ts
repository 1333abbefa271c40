import { logError } from '../log'
import type { StoreName } from './database'
import type { EntryDisk } from './entry-disk'

/** Turns values into what rests on the disk, and back. */
export interface ValueSeal {
  seal(value: unknown): Promise<unknown>
  /** Fails when the value cannot be opened: such an entry counts as absent and stays where it is. */
  open(sealed: unknown): Promise<LazyValue>
}

/** A value that is decoded when somebody first asks for it. */
export type LazyValue = () => unknown

export const plainSeal: ValueSeal = {
  seal: async (value) => value,
  open: async (value) => () => value,
}

export interface StoreChange {
  readonly put?: Readonly<Record<string, unknown>>
  readonly remove?: readonly string[]
}

/**
 * Named values, read from memory at once and written behind. A write can be awaited; when it fails, the old
 * value is back, in memory as on the disk. Treat what you read as immutable.
 */
export class EntryStore {
  #entries = new Map<string, LazyValue>()
  #sortedKeys: readonly string[] | null = null
  #listeners = new Set<() => void>()
  #pending: Promise<unknown> = Promise.resolve()

  constructor(
    readonly name: StoreName,
    private readonly disk: EntryDisk,
    private readonly seal: ValueSeal,
    private readonly written: (store: EntryStore, keys: readonly string[]) => void = () => {},
  ) {}

  async load(): Promise<void> {
    const stored = await this.disk.readAll(this.name)
    const opened = await Promise.all(
      [...stored].map(async ([key, value]) => [key, await this.#open(key, value)] as const),
    )
    this.#entries = new Map(opened.filter((entry): entry is [string, LazyValue] => entry[1] !== null))
    this.#changed()
  }

  /** Takes over what another tab has written. */
  async reload(keys: readonly string[]): Promise<void> {
    await this.#pending.catch(() => {})
    for (const key of keys) {
      const stored = await this.disk.read(this.name, key)
      const value = stored === undefined ? null : await this.#open(key, stored)
      if (value) this.#entries.set(key, value)
      else this.#entries.delete(key)
    }
    this.#changed()
  }

  get<T = unknown>(key: string): T | undefined {
    return this.#entries.get(key)?.() as T | undefined
  }

  has(key: string): boolean {
    return this.#entries.has(key)
  }

  /** In ascending order, so that keys that begin with a time are oldest first. */
  keys(): readonly string[] {
    this.#sortedKeys ??= [...this.#entries.keys()].sort()
    return this.#sortedKeys
  }

  values<T = unknown>(): T[] {
    return this.keys().map((key) => this.get<T>(key) as T)
  }

  get size(): number {
    return this.#entries.size
  }

  put(key: string, value: unknown): Promise<void> {
    return this.change({ put: { [key]: value } })
  }

  delete(...keys: string[]): Promise<void> {
    return this.change({ remove: keys })
  }

  /** Several puts and removals as one: all are stored, or none. */
  change({ put = {}, remove = [] }: StoreChange): Promise<void> {
    const before = new Map([...remove, ...Object.keys(put)].map((key) => [key, this.#entries.get(key)]))
    const after = new Map(Object.entries(put).map(([key, value]) => [key, () => value]))
    for (const key of remove) this.#entries.delete(key)
    for (const [key, value] of after) this.#entries.set(key, value)
    this.#changed()

    const write = this.#pending
      .catch(() => {})
      .then(async () => {
        const sealed = await Promise.all(
          Object.entries(put).map(async ([key, value]) => [key, await this.seal.seal(value)] as const),
        )
        await this.disk.change(this.name, {
          put: new Map(sealed),
          remove: remove.filter((key) => !(key in put)),
        })
        this.written(this, [...before.keys()])
      })
    this.#pending = write
    write.catch(() => this.#putBack(before, after))
    return write
  }

  watch(listener: () => void): () => void {
    this.#listeners.add(listener)
    return () => this.#listeners.delete(listener)
  }

  /** Settles when everything written so far rests on the disk, or has failed. */
  async flush(): Promise<void> {
    await this.#pending.catch(() => {})
  }

  #putBack(before: ReadonlyMap<string, LazyValue | undefined>, after: ReadonlyMap<string, LazyValue>) {
    for (const [key, value] of before) {
      if (this.#entries.get(key) !== after.get(key)) continue // written again since
      if (value) this.#entries.set(key, value)
      else this.#entries.delete(key)
    }
    this.#changed()
  }

  async #open(key: string, stored: unknown): Promise<LazyValue | null> {
    try {
      return await this.seal.open(stored)
    } catch (error) {
      logError(`Entry ${key} of ${this.name} cannot be opened and is left as it is: `, error)
      return null
    }
  }

  #changed() {
    this.#sortedKeys = null
    for (const listener of this.#listeners) listener()
  }
}
