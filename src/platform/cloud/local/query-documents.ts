/*
 * Answers a query in memory over documents that are already loaded. Conditions become tests on
 * stored values, and one comparison function serves both the sorting and the start after a given
 * document. Query values are converted to the stored form first, because `compareValues` only
 * understands that form.
 */
import type { CloudQuery, CloudRecord, Condition } from '../cloud'
import { compareValues, kindOf, newFields, type StoredMap, type StoredValue } from './stored-values'

export interface FoundDocument {
  readonly id: string
  readonly fields: StoredMap
}

/** Returns the documents that match the query, in its order. By default they are sorted by id. */
export function queryDocuments(documents: readonly FoundDocument[], query: CloudQuery): FoundDocument[] {
  const conditions = (query.where ?? []).map(toTest)
  // An explicit order wins over the one implied by a range condition. Documents without the field
  // of the order are left out of the result.
  const order = query.orderBy ?? impliedOrder(query.where ?? [])
  const sign = order?.descending ? -1 : 1
  // Equal values are ordered by id, so the order is always definite. The sign applies to the id
  // too: when descending, "b" comes before "a" among equals.
  const compare = (a: FoundDocument, b: FoundDocument) =>
    sign *
    ((order ? compareValues(a.fields[order.field], b.fields[order.field]) : 0) || compareValues(a.id, b.id))
  // Takes the shape of a found document so that `compare` can place it. Only documents strictly
  // behind it remain, so the one with this id and value is not returned again.
  const last = order?.after && {
    id: order.after.id,
    fields: storedFields({ [order.field]: order.after.value }),
  }
  return documents
    .filter(({ fields }) => conditions.every((test) => test(fields)))
    .filter(({ fields }) => !order || order.field in fields)
    .filter((document) => !last || compare(document, last) > 0)
    .sort(compare)
    .slice(0, query.limit)
}

/** Converts a record to its stored form. */
const storedFields = (record: CloudRecord): StoredMap => newFields(record, new Date())

/** A range condition sorts by its field. */
function impliedOrder(conditions: readonly Condition[]): CloudQuery['orderBy'] {
  // Matches "<", "<=", ">" and ">=". The first such condition decides.
  const range = conditions.find(([, comparison]) => comparison.startsWith('<') || comparison.startsWith('>'))
  return range && { field: range[0] }
}

/**
 * Range tests require equal kinds, because `compareValues` also orders values of different kinds:
 * the text "1" sorts after the number 5 and would otherwise pass as greater.
 */
const tests: Record<Condition[1], (found: StoredValue, asked: StoredValue) => boolean> = {
  '==': (found, asked) => compareValues(found, asked) === 0,
  '<': (found, asked) => kindOf(found) === kindOf(asked) && compareValues(found, asked) < 0,
  '<=': (found, asked) => kindOf(found) === kindOf(asked) && compareValues(found, asked) <= 0,
  '>': (found, asked) => kindOf(found) === kindOf(asked) && compareValues(found, asked) > 0,
  '>=': (found, asked) => kindOf(found) === kindOf(asked) && compareValues(found, asked) >= 0,
  'array-contains': (found, asked) => isAmong(asked, found),
  in: (found, asked) => isAmong(found, asked),
}

const isAmong = (value: StoredValue, list: StoredValue) =>
  Array.isArray(list) && list.some((item) => compareValues(item, value) === 0)

/**
 * A missing field matches no condition, not even a comparison with null.
 */
function toTest([field, comparison, value]: Condition): (fields: StoredMap) => boolean {
  const asked = storedFields({ value }).value
  return (fields) => field in fields && tests[comparison](fields[field], asked)
}
