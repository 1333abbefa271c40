import { clamp } from '../../basics/rounding'
import { signedInUser } from '../../platform/cloud/session'
import { beforePageHides } from '../../platform/device/page-life'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { isKeptElsewhere, keepsSession } from './session-keeper'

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
  /** Takes over what another tab may have written a moment ago. */
  readonly refresh: () => Promise<void>
  /** Soon, and at the latest when the page hides. Changes until then are in it. */
  readonly writeSoon: () => void
  /** Now, if a change waits. */
  readonly flush: () => Promise<void>
  readonly clear: () => Promise<void>
}

interface SessionEntryRules {
  /** In milliseconds, from a change to its writing. Between them, a tenth of the time may go into writing. */
  readonly wait: { readonly shortest: number; readonly longest: number }
  /** Asked for when it is written. */
  readonly text: () => string
  readonly written?: (text: string) => void
  readonly failures: { readonly write: string; readonly clear: string }
}

export function sessionEntry(
  key: string,
  { wait, text, written, failures }: SessionEntryRules,
): SessionEntry {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isDue = false
  let pause = wait.shortest
  let last: Promise<void> = Promise.resolve()

  const write = async () => {
    isDue = false
    try {
      if (!(await keepsSession())) {
        isDue = true
        return
      }
      const entry = ownKey(key)
      if (!entry) return
      const uid = signedInUser()?.uid
      const isFirst = uid && !storeBox('settings').has(firstUser)
      const start = performance.now()
      const textNow = text()
      await storeBox('settings').change({ put: { [entry]: textNow, ...(isFirst && { [firstUser]: uid }) } })
      pause = clamp(10 * (performance.now() - start), wait.shortest, wait.longest)
      written?.(textNow)
    } catch (error) {
      logError(failures.write, error)
    }
  }
  const flush = () => {
    clearTimeout(timer)
    timer = undefined
    if (isDue) last = write()
    return last
  }
  const clear = async () => {
    clearTimeout(timer)
    timer = undefined
    isDue = false
    try {
      const entry = ownKey(key)
      if (entry && (await keepsSession())) await storeBox('settings').delete(entry)
    } catch (error) {
      logError(failures.clear, error)
    }
  }
  beforePageHides(flush)
  isKeptElsewhere.subscribe((isElsewhere) => {
    if (!isElsewhere) void flush()
  })
  return {
    read: () => storeBox('settings').get(ownKey(key) ?? ''),
    refresh: () => storeBox('settings').reload([ownKey(key) ?? '']),
    writeSoon: () => {
      isDue = true
      timer ??= setTimeout(() => last.then(flush), pause)
    },
    flush,
    clear,
  }
}
