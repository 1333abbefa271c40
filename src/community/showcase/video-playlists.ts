/*
 * Supplies the videos of a YouTube playlist, sorted by position, from memory, from a file on the
 * device or from the YouTube Data API, tried in that order. A new answer goes into both caches.
 * When the fetch fails, a readable file of whatever age serves as a fallback, and without one the
 * error reaches the caller.
 */
import { parseIsoTime } from '../../basics/date-time'
import { isRecord, readInt, readJson, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { log, logError } from '../../platform/log'
import { deviceFiles } from '../../platform/storage/device-files'
import { askServer } from '../../platform/web-request'
import { readRemoteConfigString } from '../../services/remote-config'

export interface TutorialVideo {
  readonly videoId: string
  readonly title: string
  readonly description: string
  readonly channelTitle: string
  /**
   * An ISO time from the API, or null if the time is missing or unreadable.
   */
  readonly publishedAt: string | null
  readonly position: number
}

/** Thrown when no API key for the video service is configured, so that trying again is useless. */
export class VideosNotConfigured extends Error {
  override readonly message = 'YouTube API key not configured in Remote Config'
}

const maxAgeMs = 7 * 24 * 60 * 60 * 1000

const memory = new Map<string, { readonly videos: readonly TutorialVideo[]; readonly fetchedAt: number }>()

/**
 * Characters other than letters, digits, `_` and `-` become underscores, so slashes or dots in an
 * id cannot lead to another folder.
 */
export const playlistCacheFileName = (id: string) =>
  `youtube_cache/playlist_${id.replace(/[^a-zA-Z0-9_-]/g, '_')}.json`

/** A `useQuery` description for the videos of a playlist. */
export const playlistVideosProvider = (id: string) => ({
  queryKey: ['playlist', id],
  queryFn: () => getPlaylistVideos(id),
})

/** Cached on this device for a week, then fetched again. If that fails, the old list is used. */
export async function getPlaylistVideos(id: string): Promise<readonly TutorialVideo[]> {
  const cached = memory.get(id)
  if (cached && Date.now() - cached.fetchedAt <= maxAgeMs) return cached.videos
  const stored = await readPlaylistDiskCache(id)
  if (stored) return remember(id, stored)
  try {
    const videos = remember(id, await fetchPlaylistFromApi(id))
    await writePlaylistDiskCache(id, videos)
    log(`[YouTube] Fetched ${videos.length} videos for ${id}`)
    return videos
  } catch (error) {
    logError('[YouTube] API fetch failed: ', error)
    // The file is read again, this time whatever its age. The result is not remembered, so the
    // next call tries the API again.
    const old = await readPlaylistDiskCache(id, true)
    if (old) return old
    throw error
  }
}

function remember(id: string, videos: readonly TutorialVideo[]): readonly TutorialVideo[] {
  memory.set(id, { videos, fetchedAt: Date.now() })
  return videos
}

export async function clearPlaylistCache(id: string): Promise<void> {
  memory.delete(id)
  await deviceFiles()
    .delete(playlistCacheFileName(id))
    .catch(() => {}) // the next answer replaces it
}

/**
 * Null means that there is no usable file: it is missing, too old or unreadable. Errors are logged
 * and not thrown, so the caller can go on to the API.
 */
async function readPlaylistDiskCache(id: string, ignoreAge = false): Promise<TutorialVideo[] | null> {
  const name = playlistCacheFileName(id)
  try {
    const details = await deviceFiles().details(name)
    if (!details || (!ignoreAge && Date.now() - details.modified.getTime() > maxAgeMs)) return null
    const videos = readJson(await deviceFiles().readText(name))
    if (!Array.isArray(videos)) throw new Error('It holds no list.')
    return videos.filter(isRecord).map(readVideo)
  } catch (error) {
    logError('[YouTube] Disk cache read error: ', error)
    return null
  }
}

/**
 * A failed write is logged and not thrown; otherwise `getPlaylistVideos` would treat a good fetch
 * as failed.
 */
async function writePlaylistDiskCache(id: string, videos: readonly TutorialVideo[]): Promise<void> {
  try {
    await deviceFiles().write(playlistCacheFileName(id), JSON.stringify(videos))
  } catch (error) {
    logError('[YouTube] Disk cache write error: ', error)
  }
}

/**
 * Reads both cached entries and API snippets. In a snippet the video id lies deeper, so the fetch
 * sets it afterwards.
 */
const readVideo = (record: StoredRecord): TutorialVideo => ({
  videoId: readRecordText(record.videoId) ?? '',
  title: readRecordText(record.title) ?? '',
  description: readRecordText(record.description) ?? '',
  channelTitle: readRecordText(record.channelTitle) ?? '',
  publishedAt: readRecordText(record.publishedAt),
  position: readInt(record.position, 0),
})

const playlistItems = 'https://www.googleapis.com/youtube/v3/playlistItems'

/** Fetches pages of fifty until there are no more. */
async function fetchPlaylistFromApi(id: string): Promise<TutorialVideo[]> {
  const key = readRemoteConfigString('youtube_api_key')
  if (!key) throw new VideosNotConfigured()
  const videos: TutorialVideo[] = []
  // The empty string stands for the first page and is not sent; null ends the loop.
  let pageToken: string | null = ''
  while (pageToken !== null) {
    const query = new URLSearchParams({ part: 'snippet', playlistId: id, maxResults: '50', key })
    if (pageToken) query.set('pageToken', pageToken)
    const page: unknown = await (await askServer(`${playlistItems}?${query}`)).json()
    // An answer that is no record yields no items and no token, which ends the loop.
    const { items, nextPageToken } = isRecord(page) ? page : {}
    for (const item of Array.isArray(items) ? items : []) {
      const snippet = isRecord(item) && isRecord(item.snippet) ? item.snippet : {}
      const videoId = isRecord(snippet.resourceId) && readRecordText(snippet.resourceId.videoId)
      if (!videoId) continue
      const publishedAt = parseIsoTime(readRecordText(snippet.publishedAt) ?? '')?.toISOString() ?? null
      // Without a position, the number of videos kept so far is used: after three videos the next
      // one gets 3.
      const position = readInt(snippet.position, videos.length)
      // The spread comes first, so that the three values worked out above replace those of
      // `readVideo`.
      videos.push({ ...readVideo(snippet), videoId, publishedAt, position })
    }
    pageToken = readRecordText(nextPageToken)
  }
  return videos.sort((one, other) => one.position - other.position)
}
