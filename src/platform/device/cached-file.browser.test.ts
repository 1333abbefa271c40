/*
 * Checks with a stubbed fetch and the browser's real cache that cachedFile refuses an HTML page,
 * whether it comes from the network or the cache.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { cachedFile } from './cached-file'

afterEach(() => vi.unstubAllGlobals())

test('a page that comes in place of a file is not kept, nor used when it was kept before', async () => {
  const address = '/code/letters.woff'
  const page = () => new Response('Welcome to our café', { headers: { 'content-type': 'text/html' } })
  const fetch = vi.fn(async () => page())
  vi.stubGlobal('fetch', fetch)
  await expect(cachedFile(address)).rejects.toThrow('is not there')
  await (await caches.open('kept-files')).put(address, page())

  fetch.mockImplementation(async () => new Response(Uint8Array.of(1, 2)))
  expect(await cachedFile(address)).toEqual(Uint8Array.of(1, 2))
  fetch.mockRejectedValue(new TypeError('no connection'))
  // cachedFile does not wait for its cache write, so early attempts may still reach the failing
  // fetch.
  await vi.waitFor(async () => expect(await cachedFile(address)).toEqual(Uint8Array.of(1, 2)))
})
