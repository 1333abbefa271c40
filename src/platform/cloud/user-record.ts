import { readJson } from '../../basics/record-readers'
import { isSameRecord } from '../../basics/same-record'
import { createStore, type Watchable } from '../../basics/store'
import { logError } from '../log'
import { type StoreBoxName, storeBox } from '../storage/boxes'
import { ownBox } from '../storage/own-entries'
import { type CloudDocument, type CloudRecord, FieldChange } from './cloud'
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
    async write(uid, state) {
      const text = JSON.stringify(toJson(state, uid))
      if (ownBox(box, uid).get(name) !== text) await ownBox(box, uid).put(name, text)
    },
  }
}

/** Longer than this, nobody waits for the cloud. In seconds. */
const timeoutSeconds = 10

/** Changes that follow each other more quickly than this go to the cloud together. */
const sendingDelayMs = 300
const retryDelayMs = 50_000

/**
 * Something that a person keeps: at hand on the device at once, and joined with what their other devices have
 * written, never replaced by it.
 */
export class UserRecord<State> {
  readonly #shown
  readonly #form
  #sending: ReturnType<typeof setTimeout> | undefined
  #stopListening: (() => void) | null = null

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
    const ignoreCloud = () => this.#ignoreCloud()
    const stops = [
      storeBox(this.#form.place.box).watch(show),
      watchSignedInUser(() => {
        ignoreCloud()
        show()
      }),
      ignoreCloud,
    ]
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

  #sendSoon(uid: string, delayMs = sendingDelayMs): void {
    clearTimeout(this.#sending)
    this.#sending = setTimeout(() => {
      this.#join(uid).catch((error) => {
        logError(`${this.#form.name} Background cloud upload failed: `, error)
        if (signedInUser()?.uid === uid) this.#sendSoon(uid, retryDelayMs)
      })
    }, delayMs)
  }

  /** Brings this device and the cloud into agreement, and from then on follows the cloud. Tells whether it worked. */
  async sync(uid: string): Promise<boolean> {
    const { name } = this.#form
    try {
      if ((await withDeadline(this.#join(uid), timeoutSeconds)) === 'late')
        throw new Error('The cloud does not answer.')
      this.#followCloud(uid)
      return true
    } catch (error) {
      logError(`${name} Cloud sync error: `, error)
      return false
    }
  }

  async #join(uid: string): Promise<void> {
    clearTimeout(this.#sending)
    const { document, fromCloud, toCloud, merge, none } = this.#form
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
    await this.#takeOver(uid, joined)
  }

  /** By now somebody else may be signed in, or the user has gone on changing things. */
  async #takeOver(uid: string, state: State): Promise<void> {
    const { place, merge } = this.#form
    if (signedInUser()?.uid === uid) await place.write(uid, merge(this.read(uid), state))
  }

  /**
   * An open page shows what other devices have sent: whoever adds to a count adds to the present one. It only listens.
   * An answer to each change would go back and forth between two devices.
   */
  #followCloud(uid: string): void {
    if (this.#stopListening || signedInUser()?.uid !== uid) return
    const { name, document, fromCloud } = this.#form
    const failed = (error: unknown) => {
      logError(`${name} The cloud is no longer followed: `, error)
      this.#ignoreCloud() // until the next sync
    }
    const take = async ({ data, fromCache, hasPendingWrites }: CloudDocument) => {
      try {
        if (data && !fromCache && !hasPendingWrites) await this.#takeOver(uid, fromCloud(data))
      } catch (error) {
        failed(error)
      }
    }
    this.#stopListening = cloud().documents.watch(document(uid), take, failed)
  }

  #ignoreCloud(): void {
    this.#stopListening?.()
    this.#stopListening = null
  }
}
