import { watchSignedInUser } from '../../platform/cloud/session'
import { syncAll } from './cloud-sync-service'
import { readShownSync } from './shown-sync'
import { showPersonalSync } from './sync-state'

/** When the user returns to the page, it syncs if the last sync is at least this long ago. */
const returnAfterMs = 20_000

/** How often failed uploads are tried again while the page is visible. */
const retryAfterMs = 50_000

/** Called at start-up. Syncs when the user changes, the connection returns or the page becomes visible again. */
export function keepInSync(): void {
  let last = 0
  const sync = () => {
    last = Date.now()
    void syncAll()
  }
  watchSignedInUser(() => {
    showPersonalSync('notStarted')
    sync()
  })
  window.addEventListener('online', sync)
  const isSeen = () => document.visibilityState === 'visible'
  document.addEventListener('visibilitychange', () => {
    if (isSeen() && Date.now() - last >= returnAfterMs) sync()
  })
  setInterval(() => {
    if (isSeen() && ['waiting', 'failed'].includes(readShownSync().condition)) sync()
  }, retryAfterMs)
}
