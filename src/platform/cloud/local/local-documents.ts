import type {
  CloudDocument,
  CloudDocuments,
  CloudQuery,
  CloudRecord,
  CloudTransaction,
  SetOptions,
} from '../cloud'
import { CloudError } from '../cloud-error'
import { mayAsk, mayRead, mayWrite, type Visitor } from './access-rules'
import type { LocalDatabase, StoredDocument } from './local-database'
import { type FoundDocument, queryDocuments } from './query-documents'
import { randomId } from './random-id'
import { mergedFields, newFields, type StoredMap, toRecord, updatedFields, withFields } from './stored-values'

/** One write: the fields after it from those before it, none for a document that does not exist. */
interface Write {
  readonly path: string
  readonly change: (before: StoredMap | null, now: Date) => StoredMap | null
}

const forbidden = () => new CloudError('permission-denied', 'This belongs to somebody else.')

export function localDocuments(database: LocalDatabase, visitor: () => Visitor): CloudDocuments {
  const { stores } = database

  async function read(path: string): Promise<StoredDocument | undefined> {
    if (!mayRead(visitor(), path)) throw forbidden()
    return stores.get('documents', path)
  }

  async function find(query: CloudQuery): Promise<FoundDocument[]> {
    const { collection } = query
    if (!mayAsk(visitor(), query)) throw forbidden()
    const start = `${collection}/`
    const range = IDBKeyRange.bound(start, `${start}\uffff`)
    const transaction = stores.transaction('documents')
    const [keys, values] = await Promise.all([
      transaction.store.getAllKeys(range),
      transaction.store.getAll(range),
    ])
    const found = keys.map((key, index) => ({ id: key.slice(start.length), fields: values[index].fields }))
    return queryDocuments(
      found.filter(({ id }) => !id.includes('/')),
      query,
    )
  }

  /** All writes or none. With `seen`, only if nobody wrote what was read before. */
  async function commit(writes: readonly Write[], seen?: ReadonlyMap<string, string | undefined>) {
    const transaction = stores.transaction('documents', 'readwrite')
    const { store } = transaction
    const now = new Date()
    try {
      for (const [path, version] of seen ?? [])
        if ((await store.get(path))?.version !== version) throw new CloudError('aborted')
      for (const { path, change } of writes) {
        const before = (await store.get(path))?.fields ?? null
        const after = change(before, now)
        if (!mayWrite(visitor(), path, before, after)) throw forbidden()
        if (after) await store.put({ fields: after, version: randomId() }, path)
        else await store.delete(path)
      }
      await transaction.done
    } catch (error) {
      transaction.done.catch(() => {}) // the reason is already on its way
      transaction.abort()
      throw error
    }
    database.announce({ documents: writes.map(({ path }) => path) })
  }

  async function transaction<T>(work: (transaction: CloudTransaction) => Promise<T>): Promise<T> {
    for (let attempt = 1; ; attempt += 1) {
      const seen = new Map<string, string | undefined>()
      const writes: Write[] = []
      const answer = await work({
        async get(path) {
          if (writes.length > 0) throw new CloudError('invalid-argument', 'Read before the first write.')
          const stored = await read(path)
          seen.set(path, stored?.version)
          return toDocument(path, stored?.fields)
        },
        set: (path, data, options) => void writes.push(setting(path, data, options)),
        update: (path, fields) => void writes.push(updating(path, fields)),
        delete: (path) => void writes.push(deleting(path)),
      })
      try {
        await commit(writes, seen)
        return answer
      } catch (error) {
        if (!(error instanceof CloudError && error.code === 'aborted') || attempt === 5) throw error
      }
    }
  }

  return {
    newId: randomId,
    get: async (path) => toDocument(path, (await read(path))?.fields),
    query: async (query) => (await find(query)).map(({ id, fields }) => toDocument(id, fields)),
    count: async (query) => (await find(query)).length,
    set: (path, data, options) => commit([setting(path, data, options)]),
    update: (path, fields) => commit([updating(path, fields)]),
    delete: (path) => commit([deleting(path)]),
    transaction,

    watch(path, next, failed) {
      let stopped = false
      const stop = database.onNews((news) => {
        if ('documents' in news && news.documents.includes(path)) tell()
      })
      const tell = () =>
        read(path).then(
          (stored) => {
            if (!stopped) next(toDocument(path, stored?.fields))
          },
          (error) => {
            if (stopped) return
            stopWatching()
            failed(error)
          },
        )
      const stopWatching = () => {
        stopped = true
        stop()
      }
      tell()
      return stopWatching
    },
  }
}

function toDocument(path: string, fields: StoredMap | undefined): CloudDocument {
  return {
    id: path.slice(path.lastIndexOf('/') + 1),
    data: fields ? toRecord(fields) : null,
    fromCache: false,
    hasPendingWrites: false,
  }
}

function setting(path: string, data: CloudRecord, { merge = false }: SetOptions = {}): Write {
  return {
    path,
    change(before, now) {
      if (!merge) return newFields(data, now)
      return merge === 'whole fields'
        ? withFields(before ?? {}, Object.entries(data), now)
        : mergedFields(before ?? {}, data, now)
    },
  }
}

function updating(path: string, fields: CloudRecord): Write {
  return {
    path,
    change(before, now) {
      if (!before) throw new CloudError('not-found', `There is no document ${path}.`)
      return updatedFields(before, fields, now)
    },
  }
}

const deleting = (path: string): Write => ({ path, change: () => null })
