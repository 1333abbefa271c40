/*
 * Converts between Firestore's tagged values and the stored values of the local cloud. Each
 * direction has one function for a value and one for a map of fields, which call each other to
 * reach nested maps. Times are maps of a special kind in the store but have a tag of their own on
 * the wire.
 */
import {
  kindOf,
  type StoredMap,
  type StoredValue,
  storedTime,
} from '../../src/platform/cloud/local/stored-values'

/** A value as Firestore writes it: { stringValue: "red" }, { mapValue: { fields } }. */
export type WireValue = Readonly<Record<string, unknown>>
export type WireFields = Readonly<Record<string, WireValue>>

export const fromWireFields = (fields: WireFields = {}): StoredMap =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, fromWire(value)]))

export function fromWire(wire: WireValue): StoredValue {
  // A wire value has one key, which names its kind.
  const [[kind, value]] = Object.entries(wire)
  switch (kind) {
    case 'nullValue':
      return null
    case 'integerValue':
    case 'doubleValue':
      // Integers arrive as strings: "3" becomes 3.
      return Number(value)
    case 'timestampValue':
      return storedTime(new Date(value as string))
    case 'arrayValue':
      // An empty array may come without `values`, as an empty map may come without `fields`.
      return ((value as { values?: WireValue[] }).values ?? []).map(fromWire)
    case 'mapValue':
      return fromWireFields((value as { fields?: WireFields }).fields)
    case 'booleanValue':
    case 'stringValue':
      return value as boolean | string
    default:
      throw new Error(`The test server knows no ${kind}.`)
  }
}

export const toWireFields = (fields: StoredMap): WireFields =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, toWire(value)]))

function toWire(value: StoredValue): WireValue {
  // Null and arrays are tested first, since `typeof` calls them objects too.
  if (value === null) return { nullValue: 'NULL_VALUE' }
  if (Array.isArray(value)) return { arrayValue: { values: value.map(toWire) } }
  if (typeof value === 'object') {
    const fields = value as StoredMap
    return kindOf(fields) === 'time'
      ? { timestampValue: new Date(Number(fields.__time__)).toISOString() }
      : { mapValue: { fields: toWireFields(fields) } }
  }
  // 3 becomes { integerValue: "3" } and 2.5 becomes { doubleValue: 2.5 }.
  if (typeof value === 'number')
    return Number.isInteger(value) ? { integerValue: String(value) } : { doubleValue: value }
  // The key comes from the type: "red" gives `stringValue`, true gives `booleanValue`.
  return { [`${typeof value}Value`]: value }
}
