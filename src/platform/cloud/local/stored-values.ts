/*
 * Converts records to plain JSON and back, applies changes to stored fields, and defines the order
 * of stored values. The functions that write fields all end in `withFields`, which copies the map
 * and converts each value with `toStored`; the old fields are never modified. Array changes and
 * queries share `compareValues`, so both have the same idea of equality.
 */
import { type CloudRecord, CloudTime, FieldChange } from '../cloud'
import { CloudError } from '../cloud-error'

/** Values as they are stored: plain JSON. A time is an object with the milliseconds in `__time__`. */
export type StoredValue = null | boolean | number | string | readonly StoredValue[] | StoredMap
export interface StoredMap {
  readonly [field: string]: StoredValue
}

const storedTime = (date: Date): StoredMap => ({ __time__: date.getTime() })

/**
 * Accepts plain objects only. Lists and instances of classes, such as Date, CloudTime and
 * FieldChange, have other prototypes.
 */
const isMap = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value))

export function toRecord(fields: StoredMap): CloudRecord {
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, toCloudValue(value)]))
}

function toCloudValue(value: StoredValue): unknown {
  if (Array.isArray(value)) return value.map(toCloudValue)
  if (!isMap(value)) return value
  return kindOf(value) === 'time' ? CloudTime.fromDate(new Date(Number(value.__time__))) : toRecord(value)
}

/** The stored fields of a new record. */
export function newFields(record: CloudRecord, now: Date): StoredMap {
  return withFields({}, Object.entries(record), now)
}

/** Merges a record into the fields. Nested maps are merged too. */
export function mergedFields(fields: StoredMap, record: CloudRecord, now: Date): StoredMap {
  // An inner map is merged first and is then in stored form, which `withFields` passes through
  // unchanged.
  const changes = Object.entries(record).map(([name, value]): [string, unknown] => {
    const old = fields[name]
    // An empty map replaces the old value: {a: {}} merged into {a: {x: 1}} gives {a: {}}.
    const isJoined = isMap(value) && Object.keys(value).length > 0
    return [name, isJoined ? mergedFields(isMap(old) ? old : {}, value, now) : value]
  })
  return withFields(fields, changes, now)
}

/** Replaces single fields. A dot in a name leads into a nested map. */
export function updatedFields(fields: StoredMap, changes: CloudRecord, now: Date): StoredMap {
  return Object.entries(changes).reduce(
    (changed, [path, value]) => withFieldAt(changed, path.split('.'), value, now),
    fields,
  )
}

/**
 * Copies the maps along the path and keeps their other fields: setting "a.b" to 5 in {a: {b: 1, c:
 * 2}} gives {a: {b: 5, c: 2}}.
 */
function withFieldAt(fields: StoredMap, [name, ...rest]: string[], value: unknown, now: Date): StoredMap {
  if (rest.length === 0) return withFields(fields, [[name, value]], now)
  // A missing or plain value on the way gives place to a map: "a.b" set to 1 in {a: 5} gives {a:
  // {b: 1}}.
  const inner = isMap(fields[name]) ? (fields[name] as StoredMap) : {}
  return { ...fields, [name]: withFieldAt(inner, rest, value, now) }
}

export function withFields(
  fields: StoredMap,
  changes: readonly (readonly [string, unknown])[],
  now: Date,
): StoredMap {
  const next: Record<string, StoredValue> = { ...fields }
  for (const [name, value] of changes) {
    // An undefined value leaves the old field as it is; only `FieldChange.delete` removes it.
    if (value === undefined) continue
    if (value === FieldChange.delete) delete next[name]
    else next[name] = toStored(value, fields[name], now)
  }
  return next
}

function toStored(value: unknown, old: StoredValue | undefined, now: Date): StoredValue {
  if (value instanceof FieldChange) return changedValue(value, old, now)
  if (value instanceof CloudTime) return storedTime(value.toDate())
  if (value instanceof Date) return storedTime(value)
  if (Array.isArray(value)) return value.map((item) => toStoredItem(item, now))
  // The old value is not passed on, so array changes inside this map start from an empty list.
  if (isMap(value)) return newFields(value, now)
  if (value === null || ['boolean', 'number', 'string'].includes(typeof value)) return value as StoredValue
  // Reached by functions, symbols and bigints, and by instances of other classes, such as a Map.
  throw new CloudError('invalid-argument', `A record cannot hold a value of this kind: ${typeof value}.`)
}

function toStoredItem(item: unknown, now: Date): StoredValue {
  if (Array.isArray(item)) throw new CloudError('invalid-argument', 'A list cannot hold a list.')
  if (item instanceof FieldChange) throw new CloudError('invalid-argument', 'A list cannot hold a change.')
  // Undefined becomes null here instead of being skipped, so the other items keep their positions.
  return item === undefined ? null : toStored(item, undefined, now)
}

function changedValue(change: FieldChange, old: StoredValue | undefined, now: Date): StoredValue {
  if (change.kind === 'serverTime') return storedTime(now)
  // A field that is missing or not a list counts as an empty list.
  const list: StoredValue[] = Array.isArray(old) ? [...old] : []
  const isIn = (item: StoredValue, others: readonly StoredValue[]) =>
    others.some((other) => compareValues(item, other) === 0)
  const items = change.items.map((item) => toStoredItem(item, now))
  // Removes every equal item: taking 2 from [1, 2, 2] leaves [1].
  if (change.kind === 'arrayRemove') return list.filter((item) => !isIn(item, items))
  // Checks against the growing list, so repeated new items are added once: [1, 2] with [2, 3, 3]
  // becomes [1, 2, 3].
  for (const item of items) if (!isIn(item, list)) list.push(item)
  return list
}

/**
 * The position is the rank in the sort order: null comes first, maps last.
 */
const kinds = ['null', 'boolean', 'number', 'time', 'string', 'list', 'map']

/**
 * Null and lists are tested first because `typeof` calls both "object". The key `__time__` alone
 * makes a map a time.
 */
export function kindOf(value: StoredValue): string {
  if (value === null) return 'null'
  if (Array.isArray(value)) return 'list'
  if (typeof value !== 'object') return typeof value
  return '__time__' in value ? 'time' : 'map'
}

/** The sort order of query results: by kind first, then by value. */
export function compareValues(a: StoredValue, b: StoredValue): number {
  const kind = kindOf(a)
  // A number against a text gives 2 - 4 = -2, so numbers come first.
  if (kind !== kindOf(b)) return kinds.indexOf(kind) - kinds.indexOf(kindOf(b))
  if (kind === 'list') return compareLists(a as readonly StoredValue[], b as readonly StoredValue[])
  // Entries are sorted by name, so the order in which fields were written does not matter. Times
  // have one entry each and are thus compared by their milliseconds.
  if (kind === 'map' || kind === 'time')
    return compareLists(sortedEntries(a as StoredMap), sortedEntries(b as StoredMap))
  // The cast only satisfies the type: numbers and booleans arrive here too and are compared as
  // such.
  return comparePlain(a as string, b as string)
}

const comparePlain = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0)

const sortedEntries = (map: StoredMap): StoredValue[] =>
  Object.entries(map).sort(([a], [b]) => comparePlain(a, b))

function compareLists(a: readonly StoredValue[], b: readonly StoredValue[]): number {
  // Finds the first position where `b` has ended or differs. If there is none, `a` equals `b` or
  // is its beginning: [1] against [1, 2] gives 1 - 2 = -1, so the shorter list comes first.
  const different = a.findIndex((item, index) => index >= b.length || compareValues(item, b[index]) !== 0)
  if (different < 0) return a.length - b.length
  return different >= b.length ? 1 : compareValues(a[different], b[different])
}
