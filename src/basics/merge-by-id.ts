/**
 * Merges two copies of a collection. The later version of each entry wins, the cloud's when both are equally old.
 * Removed entries stay removed. Local entries come first, in their order.
 */
export function mergeById<T extends { readonly lastUpdated: Date }>(
  local: ReadonlyMap<string, T>,
  remote: ReadonlyMap<string, T>,
  removedIds: ReadonlySet<string>,
): Map<string, T> {
  const merged = new Map(local)
  for (const [id, entry] of remote) {
    const own = local.get(id)
    if (!own || own.lastUpdated <= entry.lastUpdated) merged.set(id, entry)
  }
  for (const id of removedIds) merged.delete(id)
  return merged
}
