import { isThere } from '../assets'
import { logError } from '../log'

const cacheName = 'kept-files'

/** A file of the application, also a large one that not everybody needs: it is kept when it was first asked for. */
export async function keptFile(address: string): Promise<Uint8Array<ArrayBuffer>> {
  // A page on an insecure address has no cache.
  const cache = 'caches' in globalThis ? await caches.open(cacheName) : null
  // What is kept with the application need not be kept again.
  const known = cache && (await caches.match(address, { ignoreSearch: true, ignoreVary: true }))
  const isKnown = known && isThere(known)
  const answer = isKnown ? known : await fetch(address)
  if (!isThere(answer)) throw new Error(`${address} is not there.`)
  if (!isKnown) {
    cache?.put(address, answer.clone()).catch((error) => logError('A file is not kept: ', error)) // a full phone
  }
  return new Uint8Array(await answer.arrayBuffer())
}
