import { clamp } from '../../basics/rounding'
import { signedInUser } from '../../platform/cloud/session'
import { beforePageHides } from '../../platform/device/page-life'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { claimForThisTab } from '../../platform/storage/one-tab-at-a-time'
import { translateKey } from '../../ui/language/language'
import { showMessage } from '../../ui/messages/messages'

let claim: Promise<boolean> | undefined

/** Of several tabs, the first that has something to keep keeps its session. The others say once that they don't. */
function keepsSession(): Promise<boolean> {
  claim ??= claimForThisTab('orvane-editor').then((isOurs) => {
    if (!isOurs) showMessage(translateKey('editor.open_in_other_tab'), { seconds: 8 })
    return isOurs
  })
  return claim
}

const firstUser = 'first_user'

/**
 * Where the session of the present user lies. The first user of a device has the plain name; others find their
 * work beside it, and nobody sees what somebody else left open. Null while nobody is signed in.
 */
function ownKey(name: string): string | null {
  const uid = signedInUser()?.uid
  const first = storeBox('settings').get(firstUser)
  if (!first || uid === first) return name
  return uid ? `${name}:${uid}` : null
}

/** A text that brings a part of the editor back after the page was closed. */
export interface SessionEntry {
  readonly read: () => unknown
  /** Soon, and at the latest when the page hides. Changes until then are in it. */
  readonly writeSoon: () => void
  /** Now, if a change waits. */
  readonly flush: () => Promise<void>
  readonly clear: () => Promise<void>
}

/** Who closes the page this soon after a touch has hardly lifted the finger. In milliseconds. */
const shortestWait = 60

/** The text is asked for when it is written. Small ones wait less: a tenth of the time may go into writing. */
export function sessionEntry(
  key: string,
  longestWait: number,
  textNow: () => string,
  failures: { readonly write: string; readonly clear: string },
): SessionEntry {
  let timer: ReturnType<typeof setTimeout> | undefined
  let wait = shortestWait

  const stopWaiting = () => {
    clearTimeout(timer)
    timer = undefined
  }
  const flush = async () => {
    if (timer === undefined) return
    stopWaiting()
    try {
      const entry = ownKey(key)
      if (!entry || !(await keepsSession())) return
      const uid = signedInUser()?.uid
      const isFirst = uid && !storeBox('settings').has(firstUser)
      const start = performance.now()
      await storeBox('settings').change({ put: { [entry]: textNow(), ...(isFirst && { [firstUser]: uid }) } })
      wait = clamp(10 * (performance.now() - start), shortestWait, longestWait)
    } catch (error) {
      logError(failures.write, error)
    }
  }
  const clear = async () => {
    stopWaiting()
    try {
      const entry = ownKey(key)
      if (entry && (await keepsSession())) await storeBox('settings').delete(entry)
    } catch (error) {
      logError(failures.clear, error)
    }
  }
  beforePageHides(flush)
  return {
    read: () => storeBox('settings').get(ownKey(key) ?? ''),
    writeSoon: () => {
      timer ??= setTimeout(flush, wait)
    },
    flush,
    clear,
  }
}
