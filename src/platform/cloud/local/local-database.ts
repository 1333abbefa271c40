import { type DBSchema, type IDBPDatabase, openDB } from 'idb'
import { oneTabAtATime } from '../../storage/one-tab-at-a-time'
import { encryptedSeal, type ValueSeal } from '../../storage/value-seal'

interface LocalSchema extends DBSchema {
  /** Encrypted, by uid. */
  accounts: { key: string; value: unknown }
  /** Encrypted, by path. Each write changes the version. */
  documents: { key: string; value: { readonly version: string; readonly sealed: unknown } }
  files: { key: string; value: Blob }
  /**
   * "signedIn": the uid of the signed-in user. "samples": the version of the public documents. "seal": the encryption
   * key, which scripts cannot export.
   */
  state: { key: 'signedIn' | 'seal' | 'samples'; value: string | CryptoKey }
}

/** What one tab announces to all others, and to itself. */
type LocalNews = { readonly session: true } | { readonly documents: readonly string[] }

interface OpenStores {
  readonly stores: IDBPDatabase<LocalSchema>
  readonly seal: ValueSeal
}

export interface LocalDatabase {
  open(): Promise<OpenStores>
  /** Runs work that reads before it writes. Only one runs at a time, across all tabs. */
  runExclusively<T>(work: () => Promise<T>): Promise<T>
  announce(news: LocalNews): void
  onNews(listener: (news: LocalNews) => void): () => void
}

export function localDatabase(name: string): LocalDatabase {
  let opened: Promise<OpenStores> | null = null
  const forget = () => {
    opened = null
  }
  let last: Promise<unknown> = Promise.resolve()

  const listeners = new Set<(news: LocalNews) => void>()
  const tell = (news: LocalNews) => {
    for (const listener of [...listeners]) listener(news)
  }
  const otherTabs = new BroadcastChannel(name)
  otherTabs.onmessage = (event: MessageEvent<LocalNews>) => tell(event.data)

  return {
    open() {
      if (!opened) {
        opened = openStores(name, forget)
        opened.catch(forget)
      }
      return opened
    },
    runExclusively(work) {
      const turn = last.then(() => oneTabAtATime(name, work))
      last = turn.catch(() => {})
      return turn
    },
    announce(news) {
      otherTabs.postMessage(news)
      tell(news)
    },
    onNews(listener) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
  }
}

/** `closed` is called when the browser has closed the connection, as it does for pages that are inactive for long. */
async function openStores(name: string, closed: () => void): Promise<OpenStores> {
  const stores = await openDB<LocalSchema>(name, 1, {
    upgrade(db) {
      for (const store of ['accounts', 'documents', 'files', 'state'] as const) db.createObjectStore(store)
    },
    // Another tab needs the database for a newer version of the application.
    blocking: () => stores.close(),
    terminated: closed,
  })
  return { stores, seal: encryptedSeal(await oneTabAtATime(`${name}-seal`, () => sealingKey(stores))) }
}

async function sealingKey(stores: IDBPDatabase<LocalSchema>): Promise<CryptoKey> {
  const known = await stores.get('state', 'seal')
  if (known) return known as CryptoKey
  const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await stores.put('state', key, 'seal')
  return key
}
