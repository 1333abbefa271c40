/*
 * Gives entry stores one interface to two kinds of storage: the database shared by all tabs, and
 * maps in memory. A change to the database is written in one transaction, or rescued for the next
 * page if this one has lost the database. Afterwards other tabs are told the changed keys but not
 * the values, which they read from the disk themselves.
 */
import { logError } from '../log'
import { type DiskChange, type EntryChange, isDatabaseLost, openDatabase, type StoreName } from './database'
import { rescueChange, restoreRescuedChanges } from './rescued-writes'

/** Where entries are stored: the browser's database, or memory in tests. */
export interface EntryDisk {
  readAll(store: StoreName): Promise<ReadonlyMap<string, unknown>>
  read(store: StoreName, key: string): Promise<unknown>
  keys(store: StoreName): Promise<readonly string[]>
  /** Changes all named stores in one transaction. */
  change(change: DiskChange): Promise<void>
  /** Calls the listener with the keys that another tab has changed in a store. */
  watchOtherTabs(store: StoreName, listener: (keys: readonly string[]) => void): void
}

interface TabNews {
  readonly store: StoreName
  readonly keys: readonly string[]
}

export function openBrowserDisk(): EntryDisk {
  // Starts as soon as the disk is opened. It writes straight to the database, so restored changes
  // are not announced to other tabs. Since errors are caught here, waiting for `rescued` cannot
  // fail.
  const rescued = restoreRescuedChanges(writeToDatabase).catch((error) =>
    logError('What an earlier page could not store is still waiting: ', error),
  )
  const otherTabs = new BroadcastChannel('orvane-storage')
  return {
    async readAll(store) {
      // Without this wait, a store could load entries that a rescued change is about to replace.
      await rescued
      const transaction = (await openDatabase()).transaction(store)
      // Both lists come from one transaction and are sorted by key, so the same index belongs to
      // the same entry. Both requests start before the wait, while the transaction is still
      // active.
      const [keys, values] = await Promise.all([transaction.store.getAllKeys(), transaction.store.getAll()])
      return new Map(keys.map((key, index) => [String(key), values[index]]))
    },
    async read(store, key) {
      return (await openDatabase()).get(store, key)
    },
    async keys(store) {
      return (await (await openDatabase()).getAllKeys(store)).map(String)
    },
    async change(change) {
      try {
        await writeToDatabase(change)
      } catch (error) {
        // A value that cannot be stored is the caller's error. Only a lost database leads to the
        // rescue.
        if (!(await isDatabaseLost())) throw error
        await rescueChange(change)
      }
      // Sent after the write, because a tab that hears of it reads the disk at once and would
      // otherwise find the old value.
      for (const news of newsOf(change)) otherTabs.postMessage(news)
    },
    watchOtherTabs(store, listener) {
      otherTabs.addEventListener('message', ({ data }: MessageEvent<TabNews>) => {
        // All stores share the channel, so news of other stores is skipped.
        if (data.store === store) listener(data.keys)
      })
    },
  }
}

const changedStores = (change: DiskChange) => Object.entries(change) as [StoreName, EntryChange][]

/**
 * Putting `a` and removing `b` in `designs` gives one message for that store with the keys `a` and
 * `b`.
 */
function newsOf(change: DiskChange): TabNews[] {
  return changedStores(change).map(([store, { put, remove = [] }]) => ({
    store,
    keys: [...(put?.keys() ?? []), ...remove],
  }))
}

async function writeToDatabase(change: DiskChange): Promise<void> {
  // The change must name at least one store, as IndexedDB refuses a transaction without any.
  const transaction = (await openDatabase()).transaction(Object.keys(change), 'readwrite')
  const ignore = () => {} // a failed request makes the whole transaction fail
  // Keeps a failure from being reported as unhandled when the catch below throws first. The wait
  // at the end still rejects.
  transaction.done.catch(ignore)
  try {
    for (const [name, { put = new Map(), remove = [] }] of changedStores(change)) {
      const store = transaction.objectStore(name)
      // Removals come before puts, so a key named in both ends up with the new value.
      for (const key of remove) store.delete(key).catch(ignore)
      // A value that cannot be cloned makes `put` throw at once, which leads to the abort. Later
      // failures arrive through `transaction.done`.
      for (const [key, value] of put) store.put(value, key).catch(ignore)
    }
    transaction.commit() // stores the change even if the page closes before the requests have finished
  } catch (error) {
    transaction.abort() // when one value cannot be stored, none is
    throw error
  }
  await transaction.done
}

export function memoryDisk(): EntryDisk {
  const stores = new Map<StoreName, Map<string, unknown>>()
  const entries = (store: StoreName) => {
    const known = stores.get(store) ?? new Map<string, unknown>()
    stores.set(store, known)
    return known
  }
  return {
    // Returns a new map, so later changes do not alter what the caller holds.
    readAll: async (store) => new Map(entries(store)),
    read: async (store, key) => entries(store).get(key),
    // Sorted, because the database also returns its keys in ascending order.
    keys: async (store) => [...entries(store).keys()].sort(),
    change: async (change) => {
      // Clones as IndexedDB does: later changes to the caller's objects have no effect, and a
      // value that cannot be cloned fails before any store is touched.
      const copy = structuredClone(change)
      for (const [store, { put = new Map(), remove = [] }] of changedStores(copy)) {
        for (const key of remove) entries(store).delete(key)
        for (const [key, value] of put) entries(store).set(key, value)
      }
    },
    watchOtherTabs: () => {},
  }
}
