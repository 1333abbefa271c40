import { signedInUser, watchSignedInUser } from '../cloud/session'
import { logError } from '../log'
import { storeBox } from './boxes'

const firstUser = 'first_user'

type Uid = string | null

/** Undefined until this page follows its user: then the owner is whoever is signed in. */
let owner: Uid | undefined

/**
 * Whose things this page holds. For a moment after another person has signed in that is still the one before, and then
 * nobody, until everything of theirs is put away.
 */
export const pageOwner = (): Uid => (owner === undefined ? (signedInUser()?.uid ?? null) : owner)

/**
 * The name under which something that a person owns lies on this device. The first user has the plain name, others find
 * their own beside it. Null for nobody.
 */
export function ownKey(name: string, uid: Uid = pageOwner()): string | null {
  const first = storeBox('settings').get(firstUser)
  if (!first || uid === first) return name
  return uid && `${name}:${uid}`
}

/** The names under which a person's entries lie in a box that holds everybody's, without what tells them apart. */
export function ownNames(keys: readonly string[], uid: Uid): readonly string[] {
  const mark = ownKey('', uid)
  if (mark === null) return []
  if (mark === '') return keys.filter((key) => !key.includes(':'))
  return keys.filter((key) => key.endsWith(mark)).map((key) => key.slice(0, -mark.length))
}

/** Something in memory that belongs to a person. */
interface Holding {
  /** Stores what waits to be written, while it still goes to whoever made it. */
  readonly putAway?: () => unknown
  /** Leaves memory as nobody has used it yet. What is stored stays. */
  readonly letGo?: () => unknown
}

const holdings = new Set<Holding>()
const arrivals = new Set<() => unknown>()

/** Whenever the user is another one than before. The answer ends it. */
export function whenOwnerLeaves(holding: Holding): () => void {
  holdings.add(holding)
  return () => holdings.delete(holding)
}

/** Tells when the things of a new owner may come. */
export function whenOwnerArrives(listener: () => unknown): () => void {
  arrivals.add(listener)
  return () => arrivals.delete(listener)
}

let lastChange: Promise<void> = Promise.resolve()

/** From start-up on. */
export function followOwner(): () => void {
  owner = signedInUser()?.uid ?? null
  let expected = owner
  const stop = watchSignedInUser((user) => {
    const next = user?.uid ?? null
    if (next && !storeBox('settings').has(firstUser)) void storeBox('settings').put(firstUser, next)
    if (next === expected) return
    expected = next
    lastChange = lastChange.then(() => changeOwner(next))
  })
  return () => {
    stop()
    owner = undefined
  }
}

async function changeOwner(next: Uid): Promise<void> {
  if (owner !== null) {
    await all('putAway')
    owner = null
    await all('letGo')
  }
  owner = next
  for (const listener of arrivals) listener()
}

async function all(step: keyof Holding): Promise<void> {
  for (const holding of holdings) {
    try {
      await holding[step]?.()
    } catch (error) {
      logError('Something of the user before is still there: ', error)
    }
  }
}
