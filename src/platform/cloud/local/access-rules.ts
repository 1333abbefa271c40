import type { CloudQuery } from '../cloud'
import type { StoredMap } from './stored-values'

/*
 * Who may do what: a person's own documents are open to that person alone, public content to everybody.
 * A design is open to whoever knows its id, since collections and shares hand these ids on.
 */

export interface Visitor {
  readonly uid: string | null
  readonly isAdministrator: boolean
}

const publicCollections = ['designers', 'collections', 'brandOffers', 'updateApp']

const isOwn = ({ uid }: Visitor, owner: unknown) => uid !== null && owner === uid

export function mayRead(visitor: Visitor, path: string): boolean {
  const [collection, owner] = path.split('/')
  if (collection === 'users') return isOwn(visitor, owner)
  return collection === 'designs' || publicCollections.includes(collection)
}

export function mayAsk(visitor: Visitor, { collection, ids, where = [] }: CloudQuery): boolean {
  if (collection !== 'designs' || ids || visitor.isAdministrator) return mayRead(visitor, collection)
  return where.some(([field, comparison, owner]) => {
    return field === 'designerId' && comparison === '==' && isOwn(visitor, owner)
  })
}

/** `before` and `after` are the document's fields, none where it does not exist. */
export function mayWrite(
  visitor: Visitor,
  path: string,
  before: StoredMap | null,
  after: StoredMap | null,
): boolean {
  const [collection, owner] = path.split('/')
  if (collection === 'users') return isOwn(visitor, owner)
  if (visitor.isAdministrator) return mayRead(visitor, path)
  return (
    collection === 'designs' &&
    [before, after].every((fields) => !fields || isOwn(visitor, fields.designerId))
  )
}

export const mayUpload = (visitor: Visitor, path: string) =>
  visitor.isAdministrator && path.startsWith('design_thumbnails/')
