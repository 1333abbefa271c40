type Action = () => unknown

const actions = new Set<Action>()
let isListening = false

/**
 * Runs an action when the page may vanish: the user switches away, closes the tab or takes a new version. An
 * action that needs time returns its promise. Answers the way to stop.
 */
export function beforePageHides(action: Action): () => void {
  listen()
  actions.add(action)
  return () => actions.delete(action)
}

let unfinished = 0

/** The page may be gone before a background task has started. */
export const isInHurry = () => unfinished > 0 || !isPageSeen()

/** Does now what would be done when the page hides, and waits for it. */
async function finishWork(): Promise<void> {
  unfinished++
  await Promise.allSettled([...actions].map(async (action) => action()))
  unfinished--
}

const storages = new Set<() => Promise<void>>()

/** Registers a storage that writes behind, so that `storeEverything` waits for it. */
export function flushWithPage(flush: () => Promise<void>): void {
  storages.add(flush)
}

/** Settles when everything that is being worked on is on the disk. */
export async function storeEverything(): Promise<void> {
  await finishWork()
  await Promise.all([...storages].map((flush) => flush()))
}

/** Reloads the page after storing everything. */
export async function reloadPage(): Promise<void> {
  await storeEverything()
  location.reload()
}

function listen(): void {
  if (isListening || !globalThis.document) return
  isListening = true
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'hidden') void finishWork()
  })
  window.addEventListener('pagehide', () => void finishWork())
  // Until the next page arrives, this one still has time: when it hides, hardly any is left.
  window.addEventListener('beforeunload', () => void finishWork())
}

export const isPageSeen = () => globalThis.document?.visibilityState === 'visible'

/** Runs an action whenever the user comes back to the page. Answers the way to stop. */
export function whenPageIsSeenAgain(action: Action): () => void {
  const hear = () => {
    if (isPageSeen()) void action()
  }
  document.addEventListener('visibilitychange', hear)
  return () => document.removeEventListener('visibilitychange', hear)
}

/** True once for each tab: a reload is no new visit. */
export function isNewVisit(): boolean {
  const key = 'orvane-visited'
  if (sessionStorage.getItem(key)) return false
  sessionStorage.setItem(key, 'true')
  return true
}
