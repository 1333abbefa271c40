import { readJson } from '../../../basics/record-readers'
import type { CloudAccount } from '../cloud'

/* Stores the signed-in account in localStorage, so that the next start knows it at once. Shared by all tabs. */

const key = 'orvane-account'
const nobody = 'nobody'

export function lastAccount(): CloudAccount | null {
  return hasSignedOut() ? null : (readJson(localStorage.getItem(key) ?? '') as CloudAccount | null)
}

/** True after a sign-out. The SDK itself may not know about it yet. */
export const hasSignedOut = () => localStorage.getItem(key) === nobody

export function saveLastAccount(account: CloudAccount | null): void {
  if (account) localStorage.setItem(key, JSON.stringify(account))
  else if (!hasSignedOut()) localStorage.removeItem(key)
}

export const markSignedOut = () => localStorage.setItem(key, nobody)

/** Called after a sign-in: from then on the SDK's own state is right. */
export const clearSignedOut = () => localStorage.removeItem(key)

export function watchLastAccount(listener: () => void): void {
  window.addEventListener('storage', (event) => event.key === key && listener())
}
