import { readJson } from '../../basics/record-readers'
import { isSameRecord } from '../../basics/same-record'
import { createStore, type Watchable } from '../../basics/store'
import { logError } from '../log'
import { type StoreBoxName, storeBox } from '../storage/boxes'
import { ownBox } from '../storage/own-entries'
import { type CloudRecord, FieldChange } from './cloud'
import { cloud } from './current-cloud'
import { withDeadline } from './deadline'
import { signedInUser, watchSignedInUser } from './session'
import { isCloudSyncEnabled } from './sync-settings'

/** What a kind of record is made of, and how two copies of it come together. */
interface UserRecordForm<State> {
  /** For the log: "[DesignFolders]". */
  readonly name: string
  readonly none: State
  readonly place: RecordPlace<State>
  readonly document: (uid: string) => string
  readonly fromCloud: (record: unknown) => State
  /** All but "lastUpdated", which the server sets. */
  readonly toCloud: (state: State) => CloudRecord
  readonly merge: (local: State, remote: State) => State
  /** Whether the cloud has all of it already. By default their records are compared. */
  readonly isKnown?: (state: State, remote: State) => boolean
}

/** Where this device keeps the record of a user, or of nobody. */
export interface RecordPlace<State> {
  readonly box: StoreBoxName
  readonly read: (uid: string | null) => State
  readonly write: (uid: string | null, state: State) => Promise<void>
}

/** A place for a whole record as one text. The same text is the same state. */
export function textPlace<State>(
  box: StoreBoxName,
  name: string,
  fromJson: (record: unknown) => State,
  toJson: (state: State, uid: string | null) => unknown,
): RecordPlace<State> {
  let last: { readonly text: string; readonly state: State } | null = null
  return {
    box,
    read(uid) {
      const text = ownBox(box, uid).get<string>(name) ?? ''
      if (text !== last?.text) last = { text, state: fromJson(readJson(text)) }
      return last.state
    },
    write: (uid, state) => ownBox(box, uid).put(name, JSON.stringify(toJson(state, uid))),
  }
}

/** Longer than this, nobody waits for the cloud. In seconds. */
const timeoutSeconds = 10

/** Changes that follow each other more quickly than this go to the cloud together. In milliseconds. */
const pause = 300

/**
 * Something that a person keeps: at hand on the device at once, and joined with what their other devices have
 * written, never replaced by it.
 */
export class UserRecord<State> {
  readonly #shown
  readonly #form
  #sending: ReturnType<typeof setTimeout> | undefined

  constructor(form: UserRecordForm<State>) {
    this.#form = form
    this.#shown = createStore(form.none)
  }

  /** The record of whoever is signed in. */
  get shown(): Watchable<State> {
    return this.#shown
  }

  /** From start-up on: follows the user, and what other tabs and devices change. */
  follow(): () => void {
    const show = () => this.#shown.setState(this.read(), true)
    const stops = [storeBox(this.#form.place.box).watch(show), watchSignedInUser(show)]
    return () => {
      for (const stop of stops) stop()
    }
  }

  read(uid = signedInUser()?.uid ?? null): State {
    return this.#form.place.read(uid)
  }

  /** False when the device could not store it: then everything is as before. */
  async change(edit: (state: State) => State): Promise<boolean> {
    const uid = signedInUser()?.uid ?? null
    const before = this.read(uid)
    const state = edit(before)
    if (state === before) return true
    const { name, place } = this.#form
    try {
      await place.write(uid, state)
    } catch (error) {
      logError(`${name} Error saving: `, error)
      return false
    }
    if (uid && isCloudSyncEnabled()) this.#sendSoon(uid)
    return true
  }

  #sendSoon(uid: string): void {
    clearTimeout(this.#sending)
    this.#sending = setTimeout(() => {
      this.#join(uid).catch((error) => logError(`${this.#form.name} Background cloud upload failed: `, error))
    }, pause)
  }

  /** Brings this device and the cloud into agreement. Tells whether it worked. */
  async sync(uid: string): Promise<boolean> {
    const { name } = this.#form
    try {
      if ((await withDeadline(this.#join(uid), timeoutSeconds)) === 'late')
        throw new Error('The cloud does not answer.')
      return true
    } catch (error) {
      logError(`${name} Cloud sync error: `, error)
      return false
    }
  }

  async #join(uid: string): Promise<void> {
    const { document, fromCloud, toCloud, merge, none, place } = this.#form
    const isSame = (state: State, remote: State) => isSameRecord(toCloud(state), toCloud(remote))
    const isKnown = this.#form.isKnown ?? isSame
    const path = document(uid)
    const joined = await cloud().documents.transaction(async (transaction) => {
      const { data } = await transaction.get(path)
      const remote = data ? fromCloud(data) : none
      const state = merge(this.read(uid), remote)
      if (!isKnown(state, remote))
        transaction.set(path, { ...toCloud(state), lastUpdated: FieldChange.serverTime })
      return state
    })
    // By now somebody else may be signed in, or the user has gone on changing things.
    if (signedInUser()?.uid === uid) await place.write(uid, merge(this.read(uid), joined))
  }
}
