import { createStore } from '../../basics/store'
import { isPageSeen, storeEverything, whenPageIsSeenAgain } from '../../platform/device/page-life'
import { windowLock } from '../../platform/device/window-lock'
import { flushBoxes } from '../../platform/storage/boxes'
import { closeAllDialogs } from '../../ui/messages/dialogs'

/** Which window has the editor, and alone writes the session. Null until the others have answered. */
export const editorWindow = createStore<'this' | 'another' | null>(null)

export const hasEditor = () => editorWindow.getState() === 'this'

let isEditorShown = false
const losses = new Set<() => unknown>()
let lastLoss: Promise<void> = Promise.resolve()

/** Runs when another window takes the editor: what lies in memory here is soon older than what is stored. */
export function whenEditorIsLost(forget: () => unknown): void {
  losses.add(forget)
}

async function loseEditor(): Promise<void> {
  editorWindow.setState(null)
  if (isEditorShown) closeAllDialogs()
  for (const forget of losses) await forget()
  editorWindow.setState('another')
}

const lock = windowLock('orvane-editor', {
  isInUse: () => isEditorShown && isPageSeen(),
  store: storeEverything,
  async lost(hasSlept) {
    lastLoss = loseEditor()
    await lastLoss
    if (hasSlept && isEditorShown && isPageSeen()) await takeEditor()
  },
})

const arrivals = new Set<() => Promise<void>>()

/** Runs before this window goes on from what another one may have stored a moment ago. */
export function beforeEditorComes(refresh: () => Promise<void>): void {
  arrivals.add(refresh)
}

/** Brings the editor into this window, if nobody is at work with it in another one or the user insists. */
export async function takeEditor({ insists = false } = {}): Promise<void> {
  if (hasEditor()) return
  editorWindow.setState(null)
  await lastLoss
  if (await lock.take(insists)) {
    await Promise.all([...arrivals].map((refresh) => refresh()))
    await flushBoxes() // designs that were saved there are on their way, too
  }
  editorWindow.setState(lock.isHeld() ? 'this' : 'another')
}

/** While its page is open, the editor is in the window that is seen. The answer ends it. */
export function keepEditorInSight(insists: boolean): () => void {
  isEditorShown = true
  if (isPageSeen()) void takeEditor({ insists })
  const stop = whenPageIsSeenAgain(takeEditor)
  return () => {
    isEditorShown = false
    stop()
  }
}
