// The service worker. The build replaces the two constants and writes it to service-worker.js.

/** Every file of the application, with the first digits of its SHA-256 hash. "" is the page itself. */
const files = __FILES__
const cacheName = __CACHE_NAME__

const base = new URL('./', self.location.href)
const keyOf = (path) => new URL(`${path}?${files[path]}`, base).href

self.addEventListener('install', (event) => {
  event.waitUntil(storeApplication())
})

/**
 * Fails when a file does not belong to this version. The previous version then stays, and the browser tries again
 * later.
 */
async function storeApplication() {
  const cache = await caches.open(cacheName)
  await Promise.all(
    Object.keys(files).map(async (path) =>
      cache.put(keyOf(path), (await copyOf(path)) ?? (await load(path))),
    ),
  )
}

/** The file from the cache of an earlier version, if it has not changed since. */
async function copyOf(path) {
  const known = await caches.match(keyOf(path))
  return known && (await isOfThisVersion(path, known)) ? known : null
}

/** The browser's HTTP cache may contain a page in place of the file. The second attempt bypasses that cache. */
async function load(path) {
  for (const cache of ['no-cache', 'reload']) {
    const file = await fetch(new URL(path, base), { cache, redirect: 'error' })
    if (file.ok && (await isOfThisVersion(path, file))) return file
  }
  throw new Error(`The host answers ${path || 'the page'} with something else.`)
}

/** Some hosts insert code into the page. There, only the application's own scripts must belong to this version. */
async function isOfThisVersion(path, answer) {
  const content = await answer.clone().arrayBuffer()
  if (path !== '') return (await hashOf(content)) === files[path]
  const scripts = new TextDecoder().decode(content).match(/code\/[^"\s]+\.js/g)
  return scripts?.every((script) => script in files)
}

async function hashOf(content) {
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', content))
  return Array.from(digest, (byte) => byte.toString(16).padStart(2, '0'))
    .join('')
    .slice(0, 10)
}

self.addEventListener('activate', (event) => {
  event.waitUntil(Promise.all([self.clients.claim(), deleteOldVersions()]))
})

/** Marks the cache of the active version. */
const activeMark = new URL('__active', base).href

/** Keeps the previously active version too: open pages that still run it load the rest of their files from there. */
async function deleteOldVersions() {
  for (const name of await caches.keys()) {
    if (!name.startsWith('orvane-') || name === cacheName) continue
    const wasActive = await (await caches.open(name)).delete(activeMark)
    if (!wasActive) await caches.delete(name)
  }
  await (await caches.open(cacheName)).put(activeMark, new Response())
}

self.addEventListener('message', (event) => {
  if (event.data === 'take-over') self.skipWaiting()
})

self.addEventListener('fetch', (event) => {
  const url = new URL(event.request.url)
  const path = url.pathname.slice(base.pathname.length)
  const isOurs = event.request.method === 'GET' && url.href.startsWith(base.href) && !path.startsWith('__/')
  if (isOurs) event.respondWith(answer(event.request, path))
})

async function answer(request, path) {
  const isPage = request.mode === 'navigate' && !(path in files)
  const stored = await caches.match(keyOf(isPage ? '' : path))
  return stored ?? (await caches.match(request, { ignoreSearch: true, ignoreVary: true })) ?? fetch(request)
}

/** A push message from the server. Visible pages receive it; without one, the device shows a notification. */
self.addEventListener('push', (event) => {
  const message = readMessage(event.data)
  if (message) event.waitUntil(handleMessage(message))
})

function readMessage(data) {
  try {
    return data?.json() ?? null
  } catch {
    return null
  }
}

async function handleMessage(message) {
  const pages = await openPages()
  const visible = pages.filter((page) => page.visibilityState === 'visible')
  // The format that the messaging library in the page expects.
  const forPages = { ...message, isFirebaseMessaging: true, messageType: 'push-received' }
  for (const page of visible) page.postMessage(forPages)
  const { title, body } = message.notification ?? {}
  if (visible.length > 0 || !title) return
  const icon = new URL('icons/icon-192.png', base).href
  await self.registration.showNotification(title, { body, icon, data: { message } })
}

const openPages = () => self.clients.matchAll({ type: 'window', includeUncontrolled: true })

self.addEventListener('notificationclick', (event) => {
  event.notification.close()
  event.waitUntil(openApplication(event.notification.data?.message))
})

async function openApplication(message) {
  const [page] = await openPages()
  if (!page) return self.clients.openWindow(base.href)
  await page.focus()
  if (message) page.postMessage({ openedNotification: message })
}
