import type { CloudAccount } from './cloud'
import { cloud } from './current-cloud'

/** The user who is signed in at this moment. */
export function signedInUser(): CloudAccount | null {
  return cloud().accounts.current()
}

export function isSignedIn(): boolean {
  return signedInUser() !== null
}

/**
 * Calls the listener with the current user at once, then after each sign-in and sign-out. Returns the function that
 * stops it.
 */
export function watchSignedInUser(listener: (user: CloudAccount | null) => void): () => void {
  return cloud().accounts.watch(listener)
}
