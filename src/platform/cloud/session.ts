import type { CloudAccount } from './cloud'
import { cloud } from './current-cloud'

/** Who is signed in, read at this moment. */
export function signedInUser(): CloudAccount | null {
  return cloud().accounts.current()
}

export function isSignedIn(): boolean {
  return signedInUser() !== null
}

/** Calls the listener with the present user at once, then after each sign-in and sign-out. */
export function watchSignedInUser(listener: (user: CloudAccount | null) => void): () => void {
  return cloud().accounts.watch(listener)
}
