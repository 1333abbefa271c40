import { readJson } from '../../../basics/record-readers'
import type { CloudAccount } from '../cloud'

/*
 * Whoever is signed in, where the next start finds them at once. All tabs share it.
 */

const key = 'orvane-account'
const nobody = 'nobody'

export function lastAccount(): CloudAccount | null {
  return hasSignedOut() ? null : (readJson(localStorage.getItem(key) ?? '') as CloudAccount | null)
}

/** Whether the last one signed out. The SDK itself may not have heard of it yet. */
export const hasSignedOut = () => localStorage.getItem(key) === nobody

export function noteAccount(account: CloudAccount | null): void {
  if (account) localStorage.setItem(key, JSON.stringify(account))
  else if (!hasSignedOut()) localStorage.removeItem(key)
}

export const noteSignOut = () => localStorage.setItem(key, nobody)

/** When somebody has signed in: from now on the SDK is right. */
export const forgetSignOut = () => localStorage.removeItem(key)

export function watchLastAccount(listener: () => void): void {
  window.addEventListener('storage', (event) => event.key === key && listener())
}
