import type { CloudQuery } from '../cloud'
import { compareValues, type StoredMap } from './stored-values'

/*
 * Who may do what: a person's own documents are open to that person alone, public content to everybody. A design is
 * its owner's, until a public collection lists it or the server has noted somebody beside it as a reader.
 */

export interface Visitor {
  readonly uid: string | null
  readonly role: 'user' | 'administrator' | 'server'
}

type Fields = StoredMap | null

/** Reads another document on which an answer depends. */
type Look = (path: string) => Promise<Fields>

const publicCollections = ['designers', 'collections', 'brandOffers', 'updateApp']

/** In a profile: what only the server writes. */
const writtenByServer = ['sharingId', 'sharingIdGeneratedAt', 'sharingCardVersion', 'purchasedDesignIds']

const isOwn = ({ uid }: Visitor, owner: unknown) => uid !== null && owner === uid

export async function mayRead(visitor: Visitor, path: string, fields: Fields, look: Look): Promise<boolean> {
  const [collection, id, ...rest] = path.split('/')
  if (visitor.role === 'server') return true
  if (collection === 'users') return isOwn(visitor, id)
  if (rest.length > 0) return false
  if (collection === 'collections') return !fields || fields.isPublic === true || isAdministrator(visitor)
  if (collection !== 'designs') return publicCollections.includes(collection)
  return (
    !fields ||
    isOwn(visitor, fields.designerId) ||
    isAdministrator(visitor) ||
    (visitor.uid !== null && (await look(`designs/${id}/readers/${visitor.uid}`)) !== null) ||
    isPublished(id, fields, look)
  )
}

export function mayAsk(visitor: Visitor, { collection, where = [] }: CloudQuery): boolean {
  if (visitor.role === 'server') return true
  const asksFor = (name: string, wanted: unknown) =>
    where.some(([field, comparison, value]) => field === name && comparison === '==' && value === wanted)
  if (collection === 'designs')
    return isAdministrator(visitor) || (visitor.uid !== null && asksFor('designerId', visitor.uid))
  if (collection === 'collections') return isAdministrator(visitor) || asksFor('isPublic', true)
  const [root, owner] = collection.split('/')
  return root === 'users' ? isOwn(visitor, owner) : publicCollections.includes(collection)
}

/** `before` and `after` are the document's fields, none where it does not exist. */
export async function mayWrite(
  visitor: Visitor,
  path: string,
  before: Fields,
  after: Fields,
  look: Look,
): Promise<boolean> {
  const [collection, id, ...rest] = path.split('/')
  if (visitor.role === 'server') return true
  if (collection === 'users')
    return isOwn(visitor, id) && (rest.length > 0 || !after || keepsServerFields(before, after))
  if (rest.length > 0) return false
  if (isAdministrator(visitor)) return collection === 'designs' || publicCollections.includes(collection)
  if (collection !== 'designs') return false
  const areOwn = [before, after].every((fields) => !fields || isOwn(visitor, fields.designerId))
  // Nobody slips a design of their own into a place that a collection keeps for another one.
  const slipsIn = async () =>
    after !== null &&
    (await isPublished(id, after, look)) &&
    !(before && (await isPublished(id, before, look)))
  return areOwn && !(await slipsIn())
}

const isAdministrator = ({ role }: Visitor) => role === 'administrator'

async function isPublished(id: string, { collectionId }: StoredMap, look: Look): Promise<boolean> {
  const collection = typeof collectionId === 'string' ? await look(`collections/${collectionId}`) : null
  const designIds = collection?.designIds
  return collection?.isPublic === true && Array.isArray(designIds) && designIds.includes(id)
}

const keepsServerFields = (before: Fields, after: StoredMap) =>
  writtenByServer.every((name) => compareValues(before?.[name] ?? null, after[name] ?? null) === 0)

export const mayUpload = ({ role }: Visitor, path: string) =>
  role === 'administrator' && path.startsWith('design_thumbnails/')
