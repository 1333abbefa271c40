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
import { joinCopies } from './joined-copies'

/*
 * A design lives on several devices and in the cloud. Of its copies the one that was saved last counts, whenever
 * and by whatever way it arrives.
 */

/**
 * Now, but later than every copy that this device knows of: clocks differ, and are set back. Two devices that are both
 * behind do not choose the same time: it tells their copies apart.
 */
export function nextSavedAt(id: string): number {
  const stored = storedDesignFields(id)
  const last = Math.max(stored ? savedAtOf(stored) : 0, cloudDesigns()[id] ?? 0)
  return Math.max(Date.now(), last + 1 + Math.floor(Math.random() * 1000))
}

/** An own design as this device has it now. */
export function ownDesign(id: string, uid: string): StoredRecord | null {
  const record = storeBox('personal_designs').get(id)
  return isRecord(record) && record.designerId === uid ? record : null
}

/** What a public collection shows of an administrator's design: a copy, while the design itself goes on. */
const publishedPrefix = 'published_'
export const publishedId = (id: string) => publishedPrefix + id
export const isPublishedCopy = (id: string | null) => id?.startsWith(publishedPrefix) ?? false

const deletedKey = 'deleted_designs'
const cloudKey = 'cloud_designs'

/**
 * When designs were deleted on this device. They are not fetched again, wherever they may still be, unless somebody has
 * worked on them since. Older versions kept a list without times: its designs stay away.
 */
function deletionTimes(): Readonly<Record<string, number>> {
  const stored = storeBox('metadata').get(deletedKey)
  if (isRecord(stored)) return stored as Record<string, number>
  return Object.fromEntries(readTextList(stored).map((id) => [id, Number.MAX_SAFE_INTEGER]))
}

export const deletedDesignIds = () => Object.keys(deletionTimes())

/**
 * Which copy of each design the cloud is known to hold, by the time of its saving; 0 while it may have one. A
 * deleted design stands here, with its last copy, until the cloud has forgotten it too.
 */
export function cloudDesigns(): Readonly<Record<string, number>> {
  const known = storeBox('metadata').get(cloudKey)
  return isRecord(known) ? (known as Record<string, number>) : {}
}

/** Own designs that were saved or filed since the cloud took them. */
export function unsentDesigns(uid: string): readonly string[] {
  const known = cloudDesigns()
  return storeBox('personal_designs')
    .keys()
    .filter((id) => {
      const record = storeBox('personal_designs').glance(id)
      return isRecord(record) && record.designerId === uid && known[id] !== savedAtOf(record)
    })
}

/** The notes with some changed, to be stored together with what they are about. */
const withCloudDesigns = (changes: Readonly<Record<string, number>>) => ({
  [cloudKey]: { ...cloudDesigns(), ...changes },
})

export async function noteCloudDesigns(changes: Readonly<Record<string, number>>): Promise<void> {
  if (Object.keys(changes).length > 0) await storeBox('metadata').change({ put: withCloudDesigns(changes) })
}

export async function forgetCloudDesigns(ids: readonly string[]): Promise<void> {
  const left = Object.entries(cloudDesigns()).filter(([id]) => !ids.includes(id))
  await storeBox('metadata').put(cloudKey, Object.fromEntries(left))
}

/** What is noted when designs are deleted here. */
export function notesOfDeletion(ids: readonly string[]): StoredRecord {
  const inCloud = cloudDesigns()
  const copies = ids.flatMap((id) => {
    const stored = storeBox('personal_designs').glance(id)
    return id in inCloud && isRecord(stored) ? [[id, savedAtOf(stored)] as const] : []
  })
  return {
    [deletedKey]: { ...deletionTimes(), ...Object.fromEntries(ids.map((id) => [id, nextSavedAt(id)])) },
    ...(copies.length > 0 && withCloudDesigns(Object.fromEntries(copies))),
  }
}

/** What is noted when designs are saved: they may have been deleted before. */
export function notesOfSaving(...ids: readonly string[]): StoredRecord {
  const deleted = Object.entries(deletionTimes())
  const left = deleted.filter(([id]) => !ids.includes(id))
  return left.length < deleted.length ? { [deletedKey]: Object.fromEntries(left) } : {}
}

/**
 * Stores designs of the cloud, unless they were deleted here or saved later. Work that was done here meanwhile and that
 * they do not know is kept as a design of its own.
 */
export async function takeFromCloud(
  documents: readonly CloudDocument[],
  uid = signedInUser()?.uid,
): Promise<void> {
  if (signedInUser()?.uid !== uid) return // they may have left meanwhile
  const news = newsAmong(documents, uid)
  if (news.length === 0) return
  const own: Record<string, StoredRecord> = {}
  const inCloud: Record<string, number> = {}
  const keptApart: StoredRecord[] = []
  for (const { id, record } of news) {
    if (!uid || record.designerId !== uid || isPublishedCopy(id)) continue
    const { joined, apart } = joinCopies(record, ownDesign(id, uid), cloudDesigns()[id])
    own[id] = joined
    inCloud[id] = savedAtOf(record)
    if (!apart || storeBox('personal_designs').has(apart.id) || apart.id in deletionTimes()) continue
    own[apart.id] = apart
    keptApart.push(apart)
  }
  const seen = { ...Object.fromEntries(news.map(({ id, record }) => [id, record])), ...own }
  await changeBoxes({
    designs: { put: seen },
    personal_designs: { put: own },
    metadata: { put: { ...withCloudDesigns(inCloud), ...notesOfSaving(...Object.keys(seen)) } },
  })
  keptApart.forEach(tellOfBothForms)
}

export function tellOfBothForms(design: StoredRecord): void {
  const name = isolatedName(DesignDocument.fromMap(design).name)
  const text = fillPlaceholders(translateKey('design.both_forms_kept'), { name })
  showMessage(text, { tone: 'primary', seconds: 8 })
}

/** Those that this device lacks, or has in an earlier form. Of two that were saved at once, the cloud's copy counts. */
function newsAmong(documents: readonly CloudDocument[], uid: string | undefined) {
  const deleted = deletionTimes()
  const known = cloudDesigns()
  return documents.flatMap(({ id, data }) => {
    if (!data || savedAtOf(data) <= deleted[id]) return []
    const record: StoredRecord = { ...normalizeCloudTimestamps(data, { maps: true, lists: false }), id }
    const here = uid === undefined ? null : ownDesign(id, uid)
    if (record.designerId !== uid || !here) return [{ id, record }]
    const [savedHere, savedThere] = [savedAtOf(here), savedAtOf(record)]
    const isKnown = known[id] === savedThere && isSameRecord(described(here), described(record))
    return savedHere > savedThere || isKnown ? [] : [{ id, record }]
  })
}

const beads = ['indicesRle', 'gridColorsJson']

/** What an administrator may have changed without saving the design anew. The time of its arrival says nothing. */
const described = (record: StoredRecord) =>
  Object.fromEntries(
    Object.entries(record).filter(
      ([name, value]) =>
        name !== 'lastUpdated' && !beads.includes(name) && value != null && typeof value !== 'object',
    ),
  )
