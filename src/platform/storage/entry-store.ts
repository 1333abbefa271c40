import { logError } from '../log'
import type { StoreName } from './database'
import type { EntryDisk } from './entry-disk'
import { reportFailedWrite } from './failed-writes'
import type { LazyValue, ValueSeal } from './value-seal'

export interface StoreChange {
  readonly put?: Readonly<Record<string, unknown>>
  readonly remove?: readonly string[]
}

/**
 * Key-value entries that are read from memory and written to the disk in the background. A write can be awaited. When
 * it fails, the old value is restored. Treat the values as immutable. Writes to the same key keep their order. A short
 * value does not wait until a long one under another key is encrypted.
 */
export class EntryStore {
  #entries = new Map<string, LazyValue>()
  #sortedKeys: readonly string[] | null = null
  #listeners = new Set<() => void>()
  /** The last unfinished read or write of each key. */
  #pending = new Map<string, Promise<void>>()

  constructor(
    readonly name: StoreName,
    private readonly disk: EntryDisk,
    private readonly seal: ValueSeal,
  ) {}

  /** Reads all entries, then follows the changes of other tabs. */
  async load(): Promise<void> {
    const loadAll = async () => {
      const stored = await this.disk.readAll(this.name)
      const opened = await Promise.all(
        [...stored].map(async ([key, value]) => [key, await this.#open(key, value)] as const),
      )
      this.#entries = new Map(opened.filter((entry): entry is [string, LazyValue] => entry[1] !== null))
      this.#notify()
    }
    const loaded = loadAll()
    this.disk.watchOtherTabs(this.name, (keys) => {
      loaded
        .then(() => this.reload(keys))
        .catch((error) => logError(`What another tab wrote to ${this.name} cannot be read: `, error))
    })
    await loaded
  }

  /** Reads these entries from the disk again. Values that were changed here in the meantime are newer and stay. */
  reload(keys: readonly string[]): Promise<void> {
    const known = new Map(keys.map((key) => [key, this.#entries.get(key)]))
    return this.#runInOrder(keys, async () => {
      for (const key of keys) {
        const stored = await this.disk.read(this.name, key)
        const value = stored === undefined ? null : await this.#open(key, stored)
        if (this.#entries.get(key) !== known.get(key)) continue
        if (value) this.#entries.set(key, value)
        else this.#entries.delete(key)
      }
      this.#notify()
    })
  }

  get<T = unknown>(key: string): T | undefined {
    return this.#entries.get(key)?.() as T | undefined
  }

  /** For lists: of a large record it may return only the short fields, which is faster. */
  getShortFields<T = unknown>(key: string): T | undefined {
    const value = this.#entries.get(key)
    return (value?.shortFields ?? value)?.() as T | undefined
  }

  has(key: string): boolean {
    return this.#entries.has(key)
  }

  /** Sorted in ascending order: of keys that begin with a time, the oldest comes first. */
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

  /** Several puts and removals in one transaction. */
  change(change: StoreChange): Promise<void> {
    return EntryStore.changeTogether(new Map([[this, change]]))
  }

  /** Changes several stores on the same disk in one transaction. */
  static changeTogether(changes: ReadonlyMap<EntryStore, StoreChange>): Promise<void> {
    const stores = [...changes].map(([store, change]) => ({ store, ...store.#applyInMemory(change) }))
    const keysOf = ({ put, remove }: (typeof stores)[number]) => [...remove, ...put.map(([key]) => key)]
    const write = Promise.all(stores.map((part) => part.store.#pendingWork(keysOf(part)))).then(async () => {
      const sealed = stores.map(async ({ store, put, remove }) => {
        const values = put.map(async ([key, value]) => [key, await store.seal.seal(value)] as const)
        return [store.name, { put: new Map(await Promise.all(values)), remove }] as const
      })
      await stores[0].store.disk.change(Object.fromEntries(await Promise.all(sealed)))
    })
    for (const part of stores) part.store.#setPending(keysOf(part), write)

    const reported = write.catch(async (error) => {
      reportFailedWrite(error)
      await Promise.allSettled(stores.map((part) => part.store.reload(keysOf(part))))
      throw error
    })
    reported.catch(() => {}) // the caller need not wait for the write
    return reported
  }

  /** Applies a change in memory, before it is written. */
  #applyInMemory({ put = {}, remove = [] }: StoreChange) {
    const removed = remove.filter((key) => !(key in put))
    for (const key of removed) this.#entries.delete(key)
    for (const [key, value] of Object.entries(put)) this.#entries.set(key, () => value)
    this.#notify()
    return { put: Object.entries(put), remove: removed }
  }

  /** Writes all entries again, after the browser has deleted the database. */
  rewriteAll(): Promise<void> {
    return this.change({ put: Object.fromEntries(this.keys().map((key) => [key, this.get(key)])) })
  }

  watch(listener: () => void): () => void {
    this.#listeners.add(listener)
    return () => this.#listeners.delete(listener)
  }

  /** Resolves when all writes are stored or have failed. */
  async flush(): Promise<void> {
    while (this.#pending.size > 0) await Promise.allSettled(this.#pending.values())
  }

  /** Runs work after all earlier reads and writes of these keys. */
  #runInOrder(keys: readonly string[], work: () => Promise<void>): Promise<void> {
    const turn = this.#pendingWork(keys).then(work)
    this.#setPending(keys, turn)
    return turn
  }

  #pendingWork(keys: readonly string[]): Promise<unknown> {
    return Promise.allSettled(keys.map((key) => this.#pending.get(key)))
  }

  #setPending(keys: readonly string[], turn: Promise<void>) {
    const forget = () => {
      for (const key of keys) if (this.#pending.get(key) === turn) this.#pending.delete(key)
    }
    for (const key of keys) this.#pending.set(key, turn)
    turn.then(forget, forget)
  }

  async #open(key: string, stored: unknown): Promise<LazyValue | null> {
    try {
      return await this.seal.open(stored)
    } catch (error) {
      logError(`Entry ${key} of ${this.name} cannot be opened and is left as it is: `, error)
      return null
    }
  }

  #notify() {
    this.#sortedKeys = null
    for (const listener of this.#listeners) listener()
  }
}
