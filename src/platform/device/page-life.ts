type Action = () => unknown

const actions = new Set<Action>()
let isListening = false

/**
 * Runs an action when the page may be closed: the user switches away, closes the tab or accepts a new version. An
 * action that needs time returns a promise. Returns the function that removes the action.
 */
export function beforePageHides(action: Action): () => void {
  listen()
  actions.add(action)
  return () => actions.delete(action)
}

let runningCount = 0

/** True while the page is hidden or stores its work before closing. It may be gone before a worker has started. */
export const mayPageCloseSoon = () => runningCount > 0 || !isPageVisible()

/** Runs all `beforePageHides` actions now and waits for them. */
async function runActions(): Promise<void> {
  runningCount++
  await Promise.allSettled([...actions].map(async (action) => action()))
  runningCount--
}

const flushFunctions = new Set<() => Promise<void>>()

/** Registers a storage that writes in the background, so that `storeEverything` waits for it. */
export function registerStorage(flush: () => Promise<void>): void {
  flushFunctions.add(flush)
}

/** Resolves when all unsaved work is stored on the device. */
export async function storeEverything(): Promise<void> {
  await runActions()
  await Promise.all([...flushFunctions].map((flush) => flush()))
}

/** Stores all unsaved work, then reloads the page. */
export async function reloadPage(): Promise<void> {
  await storeEverything()
  location.reload()
}

function listen(): void {
  if (isListening || !globalThis.document) return
  isListening = true
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'hidden') void runActions()
  })
  window.addEventListener('pagehide', () => void runActions())
  // On "beforeunload" there is still time until the next page arrives. On "pagehide" there is hardly any left.
  window.addEventListener('beforeunload', () => void runActions())
}

export const isPageVisible = () => globalThis.document?.visibilityState === 'visible'

/** Runs an action whenever the user returns to the page. Returns the function that stops it. */
export function onPageVisible(action: Action): () => void {
  const runWhenVisible = () => {
    if (isPageVisible()) void action()
  }
  document.addEventListener('visibilitychange', runWhenVisible)
  return () => document.removeEventListener('visibilitychange', runWhenVisible)
}

/** True once for each tab: a reload does not count as a new visit. */
export function isNewVisit(): boolean {
  const key = 'orvane-visited'
  if (sessionStorage.getItem(key)) return false
  sessionStorage.setItem(key, 'true')
  return true
}
