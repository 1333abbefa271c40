import { normalizeCloudTimestamps } from '../basics/cloud-time'
import { isRecord, readTextList, type StoredRecord } from '../basics/record-readers'
import { isSameRecord } from '../basics/same-record'
import { DesignDocument, savedAtOf } from '../model/design-document'
import { storedDesignFields } from '../model/stored-designs'
import type { CloudDocument } from '../platform/cloud/cloud'
import { signedInUser } from '../platform/cloud/session'
import { changeBoxes, storeBox } from '../platform/storage/boxes'
import { fillPlaceholders, isolatedName, translateKey } from '../ui/language/language'
import { showMessage } from '../ui/messages/messages'
import { mergeCopies } from './merge-copies'

/*
 * A design exists on several devices and in the cloud. The copy that was saved last wins, in whatever order the copies
 * arrive.
 */

/**
 * The current time, but later than every copy that this device knows of, because clocks differ and can be set back. The
 * random part keeps two devices with slow clocks from choosing the same time, which identifies a copy.
 */
export function nextSavedAt(id: string): number {
  const stored = storedDesignFields(id)
  const last = Math.max(stored ? savedAtOf(stored) : 0, cloudCopyTimes()[id] ?? 0)
  return Math.max(Date.now(), last + 1 + Math.floor(Math.random() * 1000))
}

/** The user's own design as it is stored on this device. Null when it is missing or belongs to somebody else. */
export function ownDesign(id: string, uid: string): StoredRecord | null {
  const record = storeBox('personal_designs').get(id)
  return isRecord(record) && record.designerId === uid ? record : null
}

/**
 * The id prefix of public copies: collections show a copy of an administrator's design, while the design itself can be
 * edited further.
 */
const publishedPrefix = 'published_'
export const publishedId = (id: string) => publishedPrefix + id
export const isPublishedCopy = (id: string | null) => id?.startsWith(publishedPrefix) ?? false

const deletedKey = 'deleted_designs'
const cloudKey = 'cloud_designs'

/**
 * When designs were deleted on this device. They are not downloaded again unless they were saved later elsewhere. Older
 * versions stored a list without times: those designs stay deleted.
 */
function deletionTimes(): Readonly<Record<string, number>> {
  const stored = storeBox('metadata').get(deletedKey)
  if (isRecord(stored)) return stored as Record<string, number>
  return Object.fromEntries(readTextList(stored).map((id) => [id, Number.MAX_SAFE_INTEGER]))
}

export const deletedDesignIds = () => Object.keys(deletionTimes())

/**
 * The copies that the cloud is known to hold: `savedAt` by design id, or 0 when a copy may exist. A deleted design
 * stays listed with its last copy until it is deleted in the cloud as well.
 */
export function cloudCopyTimes(): Readonly<Record<string, number>> {
  const known = storeBox('metadata').get(cloudKey)
  return isRecord(known) ? (known as Record<string, number>) : {}
}

/** Own designs whose last save or move to a folder has not reached the cloud. */
export function unsentDesigns(uid: string): readonly string[] {
  const known = cloudCopyTimes()
  return storeBox('personal_designs')
    .keys()
    .filter((id) => {
      const record = storeBox('personal_designs').getShortFields(id)
      return isRecord(record) && record.designerId === uid && known[id] !== savedAtOf(record)
    })
}

/** The metadata entry with these changes, to be written together with the designs. */
const withCloudCopyTimes = (changes: Readonly<Record<string, number>>) => ({
  [cloudKey]: { ...cloudCopyTimes(), ...changes },
})

export async function saveCloudCopyTimes(changes: Readonly<Record<string, number>>): Promise<void> {
  if (Object.keys(changes).length > 0) await storeBox('metadata').change({ put: withCloudCopyTimes(changes) })
}

export async function forgetCloudCopies(ids: readonly string[]): Promise<void> {
  const left = Object.entries(cloudCopyTimes()).filter(([id]) => !ids.includes(id))
  await storeBox('metadata').put(cloudKey, Object.fromEntries(left))
}

/** The metadata entries to write when these designs are deleted. */
export function metadataAfterDeleting(ids: readonly string[]): StoredRecord {
  const inCloud = cloudCopyTimes()
  const copies = ids.flatMap((id) => {
    const stored = storeBox('personal_designs').getShortFields(id)
    return id in inCloud && isRecord(stored) ? [[id, savedAtOf(stored)] as const] : []
  })
  return {
    [deletedKey]: { ...deletionTimes(), ...Object.fromEntries(ids.map((id) => [id, nextSavedAt(id)])) },
    ...(copies.length > 0 && withCloudCopyTimes(Object.fromEntries(copies))),
  }
}

/** The metadata entries to write when these designs are saved: they no longer count as deleted. */
export function metadataAfterSaving(...ids: readonly string[]): StoredRecord {
  const deleted = Object.entries(deletionTimes())
  const left = deleted.filter(([id]) => !ids.includes(id))
  return left.length < deleted.length ? { [deletedKey]: Object.fromEntries(left) } : {}
}

/**
 * Stores designs from the cloud, unless they were deleted or saved later on this device. Local work that the cloud's
 * copy does not contain is kept as a separate design.
 */
export async function mergeFromCloud(
  documents: readonly CloudDocument[],
  uid = signedInUser()?.uid,
): Promise<void> {
  if (signedInUser()?.uid !== uid) return // the user may have changed while we waited
  const toStore = documentsToStore(documents, uid)
  if (toStore.length === 0) return
  const own: Record<string, StoredRecord> = {}
  const inCloud: Record<string, number> = {}
  const conflicts: StoredRecord[] = []
  for (const { id, record } of toStore) {
    if (!uid || record.designerId !== uid || isPublishedCopy(id)) continue
    const { merged, conflict } = mergeCopies(record, ownDesign(id, uid), cloudCopyTimes()[id])
    own[id] = merged
    inCloud[id] = savedAtOf(record)
    if (!conflict || storeBox('personal_designs').has(conflict.id) || conflict.id in deletionTimes()) continue
    own[conflict.id] = conflict
    conflicts.push(conflict)
  }
  const seen = { ...Object.fromEntries(toStore.map(({ id, record }) => [id, record])), ...own }
  await changeBoxes({
    designs: { put: seen },
    personal_designs: { put: own },
    metadata: { put: { ...withCloudCopyTimes(inCloud), ...metadataAfterSaving(...Object.keys(seen)) } },
  })
  conflicts.forEach(showBothVersionsKept)
}

export function showBothVersionsKept(design: StoredRecord): void {
  const name = isolatedName(DesignDocument.fromMap(design).name)
  const text = fillPlaceholders(translateKey('design.both_forms_kept'), { name })
  showMessage(text, { tone: 'primary', seconds: 8 })
}

/**
 * The documents to store here: designs by others, and own designs that are missing, newer than the local copy or edited
 * by an administrator. With equal times, the cloud's copy wins.
 */
function documentsToStore(documents: readonly CloudDocument[], uid: string | undefined) {
  const deleted = deletionTimes()
  const known = cloudCopyTimes()
  return documents.flatMap(({ id, data }) => {
    if (!data || savedAtOf(data) <= deleted[id]) return []
    const record: StoredRecord = { ...normalizeCloudTimestamps(data, { maps: true, lists: false }), id }
    const here = uid === undefined ? null : ownDesign(id, uid)
    if (record.designerId !== uid || !here) return [{ id, record }]
    const [savedHere, savedThere] = [savedAtOf(here), savedAtOf(record)]
    const isKnown = known[id] === savedThere && isSameRecord(plainFields(here), plainFields(record))
    return savedHere > savedThere || isKnown ? [] : [{ id, record }]
  })
}

const beadFields = ['indicesRle', 'gridColorsJson']

/**
 * The simple fields of a design, which an administrator may change without saving the design again. `lastUpdated` is
 * left out: it only tells when a copy reached the cloud.
 */
const plainFields = (record: StoredRecord) =>
  Object.fromEntries(
    Object.entries(record).filter(
      ([name, value]) =>
        name !== 'lastUpdated' && !beadFields.includes(name) && value != null && typeof value !== 'object',
    ),
  )
