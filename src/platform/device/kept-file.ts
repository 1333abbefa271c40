import { logError } from '../log'

const cacheName = 'kept-files'

/** A file of the application, also a large one that not everybody needs: it is kept when it was first asked for. */
export async function keptFile(address: string): Promise<Uint8Array<ArrayBuffer>> {
  // A page on an insecure address has no cache.
  const cache = 'caches' in globalThis ? await caches.open(cacheName) : null
  // What is kept with the application need not be kept again.
  const known = cache && (await caches.match(address, { ignoreSearch: true, ignoreVary: true }))
  const answer = known ?? (await fetch(address))
  if (!answer.ok) throw new Error(`${address} answers ${answer.status}`)
  if (!known) {
    cache?.put(address, answer.clone()).catch((error) => logError('A file is not kept: ', error)) // a full phone
  }
  return new Uint8Array(await answer.arrayBuffer())
}
