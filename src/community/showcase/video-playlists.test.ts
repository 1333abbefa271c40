/*
 * Checks the playlist cache and the paged fetch against a stubbed `fetch` and a stubbed cloud that
 * supplies the API key. The cache is cleared before each test, since the module's memory outlives
 * a test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Cloud } from '../../platform/cloud/cloud'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { deviceFiles } from '../../platform/storage/device-files'
import { clearPlaylistCache, getPlaylistVideos, playlistCacheFileName } from './video-playlists'

const item = (videoId: string, position?: number) => ({
  snippet: { title: videoId, position, resourceId: { videoId } },
})
/**
 * The item without a video id is skipped. `c` has no position and gets 1, the number of videos
 * kept so far. It ties with `b`, and the stable sort leaves it behind; `a` comes first with 0.
 */
const pages: Record<string, unknown> = {
  '': { items: [item('b', 1), { snippet: {} }, item('c')], nextPageToken: 'two' },
  two: { items: [item('a', 0)] },
}

let key: string
const ask = vi.fn(async (address: string) => {
  const token = new URL(address).searchParams.get('pageToken') ?? ''
  return new Response(JSON.stringify(pages[token]))
})

beforeEach(async () => {
  key = 'key'
  ask.mockClear()
  vi.stubGlobal('fetch', ask)
  connectCloud({ remoteValues: { text: () => key } } as unknown as Cloud)
  await clearPlaylistCache('PL')
})
afterEach(() => void vi.unstubAllGlobals())

const ids = async () => (await getPlaylistVideos('PL')).map(({ videoId }) => videoId)

test('all pages of a playlist are read, once a week', async () => {
  expect(await ids()).toEqual(['a', 'b', 'c'])
  expect(await ids()).toEqual(['a', 'b', 'c'])
  // Two calls for two pages; the second read comes from memory.
  expect(ask).toHaveBeenCalledTimes(2)
})

test('cached videos are shown when new ones cannot be fetched', async () => {
  const old = [{ videoId: 'old' }]
  await deviceFiles().write(playlistCacheFileName('PL'), JSON.stringify(old))
  // Eight days later the file is past its week, so a fetch is tried.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 8 * 24 * 3600 * 1000 })
  key = ''
  expect(await ids()).toEqual(['old'])
  // The old list was not kept in memory, so the next read fetches again.
  key = 'key'
  expect(await ids()).toEqual(['a', 'b', 'c'])
  vi.useRealTimers()
  await clearPlaylistCache('PL')
  key = ''
  await expect(ids()).rejects.toThrow('not configured')
})

test('a playlist id cannot address files outside the cache folder', () => {
  expect(playlistCacheFileName('../a?b')).toBe('youtube_cache/playlist____a_b.json')
})
