/*
 * Keeps a document store in the browser's IndexedDB, with the fields of each document sealed and
 * the access rules applied in the client. Reads open the sealed fields and ask the rules before
 * they answer. A write is a function from the old fields to the new ones; `commit` runs such
 * functions, first in memory and then in one IndexedDB transaction. Commits run inside
 * `runExclusively`, because they read and write in separate steps. Each commit then announces its
 * paths, which is what makes watchers read again.
 */
import type {
  CloudDocument,
  CloudDocuments,
  CloudQuery,
  CloudRecord,
  CloudTransaction,
  SetOptions,
} from '../cloud'
import { CloudError } from '../cloud-error'
import { randomId } from '../random-id'
import { readableDocuments } from '../readable-documents'
import { mayQuery, mayRead, mayWrite, type Visitor } from './access-rules'
import type { LocalDatabase } from './local-database'
import { type FoundDocument, queryDocuments } from './query-documents'
import { mergedFields, newFields, type StoredMap, toRecord, updatedFields, withFields } from './stored-values'

/** Computes the fields after a write from those before it. Null stands for no document. */
interface Write {
  /**
   * Gets the fields as the commit has left them so far, so a second write to the same path builds
   * on the first. Returning null deletes the document.
   */
  readonly path: string
  readonly change: (before: StoredMap | null, now: Date) => StoredMap | null
}

const maxAttempts = 5

const forbidden = () => new CloudError('permission-denied', 'This belongs to somebody else.')

export function localDocuments(database: LocalDatabase, visitor: () => Visitor): CloudDocuments {
  // Applies no access rules. A missing document has null fields and no version, which `commit`
  // compares like any other version.
  async function read(path: string): Promise<{ fields: StoredMap | null; version?: string }> {
    const { stores, seal } = await database.open()
    const stored = await stores.get('documents', path)
    if (!stored) return { fields: null }
    return { fields: (await seal.open(stored.sealed))() as StoredMap, version: stored.version }
  }

  const readFields = async (path: string) => (await read(path)).fields

  // The rules may look up other documents through `readFields`, which asks for no rights itself.
  // With `get` instead, each lookup would start the rules again.
  async function readAsVisitor(path: string) {
    const found = await read(path)
    if (!(await mayRead(visitor(), path, found.fields, readFields))) throw forbidden()
    return found
  }

  const get = async (path: string) => toDocument(path, (await readAsVisitor(path)).fields)

  async function find(query: CloudQuery): Promise<FoundDocument[]> {
    // The query is judged as a whole before anything is read. The documents it finds are not
    // checked one by one.
    if (!mayQuery(visitor(), query)) throw forbidden()
    const { stores, seal } = await database.open()
    const start = `${query.collection}/`
    const { store } = stores.transaction('documents')
    // Covers the keys that begin with the collection's path. For "designs" these include
    // "designs/a" but also "designs/a/parts/b", whose remainder "a/parts/b" has a slash and is
    // skipped below.
    const range = IDBKeyRange.bound(start, `${start}\uffff`)
    // Both requests belong to one transaction and answer in key order, so `paths[index]` and
    // `documents[index]` are the same document.
    const [paths, documents] = await Promise.all([store.getAllKeys(range), store.getAll(range)])
    const found = paths.map(async (path, index): Promise<FoundDocument[]> => {
      const id = path.slice(start.length)
      if (id.includes('/')) return []
      return [{ id, fields: (await seal.open(documents[index].sealed))() as StoredMap }]
    })
    return queryDocuments((await Promise.all(found)).flat(), query)
  }

  /** Applies all writes or none. Throws "aborted" when a document that was read before has changed since. */
  async function commit(writes: readonly Write[], versionsRead: ReadonlyMap<string, string | undefined>) {
    // One time for the whole commit, so all server times set in it are equal.
    const now = new Date()
    const changed = new Map<string, StoredMap | null>()
    // A document that was missing when read has the version undefined here, so its creation by
    // somebody else also counts as a change.
    for (const [path, version] of versionsRead)
      if ((await read(path)).version !== version) throw new CloudError('aborted')
    for (const { path, change } of writes) {
      // `has` is needed because null is a valid entry: a document deleted earlier in this commit
      // must not be read from the store again.
      const before = changed.has(path) ? changed.get(path)! : (await read(path)).fields
      const after = change(before, now)
      // Nothing has been stored yet, so one refused write leaves the database untouched.
      if (!(await mayWrite(visitor(), path, before, after, readFields))) throw forbidden()
      changed.set(path, after)
    }
    const { stores, seal } = await database.open()
    // Sealing is finished before the transaction opens, because an IndexedDB transaction closes
    // itself while code waits for anything other than its own requests.
    const sealed = await Promise.all(
      [...changed].map(async ([path, fields]) => [path, fields && (await seal.seal(fields))] as const),
    )
    const transaction = stores.transaction('documents', 'readwrite')
    for (const [path, fields] of sealed) {
      // Each put gets a new version, even when the fields are the same, so transactions that read
      // the document before will notice it.
      if (fields) transaction.store.put({ version: randomId(), sealed: fields }, path)
      else transaction.store.delete(path)
    }
    await transaction.done
    // Announced only after the transaction is done, so that a listener that reads at once finds
    // the new state.
    database.announce({ documents: [...changed.keys()] })
  }

  const write = (...writes: Write[]) => database.runExclusively(() => commit(writes, new Map()))

  // Runs `work` again from the start after a conflict, so it may be called up to five times and
  // should have no effects that must happen once. Its writes are only collected until it has
  // finished.
  async function transaction<T>(work: (transaction: CloudTransaction) => Promise<T>): Promise<T> {
    for (let attempt = 1; ; attempt += 1) {
      const versionsRead = new Map<string, string | undefined>()
      const writes: Write[] = []
      const answer = await work({
        async get(path) {
          // The collected writes are not stored yet, so a read after them would return the old
          // fields.
          if (writes.length > 0) throw new CloudError('invalid-argument', 'Read before the first write.')
          const { fields, version } = await readAsVisitor(path)
          versionsRead.set(path, version)
          return toDocument(path, fields)
        },
        set: (path, data, options) => void writes.push(setWrite(path, data, options)),
        update: (path, fields) => void writes.push(updateWrite(path, fields)),
        delete: (path) => void writes.push(deleteWrite(path)),
      })
      try {
        await database.runExclusively(() => commit(writes, versionsRead))
        return answer
      } catch (error) {
        const isAborted = error instanceof CloudError && error.code === 'aborted'
        // Only conflicts are retried. A refusal by the rules or an invalid value is thrown at
        // once, and so is the fifth conflict.
        if (!isAborted || attempt === maxAttempts) throw error
      }
    }
  }

  return {
    newId: randomId,
    get,
    getAll: (collection, ids) => readableDocuments(ids.map((id) => get(`${collection}/${id}`))),
    query: async (query) => (await find(query)).map(({ id, fields }) => toDocument(id, fields)),
    count: async (query) => (await find(query)).length,
    set: async (path, data, options) => write(setWrite(path, data, options)),
    update: async (path, fields) => write(updateWrite(path, fields)),
    delete: async (path) => write(deleteWrite(path)),
    transaction,

    watch(path, next, failed) {
      let isWatched = true
      // Listening starts before the first read, so a change made during that read is not missed.
      const stopListening = database.onNews((news) => {
        if ('documents' in news && news.documents.includes(path)) tell()
      })
      const stop = () => {
        isWatched = false
        stopListening()
      }
      async function tell() {
        try {
          const { fields } = await readAsVisitor(path)
          // The watcher may have been stopped while the document was being read.
          if (isWatched) next(toDocument(path, fields))
        } catch (error) {
          // The first failure is reported and ends the watching.
          if (isWatched) failed(error)
          stop()
        }
      }
      tell()
      return stop
    },
  }
}

/**
 * Accepts a path or a bare id: without a slash, `lastIndexOf` gives -1 and the whole text is the
 * id. A missing document keeps its id and has null data.
 */
function toDocument(path: string, fields: StoredMap | null): CloudDocument {
  return {
    id: path.slice(path.lastIndexOf('/') + 1),
    data: fields && toRecord(fields),
    fromCache: false,
    hasPendingWrites: false,
  }
}

function setWrite(path: string, data: CloudRecord, { merge = false }: SetOptions = {}): Write {
  return {
    path,
    // Without `merge` the old fields are dropped. With {a: {x: 1}} stored and {a: {y: 2}} written,
    // "whole fields" gives {a: {y: 2}}, while the full merge gives {a: {x: 1, y: 2}}.
    change(before, now) {
      if (!merge) return newFields(data, now)
      return merge === 'whole fields'
        ? withFields(before ?? {}, Object.entries(data), now)
        : mergedFields(before ?? {}, data, now)
    },
  }
}

function updateWrite(path: string, fields: CloudRecord): Write {
  return {
    path,
    change(before, now) {
      if (!before) throw new CloudError('not-found', `There is no document ${path}.`)
      return updatedFields(before, fields, now)
    },
  }
}

const deleteWrite = (path: string): Write => ({ path, change: () => null })
