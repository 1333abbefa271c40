import { type DBSchema, type IDBPDatabase, openDB } from 'idb'
import type { SocialProvider } from '../cloud'
import type { StoredMap } from './stored-values'

export interface StoredAccount {
  readonly uid: string
  /** Lower case: an address belongs to one account alone. */
  readonly email: string
  readonly displayName: string | null
  readonly password: PasswordHash | null
  readonly provider: SocialProvider | null
}

export interface PasswordHash {
  readonly salt: Uint8Array<ArrayBuffer>
  readonly iterations: number
  readonly hash: Uint8Array<ArrayBuffer>
}

export interface StoredDocument {
  readonly fields: StoredMap
  /** Another one after each write. */
  readonly version: string
}

export interface StoredFile {
  readonly content: Blob
  readonly metadata: Readonly<Record<string, string>>
}

export interface ResetCode {
  readonly uid: string
  readonly expires: Date
}

interface LocalSchema extends DBSchema {
  accounts: { key: string; value: StoredAccount; indexes: { email: string } }
  resetCodes: { key: string; value: ResetCode }
  /** Under "uid": who is signed in. */
  session: { key: string; value: string }
  documents: { key: string; value: StoredDocument }
  files: { key: string; value: StoredFile }
}

/** What one tab tells all others, and itself. */
export type LocalNews = { readonly session: true } | { readonly documents: readonly string[] }

export interface LocalDatabase {
  readonly stores: IDBPDatabase<LocalSchema>
  announce(news: LocalNews): void
  onNews(listener: (news: LocalNews) => void): () => void
}

export async function openLocalDatabase(name: string): Promise<LocalDatabase> {
  const stores = await openDB<LocalSchema>(name, 1, {
    upgrade(db) {
      db.createObjectStore('accounts', { keyPath: 'uid' }).createIndex('email', 'email', { unique: true })
      for (const store of ['resetCodes', 'session', 'documents', 'files'] as const)
        db.createObjectStore(store)
    },
  })
  const listeners = new Set<(news: LocalNews) => void>()
  const tell = (news: LocalNews) => {
    for (const listener of [...listeners]) listener(news)
  }
  const otherTabs = new BroadcastChannel(name)
  otherTabs.onmessage = (event: MessageEvent<LocalNews>) => tell(event.data)
  return {
    stores,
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
