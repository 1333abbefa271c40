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
 * Named values, read from memory at once and written behind. A write can be awaited; when it fails, the old
 * value is back, in memory as on the disk. Treat what you read as immutable.
 *
 * What is written under one key keeps its order. A short value does not wait until a long one under another key
 * is sealed.
 */
export class EntryStore {
  #entries = new Map<string, LazyValue>()
  #sortedKeys: readonly string[] | null = null
  #listeners = new Set<() => void>()
  /** The last write or reading of each key that is still on its way. */
  #pending = new Map<string, Promise<void>>()

  constructor(
    readonly name: StoreName,
    private readonly disk: EntryDisk,
    private readonly seal: ValueSeal,
  ) {}

  /** Reads everything, and from then on what other tabs write. */
  async load(): Promise<void> {
    const loadAll = async () => {
      const stored = await this.disk.readAll(this.name)
      const opened = await Promise.all(
        [...stored].map(async ([key, value]) => [key, await this.#open(key, value)] as const),
      )
      this.#entries = new Map(opened.filter((entry): entry is [string, LazyValue] => entry[1] !== null))
      this.#changed()
    }
    const loaded = loadAll()
    this.disk.watchOtherTabs(this.name, (keys) => {
      loaded
        .then(() => this.reload(keys))
        .catch((error) => logError(`What another tab wrote to ${this.name} cannot be read: `, error))
    })
    await loaded
  }

  /** Takes over what the disk holds. What has been written here since is newer and stays. */
  reload(keys: readonly string[]): Promise<void> {
    const known = new Map(keys.map((key) => [key, this.#entries.get(key)]))
    return this.#inTurn(keys, async () => {
      for (const key of keys) {
        const stored = await this.disk.read(this.name, key)
        const value = stored === undefined ? null : await this.#open(key, stored)
        if (this.#entries.get(key) !== known.get(key)) continue
        if (value) this.#entries.set(key, value)
        else this.#entries.delete(key)
      }
      this.#changed()
    })
  }

  get<T = unknown>(key: string): T | undefined {
    return this.#entries.get(key)?.() as T | undefined
  }

  /** Enough for lists: of a large record perhaps only the fields that take little room. */
  glance<T = unknown>(key: string): T | undefined {
    const value = this.#entries.get(key)
    return (value?.shortFields ?? value)?.() as T | undefined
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
  change(change: StoreChange): Promise<void> {
    return EntryStore.changeTogether(new Map([[this, change]]))
  }

  /** The same for several stores of one disk. */
  static changeTogether(changes: ReadonlyMap<EntryStore, StoreChange>): Promise<void> {
    const stores = [...changes].map(([store, change]) => ({ store, ...store.#show(change) }))
    const keysOf = ({ put, remove }: (typeof stores)[number]) => [...remove, ...put.map(([key]) => key)]
    const write = Promise.all(stores.map((part) => part.store.#turnOf(keysOf(part)))).then(async () => {
      const sealed = stores.map(async ({ store, put, remove }) => {
        const values = put.map(async ([key, value]) => [key, await store.seal.seal(value)] as const)
        return [store.name, { put: new Map(await Promise.all(values)), remove }] as const
      })
      await stores[0].store.disk.change(Object.fromEntries(await Promise.all(sealed)))
    })
    for (const part of stores) part.store.#keepTurn(keysOf(part), write)

    const reported = write.catch(async (error) => {
      reportFailedWrite(error)
      await Promise.allSettled(stores.map((part) => part.store.reload(keysOf(part))))
      throw error
    })
    reported.catch(() => {}) // whether or not the caller waits
    return reported
  }

  /** In memory a change counts at once. */
  #show({ put = {}, remove = [] }: StoreChange) {
    const removed = remove.filter((key) => !(key in put))
    for (const key of removed) this.#entries.delete(key)
    for (const [key, value] of Object.entries(put)) this.#entries.set(key, () => value)
    this.#changed()
    return { put: Object.entries(put), remove: removed }
  }

  /** Writes everything again, for a disk that has lost it. */
  writeAnew(): Promise<void> {
    return this.change({ put: Object.fromEntries(this.keys().map((key) => [key, this.get(key)])) })
  }

  watch(listener: () => void): () => void {
    this.#listeners.add(listener)
    return () => this.#listeners.delete(listener)
  }

  /** Settles when everything written rests on the disk, or has failed. */
  async flush(): Promise<void> {
    while (this.#pending.size > 0) await Promise.allSettled(this.#pending.values())
  }

  /** Reads and writes of a key follow each other in the order in which they were asked for. */
  #inTurn(keys: readonly string[], work: () => Promise<void>): Promise<void> {
    const turn = this.#turnOf(keys).then(work)
    this.#keepTurn(keys, turn)
    return turn
  }

  #turnOf(keys: readonly string[]): Promise<unknown> {
    return Promise.allSettled(keys.map((key) => this.#pending.get(key)))
  }

  #keepTurn(keys: readonly string[], turn: Promise<void>) {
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

  #changed() {
    this.#sortedKeys = null
    for (const listener of this.#listeners) listener()
  }
}
