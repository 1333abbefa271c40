import { openDatabase, type StoreName } from './database'

export interface EntryChange {
  readonly put: ReadonlyMap<string, unknown>
  readonly remove: readonly string[]
}

/** Where entries rest. The browser's database, or plain memory in tests. */
export interface EntryDisk {
  readAll(store: StoreName): Promise<ReadonlyMap<string, unknown>>
  read(store: StoreName, key: string): Promise<unknown>
  keys(store: StoreName): Promise<readonly string[]>
  /** All or nothing. */
  change(store: StoreName, change: EntryChange): Promise<void>
}

export const browserDisk: EntryDisk = {
  async readAll(store) {
    const transaction = (await openDatabase()).transaction(store)
    const [keys, values] = await Promise.all([transaction.store.getAllKeys(), transaction.store.getAll()])
    return new Map(keys.map((key, index) => [String(key), values[index]]))
  },
  async read(store, key) {
    return (await openDatabase()).get(store, key)
  },
  async keys(store) {
    return (await (await openDatabase()).getAllKeys(store)).map(String)
  },
  async change(store, { put, remove }) {
    const transaction = (await openDatabase()).transaction(store, 'readwrite')
    const requests = [
      ...remove.map((key) => transaction.store.delete(key)),
      ...[...put].map(([key, value]) => transaction.store.put(value, key)),
    ]
    await Promise.all([...requests, transaction.done])
  },
}

export function memoryDisk(): EntryDisk {
  const stores = new Map<StoreName, Map<string, unknown>>()
  const entries = (store: StoreName) => {
    const known = stores.get(store) ?? new Map<string, unknown>()
    stores.set(store, known)
    return known
  }
  return {
    readAll: async (store) => new Map(entries(store)),
    read: async (store, key) => entries(store).get(key),
    keys: async (store) => [...entries(store).keys()].sort(),
    change: async (store, { put, remove }) => {
      for (const key of remove) entries(store).delete(key)
      for (const [key, value] of put) entries(store).set(key, structuredClone(value))
    },
  }
}
