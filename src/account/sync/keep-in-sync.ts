import { watchSignedInUser } from '../../platform/cloud/session'
import { syncAll } from './cloud-sync-service'
import { readShownSync } from './shown-sync'
import { showPersonalSync } from './sync-state'

/** Whoever comes back to an open page after so long finds what other devices did. */
const returnAfterMs = 20_000

/** What could not be sent is tried again so often while somebody looks at the page. */
const retryAfterMs = 50_000

/** From start-up on: with each user who comes, each connection that returns, and each return to the page. */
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
