/** False when the browser knows that it has no connection. True promises no answer from a server. */
export function isOnline(): boolean {
  return globalThis.navigator?.onLine !== false
}
