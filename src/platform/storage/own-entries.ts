import { createStore } from '../../basics/store'
import { signedInUser, watchSignedInUser } from '../cloud/session'
import { logError } from '../log'
import { type StoreBoxName, storeBox } from './boxes'
import type { StoreChange } from './entry-store'
import { moveOlderEntries } from './older-entries'
import { preferenceBox } from './preferences'

const firstUser = 'first_user'

type Uid = string | null

/** Undefined before `followOwner` was called. The signed-in user is the owner then. */
let owner: Uid | undefined

/**
 * The user whose data this page holds. After another user has signed in, this is still the previous one until their
 * data is saved, then null until it is removed from memory.
 */
export const pageOwner = (): Uid => (owner === undefined ? (signedInUser()?.uid ?? null) : owner)

/** What a user's keys end with: nothing for the first user of this device, else ":" and the uid. Null for nobody. */
function keySuffixOf(uid: Uid): string | null {
  const first = storeBox('settings').get(firstUser)
  return !first || uid === first ? '' : uid && `:${uid}`
}

interface OwnBox {
  readonly names: () => readonly string[]
  readonly has: (name: string) => boolean
  readonly get: <T = unknown>(name: string) => T | undefined
  readonly put: (name: string, value: unknown) => Promise<void>
  readonly delete: (name: string) => Promise<void>
  /** Several puts and removals in one transaction. */
  readonly change: (change: StoreChange) => Promise<void>
  readonly reload: (names: readonly string[]) => Promise<void>
}

/**
 * The entries of one user in a box that all users of this device share. When nobody is signed in, it is empty and
 * ignores writes.
 */
export function ownBox(boxName: StoreBoxName | 'preferences', uid: Uid = pageOwner()): OwnBox {
  const box = boxName === 'preferences' ? preferenceBox() : storeBox(boxName)
  const keySuffix = keySuffixOf(uid)
  if (keySuffix === null) return nobodysBox
  const keyOf = (name: string) => name + keySuffix
  const change = ({ put = {}, remove = [] }: StoreChange) =>
    box.change({
      put: Object.fromEntries(Object.entries(put).map(([name, value]) => [keyOf(name), value])),
      remove: remove.map(keyOf),
    })
  return {
    names: () =>
      keySuffix === ''
        ? box.keys().filter((key) => !key.includes(':'))
        : box.keys().flatMap((key) => (key.endsWith(keySuffix) ? key.slice(0, -keySuffix.length) : [])),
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

/** The path of the current user's own file in this folder. Null when nobody is signed in. */
export function ownFile(folder: string): string | null {
  const uid = pageOwner()
  return uid && `${folder}/${encodeURIComponent(uid)}`
}

/** State in memory that belongs to a user. */
interface OwnedState {
  /** Stores unsaved changes. Called while the previous user is still the owner. */
  readonly save?: () => unknown
  /** Resets the state in memory. What is stored stays. */
  readonly forget?: () => unknown
}

const ownedStates = new Set<OwnedState>()

/** Registers state that must be saved and reset when the user changes. Returns the function that unregisters it. */
export function whenOwnerLeaves(state: OwnedState): () => void {
  ownedStates.add(state)
  return () => ownedStates.delete(state)
}

/**
 * Increases when one user replaces another without a sign-in page between, because the user has changed in another tab.
 * Views are rendered anew then.
 */
export const ownerChangeCount = createStore(0)

/** The user who is signed in now. The page may still be saving the data of the previous one. */
let nextOwner: Uid = null
let lastChange: Promise<void> = Promise.resolve()

/** Called at start-up. Follows the signed-in user until the returned function is called. */
export function followOwner(): () => void {
  owner = signedInUser()?.uid ?? null
  nextOwner = owner
  const stop = watchSignedInUser((user) => {
    const next = user?.uid ?? null
    if (next) prepareEntries(next)
    if (next === nextOwner) return
    nextOwner = next
    lastChange = lastChange.then(changeOwner)
  })
  return () => {
    stop()
    owner = undefined
  }
}

function prepareEntries(uid: string): void {
  const settings = storeBox('settings')
  if (!settings.has(firstUser)) void settings.put(firstUser, uid)
  moveOlderEntries(settings.get<string>(firstUser)!)
}

async function changeOwner(): Promise<void> {
  if (owner === nextOwner) return
  const hadOwner = owner !== null
  if (hadOwner) {
    await callAll((state) => state.save?.())
    owner = null
    await callAll((state) => state.forget?.())
  }
  owner = nextOwner
  if (hadOwner && owner !== null) ownerChangeCount.setState((count) => count + 1, true)
}

async function callAll(call: (state: OwnedState) => unknown): Promise<void> {
  for (const state of ownedStates) {
    try {
      await call(state)
    } catch (error) {
      logError('Data of the previous user is still in memory: ', error)
    }
  }
}
