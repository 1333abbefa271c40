import { isFileResponse } from '../assets'
import { logError } from '../log'

const cacheName = 'kept-files'

/** Reads a file of the application and caches it on first use. For large files that not every user needs. */
export async function cachedFile(address: string): Promise<Uint8Array<ArrayBuffer>> {
  // Pages at an insecure address have no cache.
  const cache = 'caches' in globalThis ? await caches.open(cacheName) : null
  // Also finds files that the service worker has cached with the application.
  const known = cache && (await caches.match(address, { ignoreSearch: true, ignoreVary: true }))
  const isKnown = known && isFileResponse(known)
  const answer = isKnown ? known : await fetch(address)
  if (!isFileResponse(answer)) throw new Error(`${address} is not there.`)
  if (!isKnown) {
    cache?.put(address, answer.clone()).catch((error) => logError('A file is not kept: ', error)) // the phone may be full
  }
  return new Uint8Array(await answer.arrayBuffer())
}
