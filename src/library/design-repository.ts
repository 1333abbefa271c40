import { localIsoText } from '../basics/date-time'
import { isRecord, type StoredRecord } from '../basics/record-readers'
import { DesignDocument } from '../model/design-document'
import { boxesOfDesign, storedDesign } from '../model/stored-designs'
import type { ReadSource } from '../platform/cloud/cloud'
import { CloudError } from '../platform/cloud/cloud-error'
import { cloud } from '../platform/cloud/current-cloud'
import { documentsByIds } from '../platform/cloud/documents-by-ids'
import { signedInUser } from '../platform/cloud/session'
import { log, logError } from '../platform/log'
import { changeBoxes, type StoreBoxName, storeBox } from '../platform/storage/boxes'
import { isCurrentUserAdmin } from '../services/administrators'
import { deleteThumbnails } from '../services/thumbnail-service'
import type { GridSize } from '../stitch/templates/shaped-grids'
import {
  deletedDesignIds,
  isPublishedCopy,
  mergeFromCloud,
  metadataAfterDeleting,
  metadataAfterSaving,
  nextSavedAt,
} from './design-copies'
import { removeDesignsFromCloud, uploadDesigns, uploadSingleDesign } from './design-uploads'
import { beadsSavedAtOf, savesUpTo } from './merge-copies'
import { tryUnpublish } from './published-copies'

/** The part of a stored design that lists show. Its beads stay packed until `storedDesign` reads them. */
export type DesignSummary = { readonly id: string } & Pick<
  DesignDocument,
  | 'name'
  | 'rows'
  | 'columns'
  | 'stitchStyle'
  | 'tags'
  | 'createdAt'
  | 'designerId'
  | 'collectionId'
  | 'origin'
  | 'lastUpdated'
>

/** The designs of the signed-in user, newest first. */
export const getPersonalDesigns = () =>
  summariesOf('personal_designs', signedInUser()?.uid ?? null).sort(
    (one, other) => other.createdAt.getTime() - one.createdAt.getTime(),
  )

/** The designs of this designer that are stored on this device. */
export const getDesignsByDesigner = (designerId: string) => summariesOf('designs', designerId)

function summariesOf(boxName: StoreBoxName, owner: string | null): DesignSummary[] {
  const box = storeBox(boxName)
  return box.keys().flatMap((id) => {
    try {
      const record = box.getShortFields(id)
      const design = isRecord(record) ? DesignDocument.fromMap(record) : null
      return design && design.designerId === owner ? [summaryOf(id, design)] : []
    } catch (error) {
      logError(`Error mapping design ${id}: `, error)
      return []
    }
  })
}

export function summaryOf(id: string, design: DesignDocument): DesignSummary {
  const { name, rows, columns, stitchStyle, tags, createdAt, lastUpdated } = design
  const { designerId, collectionId, origin } = design
  const shape = { name, rows, columns, stitchStyle }
  return { id, ...shape, tags, createdAt, lastUpdated, designerId, collectionId, origin }
}

interface FoundDesigns {
  readonly designs: readonly DesignDocument[]
  /** The error of the cloud request, because of which designs may be missing. Null when it succeeded. */
  readonly failure: unknown
}

/** Returns the designs that are on this device, followed by those that are only in the cloud. */
export async function getDesignsByIds(ids: readonly string[]): Promise<FoundDesigns> {
  const designs = ids.map(storedDesign).filter((design) => design !== null)
  const missing = ids.filter((id) => !storedDesign(id))
  try {
    for await (const id of fetchDesigns(missing)) designs.push(storedDesign(id)!)
    return { designs, failure: null }
  } catch (failure) {
    logError('Error fetching designs by IDs from Firebase: ', failure)
    return { designs, failure }
  }
}

/** The ids of designs by other people that are stored on this device, including public copies. */
export function designsOfOthers(): readonly string[] {
  const localDesigners: readonly unknown[] = [signedInUser()?.uid, 'local_user', undefined]
  const isOwn = (id: string) =>
    storeBox('personal_designs').has(id) ||
    localDesigners.includes(storeBox('designs').getShortFields<StoredRecord>(id)?.designerId)
  return storeBox('designs')
    .keys()
    .filter((id) => isPublishedCopy(id) || !isOwn(id))
}

/**
 * Fetches designs again that are or were public. A design that the cloud does not return is removed from this device,
 * unless it still exists and a public collection lists it. The user's own designs are never removed. Throws when the
 * cloud cannot be reached.
 */
export async function refreshPublicDesigns(
  ids: readonly string[],
  isListed: (id: string) => boolean,
): Promise<void> {
  const received = new Set<string>()
  for await (const id of fetchDesigns(ids, 'server')) received.add(id)
  const isOnlyCached = (id: string) => storeBox('designs').has(id) && !storeBox('personal_designs').has(id)
  for (const id of ids.filter((id) => !received.has(id) && isOnlyCached(id))) {
    if (isListed(id) && !(await isMissingInCloud(id))) continue
    await storeBox('designs').delete(id)
    await deleteThumbnails([id])
  }
}

async function isMissingInCloud(id: string): Promise<boolean> {
  try {
    return (await cloud().documents.get(`designs/${id}`, 'server')).data === null
  } catch (error) {
    if (error instanceof CloudError && error.code === 'permission-denied') return false
    throw error
  }
}

/** Stores designs from the cloud on this device and yields their ids. Skips designs that were deleted here. */
async function* fetchDesigns(ids: readonly string[], source?: ReadSource): AsyncGenerator<string> {
  const deleted = new Set(deletedDesignIds())
  const wanted = ids.filter((id) => !deleted.has(id))
  for await (const documents of documentsByIds('designs', wanted, source)) {
    await mergeFromCloud(documents)
    for (const { id } of documents) yield id
  }
}

/** Stores a design as the user's own; a new design gets an id. Returns it as stored. */
export async function saveDesign(design: DesignDocument): Promise<DesignDocument> {
  const uid = signedInUser()?.uid
  const id = design.id || cloud().documents.newId()
  const saved = design.with({ id, designerId: uid ?? 'local_user', ...timesForSave(id) })
  const put = { put: { [id]: saved.data } }
  await changeBoxes({
    designs: put,
    ...(uid && { personal_designs: put }),
    metadata: { put: metadataAfterSaving(id) },
  })
  log(`✅ Design saved successfully with ID: ${id}`)
  return saved
}

export const deleteDesign = (id: string): Promise<void> => deleteDesigns([id])

/**
 * Deletes designs and their pictures on this device, and in the background also in the cloud. Throws when the device
 * cannot delete them; then none is deleted.
 */
export async function deleteDesigns(ids: readonly string[]): Promise<void> {
  const remove = { remove: ids }
  try {
    await changeBoxes({
      designs: remove,
      personal_designs: remove,
      metadata: { put: metadataAfterDeleting(ids) },
    })
    log(`🗑️ Design ${ids.join(', ')} removed from designsBox`)
  } catch (error) {
    logError('Error deleting design: ', error)
    throw new Error(`Failed to delete design: ${error instanceof Error ? error.message : error}`)
  }
  await deleteThumbnails(ids)
  void removeDesignsFromCloud(ids)
  if (isCurrentUserAdmin()) for (const id of ids) void tryUnpublish(id)
}

export const assignDesignToFolder = (id: string, folderId: string | null): Promise<void> =>
  assignDesignsToFolder([id], folderId)

/** Moves own designs to a folder, or out of their folder when `folderId` is null. */
export async function assignDesignsToFolder(ids: readonly string[], folderId: string | null): Promise<void> {
  const filed: [id: string, record: StoredRecord][] = []
  for (const id of ids) {
    const record = storeBox('personal_designs').get(id)
    if (!isRecord(record) || record.designerId !== signedInUser()?.uid) {
      log(`[Folders] assignDesignToFolder: design ${id} is not among the user's own`)
      continue
    }
    // The beads have not changed, so they keep their time.
    const times = { ...timesForSave(id), beadsSavedAt: beadsSavedAtOf(record) }
    const changes = { collectionId: folderId ?? undefined, ...times }
    filed.push([id, DesignDocument.fromMap(record).with(changes).data])
  }
  const inBoth = filed.filter(([id]) => storeBox('designs').has(id))
  await changeBoxes({
    personal_designs: { put: Object.fromEntries(filed) },
    designs: { put: Object.fromEntries(inBoth) },
  })
  void uploadDesigns(filed.map(([id]) => id))
}

/** Saves recorded weaving steps with a stored design. Returns false when the design is missing or has another size. */
export async function storeInstructions(id: string, size: GridSize, json: string | null): Promise<boolean> {
  const design = storedDesign(id)
  if (design?.rows !== size.rows || design.columns !== size.columns) return false
  const changed = design.setCustomInstructionsJson(json).with(timesForSave(id))
  const put = { put: { [id]: changed.data } }
  const notes = { put: metadataAfterSaving(id) }
  await changeBoxes({ ...Object.fromEntries(boxesOfDesign(id).map((box) => [box, put])), metadata: notes })
  if (design.designerId === signedInUser()?.uid) void uploadSingleDesign(id)
  return true
}

function timesForSave(id: string) {
  const before = storedDesign(id)
  return {
    lastUpdated: localIsoText(Date.now() * 1000),
    savedAt: nextSavedAt(id),
    earlierSaves: before ? savesUpTo(before.data) : undefined,
    beadsSavedAt: undefined,
  }
}
