import { normalizeCloudTimestamps } from '../basics/cloud-time'
import { longAgo } from '../basics/date-time'
import { perObject } from '../basics/per-object'
import { isRecord, readTime, type StoredRecord } from '../basics/record-readers'
import type { Watchable } from '../basics/store'
import type { CloudDocument, Condition } from '../platform/cloud/cloud'
import { CloudTime } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { documentsByIds } from '../platform/cloud/documents-by-ids'
import { newestOf } from '../platform/cloud/sync-times'
import { log } from '../platform/log'
import { type StoreBoxName, storeBox } from '../platform/storage/boxes'
import { dropCachedPictures } from '../services/picture-cache'

/** A kind of public document. Screens show this device's copies, which a sync updates from the cloud. */
export interface PublicKind {
  /** The name of the cloud collection and of the box. */
  readonly name: 'designers' | 'collections'
  readonly isPublic: Condition
  /** The prefix of its cached pictures. */
  readonly pictures: string
}

/** The changes in the cloud since a time. */
interface PublicChanges {
  /** Documents that this device does not have in this version. */
  readonly changed: readonly CloudDocument[]
  readonly newest: Date
}

export async function publicChangesSince(
  { name, isPublic }: PublicKind,
  since: Date,
): Promise<PublicChanges> {
  const where: readonly Condition[] = [isPublic, ['lastUpdated', '>', CloudTime.fromDate(since)]]
  const documents = await cloud().documents.query({ collection: name, where }, 'server')
  const timeOf = (record: unknown) => readTime(isRecord(record) && record.lastUpdated, longAgo).getTime()
  const changed = documents.filter(({ id, data }) => timeOf(data) !== timeOf(storeBox(name).get(id)))
  return { changed, newest: newestOf(documents.map(({ data }) => readTime(data?.lastUpdated, longAgo))) }
}

/** Stores documents and drops the cached pictures of their earlier versions. */
export async function storePublicCopies(
  kind: PublicKind,
  documents: readonly CloudDocument[],
): Promise<void> {
  if (documents.length === 0) return
  await dropCachedPictures(...documents.map(({ id }) => kind.pictures + id))
  const copies = documents.map(({ id, data }) => [
    id,
    normalizeCloudTimestamps(data!, { maps: true, lists: false }),
  ])
  await storeBox(kind.name).change({ put: Object.fromEntries(copies) })
}

/** Fetches documents again, even if they have not changed. Returns their number. */
export async function refreshPublicCopies(kind: PublicKind, ids: readonly string[]): Promise<number> {
  let count = 0
  for await (const documents of documentsByIds(kind.name, ids)) {
    await storePublicCopies(kind, documents)
    count += documents.length
  }
  return count
}

/** The ids of copies that are no longer public. Comparing the counts first usually avoids fetching the list. */
export async function withdrawnCopies({ name, isPublic }: PublicKind): Promise<readonly string[]> {
  const all = { collection: name, where: [isPublic] }
  if ((await cloud().documents.count(all)) >= storeBox(name).size) return []
  const publicIds = new Set((await cloud().documents.query(all, 'server')).map(({ id }) => id))
  return storeBox(name)
    .keys()
    .filter((id) => !publicIds.has(id))
}

export async function removePublicCopies(kind: PublicKind, ids: readonly string[]): Promise<void> {
  if (ids.length === 0) return
  log(`Found ${ids.length} deleted ${kind.name}. Removing from local storage.`)
  await dropCachedPictures(...ids.map((id) => kind.pictures + id))
  await storeBox(kind.name).delete(...ids)
}

/** The parsed content of a box, for views. Updated when the box changes. Null results are left out. */
export function boxContent<T>(
  name: StoreBoxName,
  read: (id: string, record: StoredRecord) => T | null,
): Watchable<readonly T[]> {
  // Cached by the key list, because a box has a new one after each change.
  const contentOf = perObject((ids: readonly string[]) =>
    ids.flatMap((id) => {
      const record = storeBox(name).get(id)
      return (isRecord(record) && read(id, record)) || []
    }),
  )
  const getState = () => contentOf(storeBox(name).keys())
  return {
    getState,
    subscribe(listener) {
      let before = getState()
      return storeBox(name).watch(() => {
        const last = before
        before = getState()
        listener(before, last)
      })
    },
  }
}
