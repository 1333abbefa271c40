import type { CloudQuery } from '../cloud'
import type { StoredMap } from './stored-values'

/*
 * Who may do what: a person's own documents are open to that person alone, public content to everybody.
 * A design is open to whoever knows its id, since collections and shares hand these ids on.
 */

export interface Visitor {
  readonly uid: string | null
  readonly role: 'user' | 'administrator' | 'server'
}

const publicCollections = ['designers', 'collections', 'brandOffers', 'updateApp']

const isOwn = ({ uid, role }: Visitor, owner: unknown) => role === 'server' || (uid !== null && owner === uid)

export function mayRead(visitor: Visitor, path: string): boolean {
  const [collection, owner] = path.split('/')
  if (collection === 'designs' || publicCollections.includes(collection)) return true
  return collection === 'users' ? isOwn(visitor, owner) : visitor.role === 'server'
}

export function mayAsk(visitor: Visitor, { collection, where = [] }: CloudQuery): boolean {
  if (collection !== 'designs' || visitor.role !== 'user') return mayRead(visitor, collection)
  return where.some(
    ([field, comparison, owner]) => field === 'designerId' && comparison === '==' && isOwn(visitor, owner),
  )
}

/** `before` and `after` are the document's fields, none where it does not exist. */
export function mayWrite(
  visitor: Visitor,
  path: string,
  before: StoredMap | null,
  after: StoredMap | null,
): boolean {
  if (path.startsWith('users/') || visitor.role !== 'user') return mayRead(visitor, path)
  return (
    path.startsWith('designs/') &&
    [before, after].every((fields) => !fields || isOwn(visitor, fields.designerId))
  )
}

export const mayUpload = ({ role }: Visitor, path: string) =>
  role === 'administrator' && path.startsWith('design_thumbnails/')
