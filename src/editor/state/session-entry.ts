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

/** A text that brings a part of the editor back after the page was closed. */
export interface SessionEntry {
  readonly read: () => unknown
  /** Soon, and at the latest when the page hides. Changes until then are in it. */
  readonly writeSoon: () => void
  /** Now, if a change waits. */
  readonly flush: () => Promise<void>
  readonly clear: () => Promise<void>
}

/** The text is asked for when it is written. */
export function sessionEntry(
  key: string,
  milliseconds: number,
  textNow: () => string,
  failures: { readonly write: string; readonly clear: string },
): SessionEntry {
  let timer: ReturnType<typeof setTimeout> | undefined

  const stopWaiting = () => {
    clearTimeout(timer)
    timer = undefined
  }
  const flush = async () => {
    if (timer === undefined) return
    stopWaiting()
    try {
      if (await keepsSession()) await storeBox('settings').put(key, textNow())
    } catch (error) {
      logError(failures.write, error)
    }
  }
  const clear = async () => {
    stopWaiting()
    try {
      if (await keepsSession()) await storeBox('settings').delete(key)
    } catch (error) {
      logError(failures.clear, error)
    }
  }
  beforePageHides(flush)
  return {
    read: () => storeBox('settings').get(key),
    writeSoon: () => {
      timer ??= setTimeout(flush, milliseconds)
    },
    flush,
    clear,
  }
}
