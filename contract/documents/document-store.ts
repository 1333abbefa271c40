/*
 * Holds documents in a map from their full resource name to fields and times, and asks the access
 * rules before it reads, queries or writes. Fields are kept as stored values and turned into wire
 * values on the way out. A commit works on a copy of the map, which takes the place of the old one
 * once no write has been refused; then the listeners run. The map uses full names, while the rules
 * see only the path below "documents/".
 */
import { type CloudQuery, FieldChange } from '../../src/platform/cloud/cloud'
import { mayAsk, mayRead, mayWrite, type Visitor } from '../../src/platform/cloud/local/access-rules'
import { queryDocuments } from '../../src/platform/cloud/local/query-documents'
import { type StoredMap, type StoredValue, withFieldAt } from '../../src/platform/cloud/local/stored-values'
import { fromWire, fromWireFields, toWireFields, type WireFields, type WireValue } from './wire-values'

export interface WireDocument {
  readonly name: string
  readonly fields: WireFields
  readonly createTime: string
  readonly updateTime: string
}

interface KeptDocument {
  readonly fields: StoredMap
  readonly createTime: string
  readonly updateTime: string
}

/**
 * One change that the server works out itself: the time of the commit, or elements added to or
 * removed from an array.
 */
interface Transform {
  readonly fieldPath: string
  readonly setToServerValue?: string
  readonly appendMissingElements?: { readonly values?: readonly WireValue[] }
  readonly removeAllFromArray?: { readonly values?: readonly WireValue[] }
}

/**
 * A write names its document in `update`, `delete` or `verify`. `currentDocument` holds what must
 * be true of the document beforehand.
 */
export interface WireWrite {
  readonly update?: { readonly name: string; readonly fields?: WireFields }
  readonly updateMask?: { readonly fieldPaths?: readonly string[] }
  readonly updateTransforms?: readonly Transform[]
  readonly delete?: string
  readonly verify?: string
  readonly currentDocument?: { readonly exists?: boolean; readonly updateTime?: string }
}

/** Codes of gRPC, with the words that HTTP answers carry. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    readonly status: string,
  ) {
    super(status)
  }
}

const notFound = () => new Refusal(5, 'NOT_FOUND')
const changedMeanwhile = () => new Refusal(9, 'FAILED_PRECONDITION')
const forbidden = () => new Refusal(7, 'PERMISSION_DENIED')

/**
 * "projects/p/databases/d/documents/users/ann" becomes "users/ann", and the bare root becomes "".
 */
const root = /^projects\/[^/]+\/databases\/[^/]+\/documents\/?/
export const pathOf = (name: string) => name.replace(root, '')

/** Documents in memory, written and asked for in Firestore's own terms, under the rules of the product. */
export class DocumentStore {
  private documents = new Map<string, KeptDocument>()
  private readonly listeners = new Set<() => void>()
  private lastTime = 0

  /**
   * Returns the function that ends the subscription.
   */
  onChange(listener: () => void): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /** Never the same time twice: a document's time tells whether it changed. */
  now(): string {
    // A second call within millisecond 1000 gives 1001, so the time may run slightly ahead of the
    // clock.
    this.lastTime = Math.max(Date.now(), this.lastTime + 1)
    return new Date(this.lastTime).toISOString().replace('Z', '000000Z') // as exact as the SDK sends it back
  }

  read(visitor: Visitor, name: string): WireDocument | null {
    // Asked before the lookup, so a forbidden document is refused whether it exists or not.
    if (!mayRead(visitor, pathOf(name))) throw forbidden()
    const kept = this.documents.get(name)
    return kept ? { ...kept, name, fields: toWireFields(kept.fields) } : null
  }

  ask(visitor: Visitor, query: CloudQuery, database: string): WireDocument[] {
    if (!mayAsk(visitor, query)) throw forbidden()
    const start = `${database}/${query.collection}/`
    // Keeps only direct children of the collection. For "users", the document "users/ann" stays,
    // while "users/ann/designs/1" has a further slash and is left out.
    const found = [...this.documents]
      .filter(([name]) => name.startsWith(start) && !name.slice(start.length).includes('/'))
      .map(([name, { fields }]) => ({ id: name.slice(start.length), fields }))
    // Reads each result again by its name, which also applies the rule for single documents: one
    // that the visitor may not read refuses the whole query.
    return queryDocuments(found, query).map(({ id }) => this.read(visitor, start + id)!)
  }

  /** All writes or none. */
  commit(visitor: Visitor, writes: readonly WireWrite[] = []) {
    const updateTime = this.now()
    // The writes go into this copy, so a refusal halfway leaves the kept documents untouched.
    // Later writes of the same commit see the results of earlier ones.
    const documents = new Map(this.documents)
    for (const write of writes) {
      const name = write.update?.name ?? write.delete ?? write.verify!
      const before = documents.get(name)
      const { exists, updateTime: expected } = write.currentDocument ?? {}
      // A document that should exist but doesn't is NOT_FOUND. One that should be absent, or has
      // another update time than expected, is FAILED_PRECONDITION.
      if (exists === true && !before) throw notFound()
      if (exists === false && before) throw changedMeanwhile()
      if (expected && expected !== before?.updateTime) throw changedMeanwhile()
      // A verification has done its work once the conditions above hold. It changes nothing and
      // needs no right to write.
      if (write.verify) continue
      const after = write.delete ? null : fieldsAfter(write, before?.fields ?? {}, new Date(updateTime))
      // The rules see null as the state before a creation and as the state after a deletion.
      if (!mayWrite(visitor, pathOf(name), before?.fields ?? null, after)) throw forbidden()
      if (after)
        documents.set(name, { fields: after, createTime: before?.createTime ?? updateTime, updateTime })
      else documents.delete(name)
    }
    // Replaced before the listeners run, because they read the store again at once. They are
    // called from a copy of the set, so one that subscribes or leaves meanwhile does not disturb
    // the loop.
    this.documents = documents
    for (const listener of [...this.listeners]) listener()
    const resultOf = ({ setToServerValue }: Transform) =>
      setToServerValue ? { timestampValue: updateTime } : { nullValue: 'NULL_VALUE' }
    // One result per write and, within it, one per transform, in the order they came. Only the
    // server's time has a value to report.
    const writeResults = writes.map(({ updateTransforms = [] }) => {
      return { updateTime, transformResults: updateTransforms.map(resultOf) }
    })
    return { commitTime: updateTime, writeResults }
  }
}

/**
 * With a mask, only the masked paths of the earlier fields change, and a masked path without a
 * given value is deleted: { a: 1, b: 2 } with the mask a, b and the given { a: 3 } becomes { a: 3
 * }. Without a mask, the given fields replace the whole document.
 */
function fieldsAfter(write: WireWrite, before: StoredMap, now: Date): StoredMap {
  const given = fromWireFields(write.update?.fields)
  const masked = (write.updateMask?.fieldPaths ?? []).map((path): [string[], unknown] => {
    const steps = stepsOf(path)
    return [steps, fieldAt(given, steps) ?? FieldChange.delete]
  })
  const transformed = (write.updateTransforms ?? []).map((transform): [string[], unknown] => [
    stepsOf(transform.fieldPath),
    changeOf(transform),
  ])
  // Transforms come last, so they work on the values that the mask has just set.
  return [...masked, ...transformed].reduce(
    (fields, [steps, value]) => withFieldAt(fields, steps, value, now),
    write.updateMask ? before : given,
  )
}

/**
 * A transform without array elements counts as the time of the server.
 */
function changeOf({ appendMissingElements, removeAllFromArray }: Transform): FieldChange {
  if (appendMissingElements)
    return FieldChange.arrayUnion(...(appendMissingElements.values ?? []).map(fromWire))
  if (removeAllFromArray) return FieldChange.arrayRemove(...(removeAllFromArray.values ?? []).map(fromWire))
  return FieldChange.serverTime
}

/** "map.`a.b`.c" leads over three steps. */
const stepsOf = (path: string): string[] =>
  [...path.matchAll(/`((?:\\.|[^`\\])*)`|[^.]+/g)].map(([plain, quoted]) =>
    quoted === undefined ? plain : quoted.replace(/\\(.)/g, '$1'),
  )

/**
 * A step into a missing map gives undefined instead of throwing.
 */
const fieldAt = (fields: StoredMap, steps: readonly string[]): StoredValue | undefined =>
  steps.reduce<StoredValue | undefined>((value, step) => (value as StoredMap | undefined)?.[step], fields)
