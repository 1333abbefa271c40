/*
 * Translates a structured query from the wire into a `CloudQuery`. Nested filters become one flat
 * list of conditions, with operators looked up in a table and values converted by `fromWire`. The
 * collection's path is joined from the parent and the first collection named.
 */
import type { CloudQuery, Condition } from '../../src/platform/cloud/cloud'
import { fromWire, type WireValue } from './wire-values'

interface FieldFilter {
  readonly field: { readonly fieldPath: string }
  readonly op: string
  readonly value: WireValue
}

interface Filter {
  readonly fieldFilter?: FieldFilter
  readonly compositeFilter?: { readonly filters: readonly Filter[] }
}

export interface WireQuery {
  readonly from: readonly { readonly collectionId: string }[]
  readonly where?: Filter
  readonly orderBy?: readonly {
    readonly field: { readonly fieldPath: string }
    readonly direction?: string
  }[]
  /**
   * The limit comes as a bare number or wrapped in an object; both are accepted.
   */
  readonly limit?: number | { readonly value: number }
}

const comparisons: Readonly<Record<string, Condition[1]>> = {
  EQUAL: '==',
  LESS_THAN: '<',
  LESS_THAN_OR_EQUAL: '<=',
  GREATER_THAN: '>',
  GREATER_THAN_OR_EQUAL: '>=',
  ARRAY_CONTAINS: 'array-contains',
  IN: 'in',
}

/**
 * The SDK orders by the document's name as well, to settle ties. This is not a field of the
 * document.
 */
const documentName = '__name__'

/** `parent` is the path of the document above the collection, "" at the top. */
export function fromWireQuery(parent: string, query: WireQuery): CloudQuery {
  const filters = query.where ? flatten(query.where) : []
  // Takes the first order by a real field: "rows, __name__" gives rows, and "__name__" alone gives
  // no order.
  const order = query.orderBy?.find(({ field }) => field.fieldPath !== documentName)
  return {
    collection: [parent, query.from[0].collectionId].filter(Boolean).join('/'),
    where: filters.map(
      ({ field, op, value }): Condition => [field.fieldPath, comparisons[op], fromWire(value)],
    ),
    orderBy: order && { field: order.field.fieldPath, descending: order.direction === 'DESCENDING' },
    limit: typeof query.limit === 'object' ? query.limit.value : query.limit,
  }
}

/**
 * A group of a and a group of b and c becomes a, b, c. An empty group adds nothing.
 */
const flatten = ({ fieldFilter, compositeFilter }: Filter): FieldFilter[] =>
  fieldFilter ? [fieldFilter] : (compositeFilter?.filters ?? []).flatMap(flatten)
