import type { CloudDocument, ReadSource } from './cloud'
import { cloud } from './current-cloud'

/** Reads many documents by id, ten at a time. Batches that were yielded before a failure stay usable. */
export async function* documentsByIds(
  collection: string,
  ids: readonly string[],
  source?: ReadSource,
): AsyncGenerator<readonly CloudDocument[], void> {
  for (let start = 0; start < ids.length; start += 10)
    yield cloud().documents.getAll(collection, ids.slice(start, start + 10), source)
}
