import type { DiskChange, EntryChange } from './database'

/** Must not begin with "orvane-": the service worker deletes such caches. */
const cacheName = 'rescued-writes'
const filesCacheName = 'rescued-files'

/** Not rescued, because their pictures can be drawn or downloaded again. */
const pictureStores = ['thumbnails', 'images_cache']

/** The content type of an entry that must be removed. */
const removal = 'application/x-removed'
const json = 'application/json'

const addressOf = (store: string, key: string) =>
  `${location.origin}/${cacheName}/${store}/${encodeURIComponent(key)}`

/** Stores a change in the browser's cache when the page has lost its database. Encrypted values stay encrypted. */
export async function rescueChange(change: DiskChange): Promise<void> {
  const cache = await caches.open(cacheName)
  const storeResponse = (store: string, key: string, body: BodyInit | null, type: string) =>
    cache.put(addressOf(store, key), new Response(body, { headers: { 'content-type': type } }))
  for (const [store, { put = new Map(), remove = [] }] of Object.entries(change)) {
    for (const key of remove) await storeResponse(store, key, null, removal)
    if (pictureStores.includes(store)) continue
    for (const [key, value] of put) {
      if (value instanceof Uint8Array)
        await storeResponse(store, key, value.slice(), 'application/octet-stream')
      else await storeResponse(store, key, JSON.stringify(value), json)
    }
  }
}

type Write = (change: DiskChange) => Promise<void>

let storing: Promise<void> | null = null

/** Writes rescued changes of an earlier page to the database. Must run before anything is read. */
export function restoreRescuedChanges(write: Write): Promise<void> {
  storing ??= storeAll(write).finally(() => {
    storing = null
  })
  return storing
}

async function storeAll(write: Write): Promise<void> {
  if (!globalThis.caches || !(await caches.has(cacheName))) return
  const cache = await caches.open(cacheName)
  const change: Record<string, { put: Map<string, unknown>; remove: string[] }> = {}
  for (const request of await cache.keys()) {
    const [store, key] = new URL(request.url).pathname.split('/').slice(-2).map(decodeURIComponent)
    const answer = (await cache.match(request))!
    const type = answer.headers.get('content-type')
    change[store] ??= { put: new Map(), remove: [] }
    if (type === removal) change[store].remove.push(key)
    else change[store].put.set(key, type === json ? await answer.json() : await bytesOf(answer))
  }
  if (Object.keys(change).length > 0) await write(change satisfies Record<string, EntryChange>)
  await caches.delete(cacheName)
}

const bytesOf = async (answer: Response) => new Uint8Array(await answer.arrayBuffer())

/** Stores a file in the browser's cache when the page has lost its database. */
export async function rescueFile(name: string, content: string | Uint8Array<ArrayBuffer>): Promise<void> {
  const cache = await caches.open(filesCacheName)
  await cache.put(`/${encodeURIComponent(name)}`, new Response(content))
}

/** Writes rescued files of an earlier page. Must run before any file is read. */
export async function restoreRescuedFiles(
  write: (name: string, content: Uint8Array<ArrayBuffer>) => Promise<void>,
): Promise<void> {
  if (!globalThis.caches || !(await caches.has(filesCacheName))) return
  const cache = await caches.open(filesCacheName)
  for (const request of await cache.keys()) {
    const name = decodeURIComponent(new URL(request.url).pathname.slice(1))
    await write(name, await bytesOf((await cache.match(request))!))
  }
  await caches.delete(filesCacheName)
}
