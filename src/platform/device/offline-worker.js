// The service worker. The build fills in the two constants and delivers it as service-worker.js.

/** Every file of the application, with a mark that changes with its content. "" is the page itself. */
const files = __FILES__
const cacheName = __CACHE_NAME__

const base = new URL('./', self.location.href)
const keyOf = (path) => new URL(`${path}?${files[path]}`, base).href

self.addEventListener('install', (event) => {
  event.waitUntil(storeApplication())
})

/** Files that an earlier version had too are copied from there. */
async function storeApplication() {
  const cache = await caches.open(cacheName)
  await Promise.all(
    Object.keys(files).map(async (path) => {
      const known = await caches.match(keyOf(path))
      const file = known ?? (await fetch(new URL(path, base), { cache: 'no-cache' }))
      if (!file.ok) throw new Error(`${path} answers ${file.status}`)
      await cache.put(keyOf(path), file)
    }),
  )
}

self.addEventListener('activate', (event) => {
  event.waitUntil(Promise.all([self.clients.claim(), forgetOldVersions()]))
})

/** The version before this one stays: pages that still run it load the rest of their files from there. */
async function forgetOldVersions() {
  const versions = (await caches.keys()).filter((name) => name.startsWith('orvane-'))
  await Promise.all(versions.slice(0, -2).map((name) => caches.delete(name)))
}

self.addEventListener('message', (event) => {
  if (event.data === 'take-over') self.skipWaiting()
})

self.addEventListener('fetch', (event) => {
  const url = new URL(event.request.url)
  const path = url.pathname.slice(base.pathname.length)
  const isOurs = event.request.method === 'GET' && url.origin === base.origin && !path.startsWith('__/')
  if (isOurs) event.respondWith(answer(event.request, path))
})

async function answer(request, path) {
  const isPage = request.mode === 'navigate' && !(path in files)
  const stored = await caches.match(keyOf(isPage ? '' : path))
  return stored ?? (await caches.match(request, { ignoreSearch: true, ignoreVary: true })) ?? fetch(request)
}

/** A message of the server. Whoever is at work sees it in the application, else the device shows it. */
self.addEventListener('push', (event) => {
  const message = readMessage(event.data)
  if (message) event.waitUntil(takeMessage(message))
})

function readMessage(data) {
  try {
    return data?.json() ?? null
  } catch {
    return null
  }
}

async function takeMessage(message) {
  const pages = await openPages()
  const visible = pages.filter((page) => page.visibilityState === 'visible')
  // In the words in which the messaging library of the page expects it.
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
