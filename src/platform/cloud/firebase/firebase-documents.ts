/*
 * Implements the document service on Firestore and keeps the SDK's own types inside. Data to be
 * written and values in queries are translated to Firestore's types, snapshots are translated
 * back, and SDK errors become cloud errors. Reads without a source may be answered from the
 * persistent cache, whereas the source 'server' insists on a response from the server.
 */
import type { FirebaseApp } from 'firebase/app'
import {
  arrayRemove,
  arrayUnion,
  CACHE_SIZE_UNLIMITED,
  collection,
  connectFirestoreEmulator,
  type DocumentReference,
  type DocumentSnapshot,
  deleteDoc,
  deleteField,
  doc,
  documentId,
  FieldPath,
  type Firestore,
  type SetOptions as FirestoreSetOptions,
  getCountFromServer,
  getDoc,
  getDocFromServer,
  getDocs,
  getDocsFromServer,
  initializeFirestore,
  limit,
  onSnapshot,
  orderBy,
  persistentLocalCache,
  persistentMultipleTabManager,
  type Query,
  type QueryConstraint,
  query,
  runTransaction,
  serverTimestamp,
  setDoc,
  startAfter,
  Timestamp,
  updateDoc,
  where,
} from 'firebase/firestore'
import {
  type CloudDocument,
  type CloudDocuments,
  type CloudQuery,
  type CloudRecord,
  CloudTime,
  FieldChange,
  type ReadSource,
  type SetOptions,
} from '../cloud'
import { readableDocuments } from '../readable-documents'
import { toCloudError, withCloudErrors } from './firebase-error'

/** The address of a test server may contain the user to act as: "http://ann@127.0.0.1:8080". */
export function firebaseDocuments(app: FirebaseApp, testServer?: string): CloudDocuments {
  // Firestore throws on an undefined field unless told to ignore it. The unlimited size keeps old
  // documents from being cleared out of the cache, and the tab manager lets several open tabs
  // share it.
  const store = initializeFirestore(app, {
    ignoreUndefinedProperties: true,
    localCache: persistentLocalCache({
      cacheSizeBytes: CACHE_SIZE_UNLIMITED,
      tabManager: persistentMultipleTabManager(),
    }),
  })
  if (testServer) {
    const { hostname, port, username } = new URL(testServer)
    // Must come before the first request, because a Firestore instance cannot change its server
    // once it is in use.
    connectFirestoreEmulator(store, hostname, Number(port), {
      mockUserToken: username ? { user_id: username, sub: username } : undefined,
    })
  }
  const at = (path: string) => doc(store, path)

  // A document that does not exist is no error: it comes back with `data` null.
  async function get(path: string, source?: ReadSource): Promise<CloudDocument> {
    const read = source === 'server' ? getDocFromServer : getDoc
    return toDocument(await withCloudErrors(() => read(at(path))))
  }

  return {
    // The SDK makes the id on the device; no request is sent and nothing is stored in 'ids'.
    newId: () => doc(collection(store, 'ids')).id,

    get,
    /**
     * Reads each document by itself: access rules may allow reading a document by its id, but not the whole collection.
     */
    getAll: (name, ids, source) => readableDocuments(ids.map((id) => get(`${name}/${id}`, source))),

    async query(asked, source) {
      const read = source === 'server' ? getDocsFromServer : getDocs
      return (await withCloudErrors(() => read(toQuery(store, asked)))).docs.map(toDocument)
    },

    async count(asked) {
      return (await withCloudErrors(() => getCountFromServer(toQuery(store, asked)))).data().count
    },

    set: (path, data, options) =>
      withCloudErrors(() => setDoc(at(path), toFields(data), toSetOptions(data, options))),
    // Fails when the document does not exist, unlike `set`. Firestore reads a dot in a field name
    // here as a path into a map.
    update: (path, fields) => withCloudErrors(() => updateDoc(at(path), toFields(fields))),
    delete: (path) => withCloudErrors(() => deleteDoc(at(path))),

    // The SDK may run `work` again when a document it has read changes meanwhile, so `work` should
    // have no effects outside the transaction. Firestore also requires all reads to come before
    // the first write.
    transaction: (work) =>
      withCloudErrors(() =>
        runTransaction(store, (transaction) =>
          work({
            get: async (path) => toDocument(await withCloudErrors(() => transaction.get(at(path)))),
            // Writes are only collected here and sent together once `work` has finished. `void`
            // drops the transaction that the SDK returns for chaining.
            set: (path, data, options) =>
              void transaction.set(at(path), toFields(data), toSetOptions(data, options)),
            update: (path, fields) => void transaction.update(at(path), toFields(fields)),
            delete: (path) => void transaction.delete(at(path)),
          }),
        ),
      ),

    // With metadata changes included, `next` is also called when only the state of the data
    // changes: a write made here arrives first with `hasPendingWrites` true, and again with false
    // once the server has confirmed it.
    watch: (path, next, failed) =>
      onSnapshot(
        at(path) as DocumentReference,
        { includeMetadataChanges: true },
        (snapshot) => next(toDocument(snapshot)),
        (error) => failed(toCloudError(error)),
      ),
  }
}

function toQuery(store: Firestore, asked: CloudQuery): Query {
  const constraints: QueryConstraint[] = (asked.where ?? []).map(([field, comparison, value]) =>
    where(field, comparison, toFirestore(value)),
  )
  if (asked.orderBy) {
    const { field, descending, after } = asked.orderBy
    const direction = descending ? 'desc' : 'asc'
    // The id breaks ties, so a page can end between equal values. If documents a and b both have
    // the value 5, continuing after 5 and a starts with b. The cursor gives one value for each
    // ordering, in the same sequence.
    constraints.push(orderBy(field, direction), orderBy(documentId(), direction))
    if (after) constraints.push(startAfter(toFirestore(after.value), after.id))
  }
  // Compares with undefined so that a limit of 0 reaches the SDK and is not taken for no limit.
  if (asked.limit !== undefined) constraints.push(limit(asked.limit))
  return query(collection(store, asked.collection), ...constraints)
}

/**
 * Take a stored { a: { x: 1, y: 2 }, b: 3 } and new data { a: { x: 5 } }. Without merging, { a: {
 * x: 5 } } is left. With `true`, y and b stay too. With 'whole fields', a is replaced as a whole
 * and b stays. `FieldPath` keeps a name that contains a dot from being read as a path.
 */
function toSetOptions(data: CloudRecord, { merge = false }: SetOptions = {}): FirestoreSetOptions {
  return merge === 'whole fields'
    ? { mergeFields: Object.keys(data).map((name) => new FieldPath(name)) }
    : { merge }
}

function toDocument(snapshot: DocumentSnapshot): CloudDocument {
  // A server time that is still pending would read as null; the estimate gives a local time until
  // the server has set the real one.
  const fields = snapshot.data({ serverTimestamps: 'estimate' })
  return {
    id: snapshot.id,
    data: fields ? (fromFirestore(fields) as CloudRecord) : null,
    fromCache: snapshot.metadata.fromCache,
    hasPendingWrites: snapshot.metadata.hasPendingWrites,
  }
}

/**
 * Accepts plain objects only. Rebuilding an instance of a class from its entries would strip it of
 * its class, so other instances pass through unchanged.
 */
const isMap = (value: unknown): value is CloudRecord =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

const mapFields = (fields: CloudRecord, change: (value: unknown) => unknown): CloudRecord =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, change(value)]))

function fromFirestore(value: unknown): unknown {
  if (value instanceof Timestamp) return new CloudTime(value.seconds, value.nanoseconds)
  if (Array.isArray(value)) return value.map(fromFirestore)
  return isMap(value) ? mapFields(value, fromFirestore) : value
}

const toFields = (fields: CloudRecord): CloudRecord => mapFields(fields, toFirestore)

/**
 * Reverses `fromFirestore` and also turns a `FieldChange` into the SDK's instruction. It descends
 * into lists and maps, so a time deep inside a record is converted as well.
 */
function toFirestore(value: unknown): unknown {
  if (value instanceof CloudTime) return new Timestamp(value.seconds, value.nanoseconds)
  if (value instanceof FieldChange) return toFieldValue(value)
  if (Array.isArray(value)) return value.map(toFirestore)
  return isMap(value) ? toFields(value) : value
}

function toFieldValue({ kind, items }: FieldChange) {
  switch (kind) {
    case 'serverTime':
      return serverTimestamp()
    case 'delete':
      return deleteField()
    case 'arrayUnion':
      // Items are converted as well, since Firestore compares them with the stored ones: a
      // `CloudTime` has to become a `Timestamp` to match.
      return arrayUnion(...items.map(toFirestore))
    case 'arrayRemove':
      return arrayRemove(...items.map(toFirestore))
  }
}
