import { deployment } from '../../deployment'
import type { StoredMap } from './stored-values'

const publicCollections = ['designers', 'collections', 'brandOffers', 'updateApp']

const isAdministrator = (uid: string | null) => uid !== null && deployment.administratorIds.includes(uid)

/** What belongs to a user is open to that user alone, public content to everybody. */
export function mayRead(uid: string | null, path: string): boolean {
  const [collection, owner] = path.split('/')
  if (collection === 'users') return uid !== null && owner === uid
  return collection === 'designs' || publicCollections.includes(collection)
}

/** `before` and `after` are the document's fields, none where it does not exist. */
export function mayWrite(
  uid: string | null,
  path: string,
  before: StoredMap | null,
  after: StoredMap | null,
): boolean {
  const [collection, owner] = path.split('/')
  if (collection === 'users') return uid !== null && owner === uid
  if (isAdministrator(uid)) return collection === 'designs' || publicCollections.includes(collection)
  return (
    collection === 'designs' &&
    uid !== null &&
    [before, after].every((fields) => !fields || fields.designerId === uid)
  )
}
