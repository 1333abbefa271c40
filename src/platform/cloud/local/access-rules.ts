import { deployment } from '../../deployment'
import type { CloudQuery } from '../cloud'
import type { StoredMap } from './stored-values'

/*
 * Who may do what: a person's own documents are open to that person alone, public content to everybody.
 * A design is open to whoever knows its id, since collections and shares hand these ids on.
 */

const publicCollections = ['designers', 'collections', 'brandOffers', 'updateApp']

const isAdministrator = (uid: string | null) => uid !== null && deployment.administratorIds.includes(uid)

const isOwn = (uid: string | null, owner: unknown) => uid !== null && owner === uid

export function mayRead(uid: string | null, path: string): boolean {
  const [collection, owner] = path.split('/')
  if (collection === 'users') return isOwn(uid, owner)
  return collection === 'designs' || publicCollections.includes(collection)
}

export function mayAsk(uid: string | null, { collection, ids, where = [] }: CloudQuery): boolean {
  if (collection !== 'designs' || ids || isAdministrator(uid)) return mayRead(uid, collection)
  return where.some(([field, comparison, owner]) => {
    return field === 'designerId' && comparison === '==' && isOwn(uid, owner)
  })
}

/** `before` and `after` are the document's fields, none where it does not exist. */
export function mayWrite(
  uid: string | null,
  path: string,
  before: StoredMap | null,
  after: StoredMap | null,
): boolean {
  const [collection, owner] = path.split('/')
  if (collection === 'users') return isOwn(uid, owner)
  if (isAdministrator(uid)) return mayRead(uid, path)
  return (
    collection === 'designs' && [before, after].every((fields) => !fields || isOwn(uid, fields.designerId))
  )
}

export const mayUpload = (uid: string | null, path: string) =>
  isAdministrator(uid) && path.startsWith('design_thumbnails/')
