import { isOpenableGridSize } from '../../../basics/grid'
import { isRecord, readInt, readRecordText, type StoredRecord } from '../../../basics/record-readers'
import { type CloudRecord, CloudTime, type CloudTransaction } from '../../../platform/cloud/cloud'
import { CloudError } from '../../../platform/cloud/cloud-error'
import { formatShareCode, isShareCode, normalizeCodeText } from '../sharing-codes'
import { readContacts, writeContacts } from './contacts'
import { dayMs, generateCode, publicName, read, refusal, type ServerCall } from './server-call'
import { ageMsOf, lookUp, Tallies } from './tallies'

/** Gifts can be accepted for 30 days. */
const lifetimeMs = 30 * dayMs
/** A save can be repeated for ten minutes, in case its answer was lost. */
const saveRetryMs = 10 * 60 * 1000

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
    const senderName = publicName(await read(transaction, `users/${uid}`))
    const code = await generateCode(transaction, 'designShares', 'OS', 8)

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
  const mayRead = original.designerId === uid || original.isPublic === true
  if (!mayRead || original.canReshare === false) throw refusal.mayNotShare()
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
    const share = await findShare(transaction, call, saveRetryMs)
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
  retryMs = 0,
): Promise<CloudRecord | CloudError> {
  const code = normalizeCodeText(readRecordText(input.shareIdOrCode) ?? '')
  const share = isShareCode(code) ? await read(transaction, `designShares/${code}`) : null
  if (!share) return refusal.shareNotFound()
  if (share.to !== uid) return refusal.shareOfOthers()
  if (share.savedAt && ageMsOf(share.savedAt) >= retryMs) return refusal.shareUsed()
  return ageMsOf(share.createdAt) > lifetimeMs ? refusal.shareExpired() : { ...share, code }
}

/** Slightly less than the size limit of a cloud document. */
const maxCharacters = 900_000

/**
 * Not copied: fields that belong to the sender, and the older form of the beads, whose nested lists the cloud does not
 * allow.
 */
const omittedFields = [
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
  const copied = Object.fromEntries(Object.entries(snapshot).filter(([key]) => !omittedFields.includes(key)))
  const { rows, columns, palette, indicesRle } = copied
  const isValid =
    isOpenableGridSize(readInt(rows, 0), readInt(columns, 0)) &&
    Array.isArray(palette) &&
    typeof indicesRle === 'string' &&
    JSON.stringify(copied).length <= maxCharacters
  if (!isValid) throw refusal.noDesign()
  const createdAt = new Date().toISOString()
  return { ...copied, createdAt, isPublic: false, numLikes: 0, origin: 'orvane_share', canReshare: false }
}
