import { clamp } from '../../basics/rounding'
import { beforePageHides } from '../../platform/device/page-life'
import { logError } from '../../platform/log'
import { ownBox, pageOwner, whenOwnerLeaves } from '../../platform/storage/own-entries'
import { beforeEditorComes, hasEditor } from './session-keeper'

/** A text that brings a part of the editor back after the page was closed. Only the window that has the editor writes it. */
interface SessionEntry {
  readonly read: () => unknown
  /** Soon, and at the latest when the page hides. Changes until then are in it. */
  readonly writeSoon: () => void
  /** Now, if a change waits. */
  readonly flush: () => Promise<void>
  readonly clear: () => Promise<void>
}

interface SessionEntryRules {
  /** In milliseconds, from a change to its writing. Between them, a tenth of the time may go into writing. */
  readonly wait: { readonly shortest: number; readonly longest: number }
  /** Asked for when it is written. Null when there is nothing to keep. */
  readonly text: () => string | null
  readonly written?: (text: string) => void
  readonly failures: { readonly write: string; readonly clear: string }
}

export function sessionEntry(
  key: string,
  { wait, text, written, failures }: SessionEntryRules,
): SessionEntry {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isDue = false
  /** Whose change it is. Nobody else's session may be written with it. */
  let maker: string | null = null
  let pause = wait.shortest
  let last: Promise<void> = Promise.resolve()

  const write = async () => {
    isDue = false
    if (!hasEditor() || maker !== pageOwner()) return
    try {
      const start = performance.now()
      const textNow = text()
      if (textNow === null) return
      await ownBox('settings').put(key, textNow)
      pause = clamp(10 * (performance.now() - start), wait.shortest, wait.longest)
      written?.(textNow)
    } catch (error) {
      isDue = true // a full disk may have room later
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
      if (hasEditor()) await ownBox('settings').delete(key)
    } catch (error) {
      logError(failures.clear, error)
    }
  }
  beforePageHides(flush)
  whenOwnerLeaves({ putAway: flush })
  beforeEditorComes(() => ownBox('settings').reload([key]))
  return {
    read: () => ownBox('settings').get(key),
    writeSoon: () => {
      isDue = true
      maker = pageOwner()
      timer ??= setTimeout(() => last.then(flush), pause)
    },
    flush,
    clear,
  }
}
