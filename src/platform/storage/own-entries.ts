import { createStore } from '../../basics/store'
import { signedInUser, watchSignedInUser } from '../cloud/session'
import { logError } from '../log'
import { type StoreBoxName, storeBox } from './boxes'
import type { StoreChange } from './entry-store'
import { moveOlderEntries } from './older-entries'
import { preferenceBox } from './preferences'

const firstUser = 'first_user'

type Uid = string | null

/** Undefined until this page follows its user: then the owner is whoever is signed in. */
let owner: Uid | undefined

/**
 * Whose things this page holds. For a moment after another person has signed in that is still the one before, and then
 * nobody, until everything of theirs is put away.
 */
export const pageOwner = (): Uid => (owner === undefined ? (signedInUser()?.uid ?? null) : owner)

/** What the name of a person's entries ends with: nothing for the first user of this device. Null for nobody. */
function endingOf(uid: Uid): string | null {
  const first = storeBox('settings').get(firstUser)
  return !first || uid === first ? '' : uid && `:${uid}`
}

interface OwnBox {
  readonly names: () => readonly string[]
  readonly has: (name: string) => boolean
  readonly get: <T = unknown>(name: string) => T | undefined
  readonly put: (name: string, value: unknown) => Promise<void>
  readonly delete: (name: string) => Promise<void>
  /** Several puts and removals as one: all are stored, or none. */
  readonly change: (change: StoreChange) => Promise<void>
  readonly reload: (names: readonly string[]) => Promise<void>
}

/**
 * The entries of one person in a box that all users of this device share. Nobody has none, and what is put there for
 * nobody isn't stored.
 */
export function ownBox(boxName: StoreBoxName | 'preferences', uid: Uid = pageOwner()): OwnBox {
  const box = boxName === 'preferences' ? preferenceBox() : storeBox(boxName)
  const ending = endingOf(uid)
  if (ending === null) return nobodysBox
  const keyOf = (name: string) => name + ending
  const change = ({ put = {}, remove = [] }: StoreChange) =>
    box.change({
      put: Object.fromEntries(Object.entries(put).map(([name, value]) => [keyOf(name), value])),
      remove: remove.map(keyOf),
    })
  return {
    names: () =>
      ending === ''
        ? box.keys().filter((key) => !key.includes(':'))
        : box.keys().flatMap((key) => (key.endsWith(ending) ? key.slice(0, -ending.length) : [])),
    has: (name) => box.has(keyOf(name)),
    get: (name) => box.get(keyOf(name)),
    put: (name, value) => change({ put: { [name]: value } }),
    delete: (name) => change({ remove: [name] }),
    change,
    reload: (names) => box.reload(names.map(keyOf)),
  }
}

const nobodysBox: OwnBox = {
  names: () => [],
  has: () => false,
  get: () => undefined,
  put: async () => {},
  delete: async () => {},
  change: async () => {},
  reload: async () => {},
}

/** The path of a file that a person keeps in a folder of this device, one for each. Null for nobody. */
export function ownFile(folder: string): string | null {
  const uid = pageOwner()
  return uid && `${folder}/${encodeURIComponent(uid)}`
}

/** Something in memory that belongs to a person. */
interface Holding {
  /** Stores what waits to be written, while it still goes to whoever made it. */
  readonly putAway?: () => unknown
  /** Leaves memory as nobody has used it yet. What is stored stays. */
  readonly letGo?: () => unknown
}

const holdings = new Set<Holding>()

/** Whenever the user is another one than before. The answer ends it. */
export function whenOwnerLeaves(holding: Holding): () => void {
  holdings.add(holding)
  return () => holdings.delete(holding)
}

/**
 * Grows when one person follows another without a sign-in page between, which happens while another tab is used. What
 * is drawn begins anew then.
 */
export const handovers = createStore(0)

/** Who is signed in now. The page may still be putting things away for the one before. */
let expected: Uid = null
let lastChange: Promise<void> = Promise.resolve()

/** From start-up on. */
export function followOwner(): () => void {
  owner = signedInUser()?.uid ?? null
  expected = owner
  const stop = watchSignedInUser((user) => {
    const next = user?.uid ?? null
    if (next) welcome(next)
    if (next === expected) return
    expected = next
    lastChange = lastChange.then(changeOwner)
  })
  return () => {
    stop()
    owner = undefined
  }
}

function welcome(uid: string): void {
  const settings = storeBox('settings')
  if (!settings.has(firstUser)) void settings.put(firstUser, uid)
  moveOlderEntries(settings.get<string>(firstUser)!)
}

async function changeOwner(): Promise<void> {
  if (owner === expected) return
  const hadOwner = owner !== null
  if (hadOwner) {
    await all('putAway')
    owner = null
    await all('letGo')
  }
  owner = expected
  if (hadOwner && owner !== null) handovers.setState((count) => count + 1, true)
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
