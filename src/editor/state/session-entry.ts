import { clamp } from '../../basics/rounding'
import { beforePageHides } from '../../platform/device/page-life'
import { logError } from '../../platform/log'
import { ownBox, pageOwner, whenOwnerLeaves } from '../../platform/storage/own-entries'
import { beforeTakingEditor, hasEditor } from './editor-lock'

/** A stored text that restores a part of the editor after a reload. Only the window that has the editor writes it. */
interface SessionEntry {
  readonly read: () => unknown
  /** Writes after a short delay, and at the latest when the page is hidden. Later changes until then are included. */
  readonly writeSoon: () => void
  /** Writes immediately if there are unwritten changes. */
  readonly flush: () => Promise<void>
  readonly clear: () => Promise<void>
}

interface SessionEntryRules {
  /**
   * The delay between a change and its writing. It grows with the duration of a write, so that writing takes at most a
   * tenth of the time.
   */
  readonly delayMs: { readonly min: number; readonly max: number }
  /** Returns the text when it is written. Null when there is nothing to store. */
  readonly text: () => string | null
  readonly onWritten?: (text: string) => void
  readonly failures: { readonly write: string; readonly clear: string }
}

export function sessionEntry(
  key: string,
  { delayMs, text, onWritten, failures }: SessionEntryRules,
): SessionEntry {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isDue = false
  /** The user who made the change. It must never be written to another user's session. */
  let changedBy: string | null = null
  let currentDelayMs = delayMs.min
  let lastWrite: Promise<void> = Promise.resolve()

  const write = async () => {
    isDue = false
    if (!hasEditor() || changedBy !== pageOwner()) return
    try {
      const start = performance.now()
      const textNow = text()
      if (textNow === null) return
      await ownBox('settings').put(key, textNow)
      currentDelayMs = clamp(10 * (performance.now() - start), delayMs.min, delayMs.max)
      onWritten?.(textNow)
    } catch (error) {
      isDue = true // a full disk may have space later
      logError(failures.write, error)
    }
  }
  const flush = () => {
    clearTimeout(timer)
    timer = undefined
    if (isDue) lastWrite = write()
    return lastWrite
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
  whenOwnerLeaves({ save: flush })
  beforeTakingEditor(() => ownBox('settings').reload([key]))
  return {
    read: () => ownBox('settings').get(key),
    writeSoon: () => {
      isDue = true
      changedBy = pageOwner()
      timer ??= setTimeout(() => lastWrite.then(flush), currentDelayMs)
    },
    flush,
    clear,
  }
}
