import type { CloudDocument, ReadSource } from './cloud'
import { cloud } from './current-cloud'

/** The documents of many ids, asked for in tens. What came before a failure stays with the caller. */
export async function* documentsByIds(
  collection: string,
  ids: readonly string[],
  source?: ReadSource,
): AsyncGenerator<readonly CloudDocument[], void> {
  for (let start = 0; start < ids.length; start += 10)
    yield cloud().documents.getAll(collection, ids.slice(start, start + 10), source)
}
