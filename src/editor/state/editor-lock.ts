import { createStore } from '../../basics/store'
import { isPageVisible, onPageVisible, storeEverything } from '../../platform/device/page-life'
import { windowLock } from '../../platform/device/window-lock'
import { flushBoxes } from '../../platform/storage/boxes'
import { closeAllDialogs } from '../../ui/messages/dialogs'

/** The window that has the editor and may write the session. Null until the other windows have answered. */
export const editorWindow = createStore<'this' | 'another' | null>(null)

export const hasEditor = () => editorWindow.getState() === 'this'

let isEditorShown = false
const lossListeners = new Set<() => unknown>()
let lossHandled: Promise<void> = Promise.resolve()

/** Registers a callback for when another window takes the editor: this window's state becomes outdated. */
export function onEditorLost(forget: () => unknown): void {
  lossListeners.add(forget)
}

async function loseEditor(): Promise<void> {
  editorWindow.setState(null)
  if (isEditorShown) closeAllDialogs()
  for (const forget of lossListeners) await forget()
  editorWindow.setState('another')
}

const lock = windowLock('orvane-editor', {
  isInUse: () => isEditorShown && isPageVisible(),
  store: storeEverything,
  async lost(wasSuspended) {
    lossHandled = loseEditor()
    await lossHandled
    if (wasSuspended && isEditorShown && isPageVisible()) await takeEditor()
  },
})

const refreshCallbacks = new Set<() => Promise<void>>()

/** Registers a callback that reloads stored data which another window may have changed. */
export function beforeTakingEditor(refresh: () => Promise<void>): void {
  refreshCallbacks.add(refresh)
}

/**
 * Moves the editor to this window, unless the user is working with it in another window. With `insists`, moves it in
 * any case.
 */
export async function takeEditor({ insists = false } = {}): Promise<void> {
  if (hasEditor()) return
  editorWindow.setState(null)
  await lossHandled
  if (await lock.take(insists)) {
    await Promise.all([...refreshCallbacks].map((refresh) => refresh()))
    await flushBoxes() // includes designs that the other window has just saved
  }
  editorWindow.setState(lock.isHeld() ? 'this' : 'another')
}

/** While the editor page is open, keeps the editor in the visible window. Returns the function that stops it. */
export function keepEditorInVisibleWindow(insists: boolean): () => void {
  isEditorShown = true
  if (isPageVisible()) void takeEditor({ insists })
  const stop = onPageVisible(takeEditor)
  return () => {
    isEditorShown = false
    stop()
  }
}
