import { watchSignedInUser } from '../../platform/cloud/session'
import { syncAll } from './cloud-sync-service'
import { showPersonalSync } from './sync-state'

/** Whoever comes back to an open page after so long finds what other devices did. In milliseconds. */
const pause = 5 * 60 * 1000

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
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible' && Date.now() - last > pause) sync()
  })
}
