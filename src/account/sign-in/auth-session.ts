import { createStore } from '../../basics/store'
import type { CloudAccount } from '../../platform/cloud/cloud'
import { watchSignedInUser } from '../../platform/cloud/session'
import { isOnline } from '../../platform/device/connection'
import { log, logError } from '../../platform/log'
import { refreshProfileFromCloud } from '../profile/profile-repository'
import { watchUserProfile } from '../profile/profile-stream'

interface FirebaseAuthNotifier {
  /** Grows with each sign-in and sign-out, once everything is ready for whoever is there now. */
  readonly changes: number
}

/** Tells the router that the user has changed. */
export const authSession = createStore<FirebaseAuthNotifier>({ changes: 0 })

/** Started once, with the router. */
export function startAuthSession(): () => void {
  return watchSignedInUser(async (user) => {
    watchUserProfile()
    await runPostLoginSetup(user)
    authSession.setState(({ changes }) => ({ changes: changes + 1 }))
  })
}

async function runPostLoginSetup(user: CloudAccount | null): Promise<void> {
  if (!user) return
  log(`FirebaseAuthNotifier: User signed in: ${user.uid}. Performing post-login initializations.`)
  if (!isOnline()) return
  await refreshProfileFromCloud()
  // The first page does not wait for messages that may come some day.
  import('../../services/push-token-sync')
    .then(({ registerForMessages }) => registerForMessages(user.uid))
    .catch((error) => logError('FirebaseAuthNotifier: FCM token sync failed: ', error))
}
