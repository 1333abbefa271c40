/** False when the browser knows that it is offline. True does not mean that a server can be reached. */
export function isOnline(): boolean {
  return globalThis.navigator?.onLine !== false
}
