/*
 * Gives each user a sharing ID and keeps the list of people to whom they send designs. An ID is
 * stored in both directions, from user to ID and from ID to owner, so that an ID typed by somebody
 * else leads back to a uid. The contacts of a user form one map in one document, keyed by uid, and
 * each change reads the whole map and writes it back in the same transaction. Importing runs
 * inside lookUp, which counts wrong IDs and saves the tallies.
 */
import {
  isRecord,
  readInt,
  readRecordText,
  readTime,
  type StoredRecord,
} from '../../../basics/record-readers'
import { type CloudRecord, CloudTime, type CloudTransaction } from '../../../platform/cloud/cloud'
import { formatSharingId, normalizeCodeText, sharingIdWithin } from '../sharing-codes'
import { generateCode, publicName, read, refusal, type ServerCall } from './server-call'
import { lookUp, type Tallies } from './tallies'

const maxContacts = 100

/** Returns the caller's sharing ID. The first call creates it permanently. */
export function ensureSharingCard({ uid, documents }: ServerCall): Promise<CloudRecord> {
  return documents.transaction(async (transaction) => {
    const card = await read(transaction, `sharingCards/${uid}`)
    const profile = await read(transaction, `users/${uid}`)
    const known = readRecordText(card?.sharingId)
    const id = known ?? (await generateCode(transaction, 'sharingIds', 'OV', 10))
    const createdAt = card?.createdAt ?? CloudTime.fromDate(new Date())
    // Both directions are written in one transaction, so an ID cannot exist without its owner. A
    // known ID skips this and stays as it is.
    if (!known) {
      transaction.set(`sharingIds/${id}`, { uid })
      transaction.set(`sharingCards/${uid}`, { sharingId: id, createdAt })
    }
    const sharingId = formatSharingId(id)
    // Also brings a profile up to date that was created after the ID or lost it. A missing profile
    // is not created.
    if (profile && profile.sharingId !== sharingId) {
      const sharing = { sharingId, sharingCardVersion: 1, sharingIdGeneratedAt: createdAt }
      transaction.set(`users/${uid}`, sharing, { merge: true })
    }
    const displayName = publicName(profile)
    return { sharingId, cardVersion: 1, contactCard: { sharingId, ...(displayName && { displayName }) } }
  })
}

/** The most recent recipients come first. */
export async function listSharingContacts({ uid, input, documents }: ServerCall): Promise<CloudRecord> {
  const known = await documents.transaction((transaction) => readContacts(transaction, uid))
  // A contact without a readable time counts as last used in 1970 and so sorts to the end.
  const lastUse = (contact: StoredRecord) => readTime(contact.usedAt, new Date(0)).getTime()
  const contacts = Object.entries(known)
    .filter(([, contact]) => !contact.removedAt)
    .sort(([, one], [, other]) => lastUse(other) - lastUse(one))
    .slice(0, Math.max(1, readInt(input.limit, 10)))
    .map(([contactUid, contact]) => contactAnswer(contactUid, contact))
  return { contacts }
}

/** Adds the owner of the sharing ID in the text. Adding a contact again updates the stored name. */
export async function importSharingContact(call: ServerCall): Promise<CloudRecord> {
  const { uid, input } = call
  const text = readRecordText(input.cardTextOrSharingId) ?? ''
  const typed = normalizeCodeText(sharingIdWithin(text) ?? text)
  // The prefix may be left out when typing. The random part cannot be mistaken for it, since
  // generated codes contain no letter O.
  const id = typed.startsWith('OV') ? typed : `OV${typed}`
  // Lets lookUp admit IDs of existing contacts after too many wrong codes. Removed contacts count
  // as known too.
  const isFriend = async (transaction: CloudTransaction) =>
    Object.values(await readContacts(transaction, uid)).some(
      ({ sharingId }) => sharingId === formatSharingId(id),
    )
  const find = async (transaction: CloudTransaction, tallies: Tallies) => {
    // A complete ID has 12 characters, OV plus ten. Other lengths are refused without a read, but
    // still count as wrong codes.
    const owner = id.length === 12 ? await read(transaction, `sharingIds/${id}`) : null
    // Refusals are returned, not thrown, because lookUp must still count them and write the
    // tallies before the transaction ends.
    if (!owner) return refusal.idNotFound()
    const contactUid = String(owner.uid)
    if (contactUid === uid) return refusal.isSelf()

    const contacts = await readContacts(transaction, uid)
    // Leaves out the contact being added, so that somebody with 100 contacts can still update one
    // of them: the other 99 are below the limit.
    const others = Object.entries(contacts).filter(([key, { removedAt }]) => key !== contactUid && !removedAt)
    if (others.length >= maxContacts) return refusal.contactsFull()
    const isNew = !Object.hasOwn(contacts, contactUid)
    if (isNew && tallies.isUsedUp('newContacts')) return refusal.monthFull()
    const contact = {
      sharingId: formatSharingId(id),
      displayNameSnapshot: publicName(await read(transaction, `users/${contactUid}`)) ?? 'Orvane User',
      usedAt: CloudTime.fromDate(new Date()),
    }
    // The new entry replaces the old one completely, which also drops a removedAt mark and so
    // restores a removed contact.
    writeContacts(transaction, uid, { ...contacts, [contactUid]: contact })
    if (isNew) tallies.add('newContacts')
    return { contact: contactAnswer(contactUid, contact) }
  }
  return lookUp(call, find, isFriend)
}

/** Removed contacts are only marked, so that adding them again does not count towards the limit. */
export async function removeSharingContact({ uid, input, documents }: ServerCall): Promise<CloudRecord> {
  const contactUid = readRecordText(input.contactUid) ?? ''
  await documents.transaction(async (transaction) => {
    const contacts = await readContacts(transaction, uid)
    if (!Object.hasOwn(contacts, contactUid)) return
    const removed = { ...contacts[contactUid], removedAt: CloudTime.fromDate(new Date()) }
    writeContacts(transaction, uid, { ...contacts, [contactUid]: removed })
  })
  return {}
}

type Contacts = Readonly<Record<string, StoredRecord>>

export async function readContacts(transaction: CloudTransaction, uid: string): Promise<Contacts> {
  const stored = await read(transaction, `sharingContacts/${uid}`)
  return isRecord(stored?.contacts) ? (stored.contacts as Contacts) : {}
}

/**
 * Writes the whole map without merging. Callers must spread what readContacts returned in the same
 * transaction, or the other contacts are lost.
 */
export function writeContacts(transaction: CloudTransaction, uid: string, contacts: Contacts): void {
  transaction.set(`sharingContacts/${uid}`, { contacts })
}

const contactAnswer = (contactUid: string, { sharingId, displayNameSnapshot }: StoredRecord) => ({
  contactUid,
  sharingId,
  displayNameSnapshot,
})
