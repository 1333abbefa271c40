/*
 * Gives the sharing code its document store on top of Firestore's Admin SDK. Data is converted at
 * this border in both directions: `fromFirestore` turns what is read into the application's own
 * types, and `toFields` turns what is written into Firestore's. Both walk through nested maps and
 * arrays, so the calling code deals with `CloudTime` and `FieldChange` only.
 */
import { FieldValue, type Firestore, Timestamp } from 'firebase-admin/firestore'
import type { ServerCall } from '../../src/community/sharing/server/server-call'
import { type CloudRecord, CloudTime, FieldChange, type SetOptions } from '../../src/platform/cloud/cloud'

/** Firestore with the rights of the server: access rules do not apply. */
export function adminDocuments(store: Firestore): ServerCall['documents'] {
  return {
    // `doc()` without a path makes up a random id locally. Nothing is written to the collection
    // `ids`.
    newId: () => store.collection('ids').doc().id,

    // Firestore may run `work` again when another write collides with it, so `work` should change
    // nothing outside the transaction. It must also finish its reads before its first write.
    transaction: (work) =>
      store.runTransaction((transaction) =>
        work({
          async get(path) {
            const found = await transaction.get(store.doc(path))
            const fields = found.data()
            return {
              id: found.id,
              data: fields ? (fromFirestore(fields) as CloudRecord) : null,
              fromCache: false,
              hasPendingWrites: false,
            }
          },
          set: (path, data, options) =>
            void transaction.set(store.doc(path), toFields(data), toSetOptions(data, options)),
          update: (path, fields) => void transaction.update(store.doc(path), toFields(fields)),
          delete: (path) => void transaction.delete(store.doc(path)),
        }),
      ),
  }
}

/**
 * Say a document holds {a: {y: 2}} and the data is {a: {x: 1}}. Merging gives {a: {x: 1, y: 2}},
 * 'whole fields' gives {a: {x: 1}} and keeps other fields, and no merge replaces the whole
 * document.
 */
const toSetOptions = (data: CloudRecord, { merge = false }: SetOptions = {}) =>
  merge === 'whole fields' ? { mergeFields: Object.keys(data) } : { merge }

/**
 * Instances of classes have another prototype, so they are not taken apart as maps.
 */
const isMap = (value: unknown): value is CloudRecord =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype

const mapFields = (fields: CloudRecord, change: (value: unknown) => unknown): CloudRecord =>
  Object.fromEntries(
    Object.entries(fields).flatMap(([name, value]) => (value === undefined ? [] : [[name, change(value)]])),
  )

function fromFirestore(value: unknown): unknown {
  if (value instanceof Timestamp) return new CloudTime(value.seconds, value.nanoseconds)
  if (Array.isArray(value)) return value.map(fromFirestore)
  return isMap(value) ? mapFields(value, fromFirestore) : value
}

const toFields = (fields: CloudRecord): CloudRecord => mapFields(fields, toFirestore)

function toFirestore(value: unknown): unknown {
  if (value instanceof CloudTime) return new Timestamp(value.seconds, value.nanoseconds)
  if (value instanceof FieldChange) return toFieldValue(value)
  if (Array.isArray(value)) return value.map(toFirestore)
  return isMap(value) ? toFields(value) : value
}

function toFieldValue({ kind, items }: FieldChange): FieldValue {
  switch (kind) {
    case 'serverTime':
      return FieldValue.serverTimestamp()
    case 'delete':
      return FieldValue.delete()
    case 'arrayUnion':
      return FieldValue.arrayUnion(...items)
    case 'arrayRemove':
      return FieldValue.arrayRemove(...items)
  }
}
