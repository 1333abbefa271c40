/** Converts a record to the format of Firestore's REST interface. */
export const typedFields = (record: object) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, typedValue(value)]))

/**
 * Arrays, dates and null also have the type 'object', so they must be tested before the general
 * case. The record { a: 3, b: [1.5] } becomes { a: { integerValue: '3' }, b: { arrayValue: {
 * values: [{ doubleValue: 1.5 }] } } }.
 */
export function typedValue(value: unknown): unknown {
  if (Array.isArray(value)) return { arrayValue: { values: value.map(typedValue) } }
  if (value instanceof Date) return { timestampValue: value.toISOString() }
  if (value === null) return { nullValue: null }
  if (typeof value === 'object') return { mapValue: { fields: typedFields(value) } }
  if (typeof value === 'boolean') return { booleanValue: value }
  if (typeof value === 'number')
    return Number.isInteger(value) ? { integerValue: String(value) } : { doubleValue: value }
  return { stringValue: value }
}
