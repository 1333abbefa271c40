/*
 * Tests the sharing functions from end to end against local documents in a simulated IndexedDB,
 * with no cloud involved. Three users, Ann, Ben and Cleo, call the functions by name through ask,
 * which turns a refusal into text, so that answers and errors can be checked the same way. Each
 * test starts with its own database. Periods and expiry are tested by moving the clock, not by
 * waiting.
 */
import 'fake-indexeddb/auto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { CloudDocuments, CloudRecord } from '../../../platform/cloud/cloud'
import { localDatabase } from '../../../platform/cloud/local/local-database'
import { localDocuments } from '../../../platform/cloud/local/local-documents'
import { sharingFunctions } from './sharing-functions'

/**
 * Has fields that must not reach the recipient, such as designerId and the nested gridColors. No
 * designs/rose document is stored, so the check against the cloud's own record lets it pass.
 */
const rose = {
  id: 'rose',
  designerId: 'ann',
  name: 'Rose',
  rows: 3,
  columns: 3,
  palette: [{ hex: 'ffff0000' }],
  indicesRle: 'AAAACQ==',
  gridColors: [['ffff0000']],
  collectionId: 'folder',
}

let documents: CloudDocuments
let databases = 0

beforeEach(async () => {
  // A new name for each test gives an empty database, so that contacts and tallies do not carry
  // over.
  databases += 1
  documents = localDocuments(localDatabase(`sharing-${databases}`), () => ({ uid: null, role: 'server' }))
  for (const name of ['Ann', 'Ben', 'Cleo'])
    await documents.set(`users/${name.toLowerCase()}`, { displayName: name })
  // Only Date is replaced. The simulated database relies on real timers to finish its requests and
  // would hang if they were faked too.
  vi.useFakeTimers({ toFake: ['Date'] })
})
afterEach(() => void vi.useRealTimers())

interface Answer extends CloudRecord {
  readonly sharingId: string
  readonly shareCode: string
  readonly designSnapshot: CloudRecord
}

/** The function's answer, or the code and message of its error. */
const ask = (uid: string | null, name: string, input: CloudRecord = {}) =>
  sharingFunctions[name](input, { uid }, documents).catch(
    ({ code, message }) => `${code} ${message}`,
  ) as Promise<Answer>

const idOf = async (uid: string) => (await ask(uid, 'ensureSharingCard')).sharingId

/** Ann sends Ben the rose. Returns the answer with its code. */
async function sendRose(design: CloudRecord = rose) {
  // A share is refused unless the recipient is already a contact, so Ben has to be added first.
  await ask('ann', 'importSharingContact', { cardTextOrSharingId: await idOf('ben') })
  return ask('ann', 'createOrvaneShare', { contactUid: 'ben', designSnapshot: design })
}

const open = (uid: string, way: 'preview' | 'open' | 'save', shareIdOrCode: string) =>
  ask(uid, `${way}OrvaneShare`, { shareIdOrCode })

/**
 * The faked clock stands still between calls, so time passes only here.
 */
const pass = (days: number) => vi.setSystemTime(Date.now() + days * 24 * 60 * 60 * 1000)

test('each user has one permanent ID, which is stored in the profile', async () => {
  const id = await idOf('ann')
  // The ten random characters are shown in groups of four, four and two.
  expect(id).toMatch(/^OV-[A-Z2-9]{4}-[A-Z2-9]{4}-[A-Z2-9]{2}$/)
  expect(await idOf('ann')).toBe(id)
  expect((await documents.get('users/ann')).data).toMatchObject({ sharingId: id, sharingCardVersion: 1 })
  // The refusal comes from the wrapper around the functions, before ensureSharingCard runs.
  expect(await ask(null, 'ensureSharingCard')).toMatch('unauthenticated')
})

test('a contact is added by the text of an ID card, listed, removed and added again', async () => {
  // The ID sits between other words and a full stop, so it has to be found within the text.
  const card = `Send me a design! My Orvane ID: ${await idOf('ben')}. https://orvane.example`
  const contact = { contactUid: 'ben', displayNameSnapshot: 'Ben', sharingId: await idOf('ben') }
  const add = () => ask('ann', 'importSharingContact', { cardTextOrSharingId: card })
  const contacts = async () => (await ask('ann', 'listSharingContacts', { limit: 20 })).contacts
  expect(await add()).toEqual({ success: true, contact })
  expect(await contacts()).toEqual([contact])
  await ask('ann', 'removeSharingContact', { contactUid: 'ben' })
  expect(await contacts()).toEqual([])
  await add()
  expect(await contacts()).toEqual([contact])
  expect(await ask('ben', 'importSharingContact', { cardTextOrSharingId: card })).toMatch('cannot_add_self')
})

test('the recipient can preview and open a gift, and save it once', async () => {
  const { shareCode, targetDisplayName } = await sendRose()
  expect(targetDisplayName).toBe('Ben')
  const { designSnapshot, senderName } = await open('ben', 'preview', shareCode)
  expect(senderName).toBe('Ann')
  expect(designSnapshot).toMatchObject({ name: 'Rose', indicesRle: rose.indicesRle, canReshare: false })
  for (const key of ['id', 'designerId', 'collectionId', 'gridColors'])
    expect(designSnapshot).not.toHaveProperty(key)
  // Opening after a preview still works, because neither of them uses up the code.
  expect((await open('ben', 'open', shareCode)).designData).toEqual(designSnapshot)

  const saved = await open('ben', 'save', shareCode)
  expect(saved.designData).toEqual({ ...designSnapshot, id: saved.designId, designerId: 'ben' })
  // Preview allows no time for repeats, so the code counts as used at once: its age of 0 ms is
  // already at the limit of 0.
  expect(await open('ben', 'preview', shareCode)).toBe('failed-precondition share_used')
  expect(await open('ben', 'save', shareCode)).toEqual(saved) // As if the first answer had been lost.
  // One day is well past the ten minutes in which a save may be repeated.
  pass(1)
  expect(await open('ben', 'save', shareCode)).toBe('failed-precondition share_used')
})

test('a gift cannot be opened by others, and expires after a month', async () => {
  const { shareCode } = await sendRose()
  expect(await open('cleo', 'preview', shareCode)).toMatch('permission-denied')
  expect(await open('ben', 'preview', 'OS-AAAA-AAAA')).toMatch('not-found')
  // One day more than the lifetime of 30 days.
  pass(31)
  expect(await open('ben', 'save', shareCode)).toMatch('share_lapsed')
})

test('guessing codes is blocked for an hour, but sending to contacts is not', async () => {
  const { shareCode } = await sendRose()
  // Makes Ann's ID a known one before the limit is reached, which the exception below depends on.
  await ask('ben', 'importSharingContact', { cardTextOrSharingId: await idOf('ann') })
  // Ten wrong codes use up the hourly allowance exactly, so the next request is refused even with
  // the right code.
  for (let tries = 0; tries < 10; tries += 1) await open('ben', 'preview', `OS-AAAA-AAA${tries}`)
  expect(await open('ben', 'preview', shareCode)).toMatch('resource-exhausted')
  expect(await ask('ben', 'importSharingContact', { cardTextOrSharingId: 'OV' })).toMatch(
    'resource-exhausted',
  )
  expect(await ask('ben', 'importSharingContact', { cardTextOrSharingId: await idOf('ann') })).toMatchObject({
    contact: { displayNameSnapshot: 'Ann' },
  })
  // Cleo's ID is valid, but she is not a contact of Ben's, so the limit applies to it.
  expect(await ask('ben', 'importSharingContact', { cardTextOrSharingId: await idOf('cleo') })).toMatch(
    'too_many_attempts',
  )
  // A tenth of a day is 2.4 hours, longer than the one-hour period, so the count starts again from
  // zero.
  pass(0.1)
  expect(await open('ben', 'preview', shareCode)).toMatchObject({ success: true })
})

// Each row changes some fields of the rose. The first four are refused from the snapshot alone,
// the last one only after its stored original has been read.
test.each<[string, CloudRecord, string]>([
  ['without beads', { indicesRle: undefined }, 'invalid_design'],
  ['of a million rows', { rows: 1_000_000 }, 'invalid_design'],
  ['too large for the cloud', { customInstructionsJson: 'x'.repeat(1_000_000) }, 'invalid_design'],
  ['that was a gift itself', { canReshare: false }, 'design_not_shareable'],
  ['that belongs to somebody else', { id: 'theirs' }, 'design_not_shareable'],
])('a design %s is not sent', async (_, changes, message) => {
  // Neither Ann's own nor public, so she may not pass it on.
  await documents.set('designs/theirs', { designerId: 'cleo', isPublic: false })
  expect(await sendRose({ ...rose, ...changes })).toMatch(message)
})

test('designs go to contacts only', async () => {
  const send = (contactUid: string) => ask('ann', 'createOrvaneShare', { contactUid, designSnapshot: rose })
  expect(await send('ben')).toMatch('contact_not_found')
  // Every object inherits a property of this name, so a plain lookup in the contacts would find
  // something. Only own keys may count.
  expect(await send('constructor')).toMatch('contact_not_found')
  // Ann is not her own contact either, but the check for oneself comes first and decides the
  // message.
  expect(await send('ann')).toMatch('cannot_share_with_self')
})
