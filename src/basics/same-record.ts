/** Deep equality that ignores the order of keys. */
export function isSameRecord(one: unknown, other: unknown): boolean {
  return sortedText(one) === sortedText(other)
}

const sortedText = (record: unknown) => JSON.stringify(record, withSortedKeys)

/**
 * `JSON.stringify` calls this for nested values too, so keys are sorted at every depth, while
 * arrays keep their order and must match in it.
 */
function withSortedKeys(_: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value
  return Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)))
}
