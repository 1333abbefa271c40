/*
 * Keeps one record per designer about newly published designs, from which the cards take their NEW
 * mark and first slide. After a sync, `processSyncResults` writes fresh records without pictures,
 * then a background pass adds a thumbnail and the design's id to each. Opening a designer's page
 * clears the mark, and records older than a week are deleted. Records are keyed by the designer's
 * id, so a new change replaces the previous one. Partial changes go through `change`, which reads
 * the stored record again before writing.
 */
import { localIsoText } from '../../basics/date-time'
import {
  isRecord,
  readFlag,
  readInt,
  readRecordText,
  readTime,
  type StoredRecord,
} from '../../basics/record-readers'
import { storedDesign } from '../../model/stored-designs'
import { log, logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { getDesignImage } from '../../services/thumbnail-service'
import { type CollectionsSyncResult, getCollectionById } from '../collections/collections-repository'
import { boxContent } from '../public-copies'
import type { DesignersSyncResult } from './designers-repository'

/** What a designer has published since the user last looked. */
export interface DesignerUpdate {
  readonly designerId: string
  /** The number of designs in the last change. */
  readonly newDesignCount: number
  readonly latestThumbnail: Uint8Array | null
  /**
   * Written together with the thumbnail, so it stays null until a picture has been made.
   */
  readonly latestDesignId: string | null
  readonly lastUpdated: Date
  /** True until the user opens the designer's page. */
  readonly hasNewContent: boolean
}

const box = () => storeBox('designer_updates')

/** The updates of all designers, for `useStore`. */
export const designerUpdatesProvider = boxContent('designer_updates', (_, record) => readUpdate(record))

/** Null for a damaged record, which the next update replaces. */
function readUpdate(record: StoredRecord): DesignerUpdate | null {
  const { latestThumbnail } = record
  // The designer's id and a readable time are required, because deletion needs both. The other
  // fields fall back to 0, null or false.
  const lastUpdated = readTime(record.lastUpdated, null)
  if (typeof record.designerId !== 'string' || !lastUpdated) return null
  return {
    designerId: record.designerId,
    newDesignCount: readInt(record.newDesignCount, 0),
    latestThumbnail: latestThumbnail instanceof Uint8Array ? latestThumbnail : null,
    latestDesignId: readRecordText(record.latestDesignId),
    lastUpdated,
    hasNewContent: readFlag(record.hasNewContent),
  }
}

/**
 * The inverse of `readUpdate`. The time is multiplied by 1000 to pass microseconds, as `Date`
 * counts in milliseconds.
 */
const updateRecord = (update: DesignerUpdate): StoredRecord => ({
  designerId: update.designerId,
  newDesignCount: update.newDesignCount,
  latestThumbnail: update.latestThumbnail,
  latestDesignId: update.latestDesignId,
  lastUpdated: localIsoText(update.lastUpdated.getTime() * 1000),
  hasNewContent: update.hasNewContent,
})

/** Called when the designer's page is shown. Does nothing for designers without updates. */
export async function markDesignerViewed(designerId: string): Promise<void> {
  await change(designerId, { hasNewContent: false })
}

/**
 * Merges into the record as it is now. If the user opens the page while a thumbnail is being made,
 * the later picture write keeps `hasNewContent: false`. A missing or damaged record is left alone,
 * so nothing is created here.
 */
async function change(designerId: string, changes: Partial<DesignerUpdate>): Promise<void> {
  const record = box().get(designerId)
  const update = isRecord(record) && readUpdate(record)
  if (update) await box().put(designerId, updateRecord({ ...update, ...changes }))
}

const weekMs = 7 * 24 * 60 * 60 * 1000

/** Called once per start. Deletes updates that are older than a week. */
export async function pruneDesignerUpdates(): Promise<void> {
  const old = designerUpdatesProvider
    .getState()
    .filter((update) => Date.now() - update.lastUpdated.getTime() > weekMs)
  // The check avoids a delete call without keys.
  if (old.length > 0) await box().delete(...old.map((update) => update.designerId))
}

/** Called after a sync of public content. The newest pictures are added one by one once the updates are stored. */
export async function processSyncResults(
  designers: DesignersSyncResult,
  collections: CollectionsSyncResult,
): Promise<void> {
  // Maps a designer's id to the ids of the designs that count as news.
  const news = new Map<string, readonly string[]>()
  for (const id of designers.updatedIds) news.set(id, designIdsForDesigner(id))
  for (const id of collections.updatedIds) {
    const designerId = getCollectionById(id)?.designerId
    // Runs after the designers' loop, so for a designer in both results this list replaces the
    // first one. Collections that are not stored or name no designer are skipped.
    if (designerId) news.set(designerId, collections.affectedDesignIds)
  }
  // Dropping empty lists also guarantees that `addLatestThumbnails` finds a last id.
  const updated = [...news].filter(([, designIds]) => designIds.length > 0)
  if (updated.length === 0) return
  const records = updated.map(([designerId, designIds]) => [
    designerId,
    updateRecord(newUpdate(designerId, designIds)),
  ])
  // Writes all records in one change, and before the thumbnails start, because `change` ignores
  // designers without a record.
  await box().change({ put: Object.fromEntries(records) })
  log(`${updated.length} designers have news`)
  // Not awaited, so the caller does not wait for pictures.
  void addLatestThumbnails(updated)
}

const newUpdate = (designerId: string, designIds: readonly string[]): DesignerUpdate => ({
  designerId,
  newDesignCount: designIds.length,
  latestThumbnail: null,
  latestDesignId: null,
  lastUpdated: new Date(),
  hasNewContent: true,
})

/**
 * Goes through the keys of all stored designs, so the cost grows with the whole box and not with
 * the designer's share.
 */
function designIdsForDesigner(designerId: string): readonly string[] {
  const designs = storeBox('designs')
  return designs.keys().filter((id) => {
    const record = designs.getShortFields(id)
    return isRecord(record) && readRecordText(record.designerId) === designerId
  })
}

async function addLatestThumbnails(
  news: readonly (readonly [designerId: string, designIds: readonly string[]])[],
) {
  // One designer at a time, so the pictures are not all made at once.
  for (const [designerId, designIds] of news) {
    // The last id in the list is taken as the latest.
    const latestDesignId = designIds.at(-1)!
    try {
      const latestThumbnail = await thumbnailOf(latestDesignId)
      if (latestThumbnail) await change(designerId, { latestDesignId, latestThumbnail })
    } catch (error) {
      // Caught inside the loop so that one failed picture does not stop the remaining designers.
      logError(`Error generating thumbnail for design ${latestDesignId}: `, error)
    }
  }
}

/**
 * Null when the design is not stored or the result is not bytes. The record then keeps its null
 * picture and id.
 */
async function thumbnailOf(id: string): Promise<Uint8Array | null> {
  const design = storedDesign(id)
  const picture = design && (await getDesignImage(design, 'whole'))
  return picture instanceof Uint8Array ? picture : null
}
