const cacheName = 'kept-files'

/** A large file of the application that not everybody needs: loaded when it is first asked for, and kept. */
export async function keptFile(address: string): Promise<Uint8Array<ArrayBuffer>> {
  // A page on an insecure address has no cache.
  const cache = 'caches' in globalThis ? await caches.open(cacheName) : null
  const known = await cache?.match(address)
  const answer = known ?? (await fetch(address))
  if (!answer.ok) throw new Error(`${address} answers ${answer.status}`)
  if (!known) await cache?.put(address, answer.clone())
  return new Uint8Array(await answer.arrayBuffer())
}
