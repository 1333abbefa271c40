import { createStore } from '../../basics/store'
import type { CloudAccount } from '../../platform/cloud/cloud'
import { watchSignedInUser } from '../../platform/cloud/session'
import { isOnline } from '../../platform/device/connection'
import { log, logError } from '../../platform/log'
import { refreshProfileFromCloud } from '../profile/profile-repository'
import { watchUserProfile } from '../profile/profile-stream'

interface FirebaseAuthNotifier {
  /** Increases after each sign-in and sign-out, once everything is ready for the new user. */
  readonly changes: number
}

/** Tells the router that the user has changed. */
export const authSession = createStore<FirebaseAuthNotifier>({ changes: 0 })

/** Called once, with the router. Returns the function that stops it. */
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
  // Registering for push messages must not delay the first page.
  import('../../services/push-token-sync')
    .then(({ registerForMessages }) => registerForMessages(user.uid))
    .catch((error) => logError('FirebaseAuthNotifier: FCM token sync failed: ', error))
}
