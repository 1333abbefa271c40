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

/** Defines a kind of record: where it is stored, and how two copies are merged. */
interface UserRecordOptions<State> {
  /** For log messages, such as "[DesignFolders]". */
  readonly name: string
  readonly none: State
  readonly place: RecordPlace<State>
  readonly document: (uid: string) => string
  readonly fromCloud: (record: unknown) => State
  /** Everything except "lastUpdated", which the server sets. */
  readonly toCloud: (state: State) => CloudRecord
  readonly merge: (local: State, remote: State) => State
  /** Whether the cloud already has this state. By default, the two cloud records are compared. */
  readonly isKnown?: (state: State, remote: State) => boolean
}

/** Where this device stores the record of a user. `uid` is null when nobody is signed in. */
export interface RecordPlace<State> {
  readonly box: StoreBoxName
  readonly read: (uid: string | null) => State
  readonly write: (uid: string | null, state: State) => Promise<void>
}

/** Stores a whole record as one JSON text. Returns the same state as long as the text has not changed. */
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

/** How long a sync waits for the cloud. */
const timeoutSeconds = 10

/** Uploads are debounced by this time. */
const sendingDelayMs = 300
const retryDelayMs = 50_000

/**
 * A record that a user has on all their devices. Changes are stored on this device at once, and merged with those of
 * other devices, never replaced by them.
 */
export class UserRecord<State> {
  readonly #shown
  readonly #options
  #sending: ReturnType<typeof setTimeout> | undefined
  #stopListening: (() => void) | null = null

  constructor(options: UserRecordOptions<State>) {
    this.#options = options
    this.#shown = createStore(options.none)
  }

  /** The record of the signed-in user. */
  get shown(): Watchable<State> {
    return this.#shown
  }

  /**
   * Called at start-up. Keeps `shown` up to date when the user changes, or another tab or device changes the record.
   * Returns the function that stops it.
   */
  follow(): () => void {
    const show = () => this.#shown.setState(this.read(), true)
    const stopFollowingCloud = () => this.#stopFollowingCloud()
    const stops = [
      storeBox(this.#options.place.box).watch(show),
      watchSignedInUser(() => {
        stopFollowingCloud()
        show()
      }),
      stopFollowingCloud,
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }

  read(uid = signedInUser()?.uid ?? null): State {
    return this.#options.place.read(uid)
  }

  /** Returns false when the device could not store the change. Then everything stays as it was. */
  async change(edit: (state: State) => State): Promise<boolean> {
    const uid = signedInUser()?.uid ?? null
    const before = this.read(uid)
    const state = edit(before)
    if (state === before) return true
    const { name, place } = this.#options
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
      this.#mergeWithCloud(uid).catch((error) => {
        logError(`${this.#options.name} Background cloud upload failed: `, error)
        if (signedInUser()?.uid === uid) this.#sendSoon(uid, retryDelayMs)
      })
    }, delayMs)
  }

  /**
   * Merges the records of this device and the cloud, and follows the cloud from then on. Returns whether it succeeded.
   */
  async sync(uid: string): Promise<boolean> {
    const { name } = this.#options
    try {
      if ((await withDeadline(this.#mergeWithCloud(uid), timeoutSeconds)) === 'late')
        throw new Error('The cloud does not answer.')
      this.#followCloud(uid)
      return true
    } catch (error) {
      logError(`${name} Cloud sync error: `, error)
      return false
    }
  }

  async #mergeWithCloud(uid: string): Promise<void> {
    clearTimeout(this.#sending)
    const { document, fromCloud, toCloud, merge, none } = this.#options
    const isSame = (state: State, remote: State) => isSameRecord(toCloud(state), toCloud(remote))
    const isKnown = this.#options.isKnown ?? isSame
    const path = document(uid)
    const merged = await cloud().documents.transaction(async (transaction) => {
      const { data } = await transaction.get(path)
      const remote = data ? fromCloud(data) : none
      const state = merge(this.read(uid), remote)
      if (!isKnown(state, remote))
        transaction.set(path, { ...toCloud(state), lastUpdated: FieldChange.serverTime })
      return state
    })
    await this.#storeMerged(uid, merged)
  }

  /**
   * Merges once more, because the user may have changed the record meanwhile. Does nothing when another user has signed
   * in.
   */
  async #storeMerged(uid: string, state: State): Promise<void> {
    const { place, merge } = this.#options
    if (signedInUser()?.uid === uid) await place.write(uid, merge(this.read(uid), state))
  }

  /**
   * Shows what other devices have uploaded, so that the user always adds to the current count. It only listens: if it
   * uploaded an answer to each change, two devices would answer each other forever.
   */
  #followCloud(uid: string): void {
    if (this.#stopListening || signedInUser()?.uid !== uid) return
    const { name, document, fromCloud } = this.#options
    const failed = (error: unknown) => {
      logError(`${name} The cloud is no longer followed: `, error)
      this.#stopFollowingCloud() // until the next sync
    }
    const take = async ({ data, fromCache, hasPendingWrites }: CloudDocument) => {
      try {
        if (data && !fromCache && !hasPendingWrites) await this.#storeMerged(uid, fromCloud(data))
      } catch (error) {
        failed(error)
      }
    }
    this.#stopListening = cloud().documents.watch(document(uid), take, failed)
  }

  #stopFollowingCloud(): void {
    this.#stopListening?.()
    this.#stopListening = null
  }
}
