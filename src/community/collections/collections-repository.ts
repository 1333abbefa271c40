/*
 * Keeps this device's copies of the collections in a storage box and updates them from the cloud.
 * `getCollectionById` and `getCollectionsByDesigner` read only the box, while the functions that
 * fetch write to it through the helpers for public copies, so callers see new data by reading
 * again. `syncCollections` depends on its order: designs are refreshed before the collections that
 * list them are stored, and the sync time moves last, so a run that fails earlier leaves it
 * unchanged.
 */
import {
  isRecord,
  readFlag,
  readRecordText,
  readTextList,
  type StoredRecord,
} from '../../basics/record-readers'
import { designsOfOthers, refreshPublicDesigns } from '../../library/design-repository'
import { unpublishDeleted } from '../../library/published-copies'
import { cloud } from '../../platform/cloud/current-cloud'
import { lastSyncTime, moveSyncTime } from '../../platform/cloud/sync-times'
import { log, logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { isCurrentUserAdmin } from '../../services/administrators'
import {
  type PublicKind,
  publicChangesSince,
  refreshPublicCopies,
  removePublicCopies,
  storePublicCopies,
  withdrawnCopies,
} from '../public-copies'

/** A group of public designs in display order. */
export class CollectionModel {
  constructor(
    readonly id: string,
    readonly record: StoredRecord,
  ) {}

  /**
   * The getters interpret the stored record at each access. A missing name becomes an empty text,
   * so it can be shown without a check.
   */
  get name() {
    return readRecordText(this.record.name) ?? ''
  }
  get description() {
    return readRecordText(this.record.description)
  }
  get designerId() {
    return readRecordText(this.record.designerId)
  }
  get designIds() {
    return readTextList(this.record.designIds)
  }
  get coverImageUrl() {
    return readRecordText(this.record.coverImageUrl)
  }
  get tags() {
    return readTextList(this.record.tags)
  }
  get isPublic() {
    return readFlag(this.record.isPublic)
  }
}

const collections: PublicKind = {
  name: 'collections',
  isPublic: ['isPublic', '==', true],
  pictures: 'collection_',
}

/** Reads this device's copy. */
export function getCollectionById(id: string): CollectionModel | null {
  // An entry that is not a record counts as absent.
  const record = storeBox('collections').get(id)
  return isRecord(record) ? new CollectionModel(id, record) : null
}

/**
 * An ID without a usable record adds an empty list, so `flatMap` drops it.
 */
const storedCollections = () =>
  storeBox('collections')
    .keys()
    .flatMap((id) => getCollectionById(id) ?? [])

/**
 * Searches only this device. The result can include unpublished collections that
 * `getAllCollections` has stored.
 */
export const getCollectionsByDesigner = (designerId: string) =>
  storedCollections().filter((collection) => collection.designerId === designerId)

/** For administrators: includes unpublished collections. Without a connection, returns this device's copies. */
export async function getAllCollections(): Promise<CollectionModel[]> {
  try {
    await storePublicCopies(
      collections,
      await cloud().documents.query({ collection: 'collections' }, 'server'),
    )
  } catch (error) {
    logError('Error getting all collections: ', error)
  }
  // Reached after success and failure alike, so the result comes from the box and not from the
  // response.
  return storedCollections()
}

/** Fetches collections again. Returns their number; 0 on failure. */
export async function refreshCollectionsByIds(ids: readonly string[]): Promise<number> {
  try {
    return await refreshPublicCopies(collections, ids)
  } catch (error) {
    logError('Error refreshing collections: ', error)
    return 0
  }
}

export interface CollectionsSyncResult {
  readonly updatedIds: readonly string[]
  /** All designs of the updated collections. */
  readonly affectedDesignIds: readonly string[]
}

/** Updates all collections and their designs. Throws when the server cannot be reached. */
export async function syncCollections(): Promise<CollectionsSyncResult> {
  // The start of the run is what `moveSyncTime` receives, because changes made on the server
  // during the run may be missing from its results.
  const startedAt = new Date()
  if (isCurrentUserAdmin()) await unpublishDeleted(new Set(designsOf(storedCollections())))
  const { changed, newest } = await publicChangesSince(collections, lastSyncTime('collections'))
  const updatedIds = changed.map(({ id }) => id)
  const changedCollections = changed.map(({ id, data }) => new CollectionModel(id, data!))
  // Changed collections can share designs: the lists [a, b] and [b, c] give a, b, c, and b is
  // refreshed once.
  const affected = [...new Set(designsOf(changedCollections))]
  // Designs come first, because a stored collection counts as complete.
  await refreshDesignsOfCollections(updatedIds, affected)
  await storePublicCopies(collections, changed)

  // No current designs are passed for withdrawn collections, so their designs count as listed only
  // if another public collection contains them. The copies are removed after this refresh; if it
  // throws, they are still on the device.
  const withdrawn = await withdrawnCopies(collections)
  await refreshDesignsOfCollections(withdrawn)
  await removePublicCopies(collections, withdrawn)
  await moveSyncTime('collections', startedAt, newest)
  log(`Synced ${changed.length} collections with ${affected.length} designs`)
  return { updatedIds, affectedDesignIds: affected }
}

const designsOf = (lists: readonly CollectionModel[]) => lists.flatMap(({ designIds }) => designIds)

/**
 * Refreshes designs when their collections have changed or were deleted: the ones that they contain now, and those that
 * no other collection lists.
 */
async function refreshDesignsOfCollections(
  ids: readonly string[],
  currentDesignIds: readonly string[] = [],
): Promise<void> {
  // Without this check, a sync that finds no changes would still refresh all unlisted designs.
  if (ids.length === 0) return
  // The collections in `ids` are left out because their stored copies may still have the former
  // list of designs.
  const others = storedCollections().filter(({ id, isPublic }) => isPublic && !ids.includes(id))
  const listed = new Set([...designsOf(others), ...currentDesignIds])
  // Suppose `designsOfOthers` gives a, b and c, the changed collection now has only b instead of a
  // and b, and another public one has c. Then c and b are listed, a is not, and the refresh covers
  // b and a.
  const unlisted = designsOfOthers().filter((id) => !listed.has(id))
  await refreshPublicDesigns([...currentDesignIds, ...unlisted], (id) => listed.has(id))
}
