import type { CloudQuery } from '../cloud'
import { compareValues, type StoredMap } from './stored-values'

/*
 * Who may do what: a user's documents are open only to that user, public content is open to everybody. A design is open
 * to its owner, to the readers that the server has listed below it, and to everybody while a public collection lists
 * it.
 */

export interface Visitor {
  readonly uid: string | null
  readonly role: 'user' | 'administrator' | 'server'
}

type Fields = StoredMap | null

/** Reads another document that a rule depends on. */
type ReadFields = (path: string) => Promise<Fields>

const publicCollections = ['designers', 'collections', 'brandOffers', 'updateApp']

/** Fields of a profile that only the server may write. */
const writtenByServer = ['sharingId', 'sharingIdGeneratedAt', 'sharingCardVersion', 'purchasedDesignIds']

const isOwn = ({ uid }: Visitor, owner: unknown) => uid !== null && owner === uid

export async function mayRead(
  visitor: Visitor,
  path: string,
  fields: Fields,
  readFields: ReadFields,
): Promise<boolean> {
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
    (visitor.uid !== null && (await readFields(`designs/${id}/readers/${visitor.uid}`)) !== null) ||
    isPublished(id, fields, readFields)
  )
}

export function mayQuery(visitor: Visitor, { collection, where = [] }: CloudQuery): boolean {
  if (visitor.role === 'server') return true
  const asksFor = (name: string, wanted: unknown) =>
    where.some(([field, comparison, value]) => field === name && comparison === '==' && value === wanted)
  if (collection === 'designs')
    return isAdministrator(visitor) || (visitor.uid !== null && asksFor('designerId', visitor.uid))
  if (collection === 'collections') return isAdministrator(visitor) || asksFor('isPublic', true)
  const [root, owner] = collection.split('/')
  return root === 'users' ? isOwn(visitor, owner) : publicCollections.includes(collection)
}

/** `before` and `after` are the document's fields, null when it does not exist. */
export async function mayWrite(
  visitor: Visitor,
  path: string,
  before: Fields,
  after: Fields,
  readFields: ReadFields,
): Promise<boolean> {
  const [collection, id, ...rest] = path.split('/')
  if (visitor.role === 'server') return true
  if (collection === 'users')
    return isOwn(visitor, id) && (rest.length > 0 || !after || keepsServerFields(before, after))
  if (rest.length > 0) return false
  if (isAdministrator(visitor)) return collection === 'designs' || publicCollections.includes(collection)
  if (collection !== 'designs') return false
  const areOwn = [before, after].every((fields) => !fields || isOwn(visitor, fields.designerId))
  // A public collection may list an id whose design is missing. Nobody may publish a design of their own there.
  const publishesDesign = async () =>
    after !== null &&
    (await isPublished(id, after, readFields)) &&
    !(before && (await isPublished(id, before, readFields)))
  return areOwn && !(await publishesDesign())
}

const isAdministrator = ({ role }: Visitor) => role === 'administrator'

async function isPublished(
  id: string,
  { collectionId }: StoredMap,
  readFields: ReadFields,
): Promise<boolean> {
  const collection = typeof collectionId === 'string' ? await readFields(`collections/${collectionId}`) : null
  const designIds = collection?.designIds
  return collection?.isPublic === true && Array.isArray(designIds) && designIds.includes(id)
}

const keepsServerFields = (before: Fields, after: StoredMap) =>
  writtenByServer.every((name) => compareValues(before?.[name] ?? null, after[name] ?? null) === 0)

export const mayUpload = ({ role }: Visitor, path: string) =>
  role === 'administrator' && path.startsWith('design_thumbnails/')
