import { isOpenableGridSize } from '../../../basics/grid'
import { isRecord, readInt, readRecordText, type StoredRecord } from '../../../basics/record-readers'
import { type CloudRecord, CloudTime, type CloudTransaction } from '../../../platform/cloud/cloud'
import { CloudError } from '../../../platform/cloud/cloud-error'
import { formatShareCode, isShareCode, normalizeCodeText } from '../sharing-codes'
import { readContacts, writeContacts } from './contacts'
import { day, drawCode, read, refusal, type ServerCall, shownName } from './server-call'
import { ageOf, lookUp, Tallies } from './tallies'

/** Gifts that nobody accepts expire. */
const lifetime = 30 * day
/** The answer to a save may be lost, so it can be repeated for this time. In milliseconds. */
const saveRepeats = 10 * 60 * 1000

/** Stores a design under a new code that only one of the caller's contacts can use. */
export async function createOrvaneShare({ uid, input, documents }: ServerCall): Promise<CloudRecord> {
  const contactUid = readRecordText(input.contactUid) ?? ''
  const design = readSnapshot(input.designSnapshot)
  if (contactUid === uid) throw refusal.shareWithSelf()
  return documents.transaction(async (transaction) => {
    const tallies = await Tallies.read(transaction, uid)
    if (tallies.isUsedUp('shares')) throw refusal.dayFull()
    const contacts = await readContacts(transaction, uid)
    const contact = Object.hasOwn(contacts, contactUid) ? contacts[contactUid] : null
    if (!contact || contact.removedAt) throw refusal.contactNotFound()
    await checkOriginal(transaction, uid, (input.designSnapshot as StoredRecord).id)
    const senderName = shownName(await read(transaction, `users/${uid}`))
    const code = await drawCode(transaction, 'designShares', 'OS', 8)

    const createdAt = CloudTime.fromDate(new Date())
    transaction.set(`designShares/${code}`, { from: uid, to: contactUid, senderName, design, createdAt })
    writeContacts(transaction, uid, { ...contacts, [contactUid]: { ...contact, usedAt: createdAt } })
    tallies.add('shares')
    tallies.write(transaction)
    return { shareCode: formatShareCode(code), targetDisplayName: contact.displayNameSnapshot }
  })
}

/** Checks the design against the cloud's own record instead of trusting the caller. */
async function checkOriginal(transaction: CloudTransaction, uid: string, id: unknown): Promise<void> {
  if (typeof id !== 'string' || !/^[\w-]+$/.test(id)) return
  const original = await read(transaction, `designs/${id}`)
  if (!original) return
  const isTheirs = original.designerId === uid || original.isPublic === true
  if (!isTheirs || original.canReshare === false) throw refusal.mayNotShare()
}

export async function previewOrvaneShare(call: ServerCall): Promise<CloudRecord> {
  const { design, senderName } = await lookUp(call, (transaction) => findShare(transaction, call))
  return { designSnapshot: design, senderName }
}

export async function openOrvaneShare(call: ServerCall): Promise<CloudRecord> {
  return { designData: (await lookUp(call, (transaction) => findShare(transaction, call))).design }
}

/** Stores the design for the caller and uses up the code. */
export function saveOrvaneShare(call: ServerCall): Promise<CloudRecord> {
  const { uid, documents } = call
  return lookUp(call, async (transaction) => {
    const share = await findShare(transaction, call, saveRepeats)
    if (share instanceof CloudError) return share
    const id = readRecordText(share.savedAs) ?? documents.newId()
    if (!share.savedAs) {
      const saved = { savedAs: id, savedAt: CloudTime.fromDate(new Date()) }
      transaction.set(`designShares/${share.code}`, saved, { merge: true })
    }
    return { designId: id, designData: { ...(share.design as StoredRecord), id, designerId: uid } }
  })
}

/** Finds the gift for an entered code, if it is meant for the caller and still valid. */
async function findShare(
  transaction: CloudTransaction,
  { uid, input }: ServerCall,
  goodAfterSave = 0,
): Promise<CloudRecord | CloudError> {
  const code = normalizeCodeText(readRecordText(input.shareIdOrCode) ?? '')
  const share = isShareCode(code) ? await read(transaction, `designShares/${code}`) : null
  if (!share) return refusal.shareNotFound()
  if (share.to !== uid) return refusal.shareOfOthers()
  if (share.savedAt && ageOf(share.savedAt) >= goodAfterSave) return refusal.shareUsed()
  return ageOf(share.createdAt) > lifetime ? refusal.shareLapsed() : { ...share, code }
}

/** Slightly less than the size limit of a cloud document. */
const mostLetters = 900_000

/** Fields that belong to the sender, and the older form of the beads with its nested lists, are removed. */
const leftBehind = [
  'id',
  'designerId',
  'collectionId',
  'thumbnailUrl',
  'lastUpdated',
  'gridColors',
  'gridColorsJson',
]

function readSnapshot(snapshot: unknown): CloudRecord {
  if (!isRecord(snapshot)) throw refusal.noDesign()
  if (snapshot.canReshare === false) throw refusal.mayNotShare()
  const kept = Object.fromEntries(Object.entries(snapshot).filter(([key]) => !leftBehind.includes(key)))
  const { rows, columns, palette, indicesRle } = kept
  const isWhole =
    isOpenableGridSize(readInt(rows, 0), readInt(columns, 0)) &&
    Array.isArray(palette) &&
    typeof indicesRle === 'string' &&
    JSON.stringify(kept).length <= mostLetters
  if (!isWhole) throw refusal.noDesign()
  const createdAt = new Date().toISOString()
  return { ...kept, createdAt, isPublic: false, numLikes: 0, origin: 'orvane_share', canReshare: false }
}
