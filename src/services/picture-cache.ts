import { isRecord, type StoredRecord } from '../basics/record-readers'
import { cloud } from '../platform/cloud/current-cloud'
import { convertToPng } from '../platform/device/picture-codec'
import { log, logError } from '../platform/log'
import { downloadFile } from '../platform/remote-file'
import { type PictureBoxName, pictureBox } from '../platform/storage/boxes'

/** PNG bytes, or an address when the browser may display the picture but not read it. */
export type RemotePicture = Uint8Array | string

/** The cached picture, or null if it was not stored for this version of its subject. */
export async function readCachedPicture(
  box: PictureBoxName,
  key: string,
  version: string,
): Promise<Uint8Array | null> {
  const cached = await pictureBox(box).get<StoredRecord>(key)
  return isRecord(cached) && cached.revision === version && cached.bytes instanceof Uint8Array
    ? cached.bytes
    : null
}

export const cachePicture = (box: PictureBoxName, key: string, version: string, bytes: Uint8Array) =>
  pictureBox(box).put(key, { revision: version, bytes })

/** Loads a picture and caches it under the key. It is not fetched again for the same version. */
export async function loadRemotePicture(
  key: string,
  address: string,
  version: string,
): Promise<RemotePicture> {
  const cached = await readCachedPicture('images_cache', key, version)
  if (cached) return cached
  const url = address.startsWith('gs://') ? await storageUrlToDownloadUrl(address) : address
  const picture = await fetchNetworkImagePng(url)
  if (!picture) return url
  await cachePicture('images_cache', key, version, picture)
  log(`[ThumbnailService] Successfully cached network image for key: ${key}`)
  return picture
}

/** Null when the host does not allow pages to read its pictures (CORS). */
async function fetchNetworkImagePng(url: string): Promise<Uint8Array | null> {
  const file = await downloadFile(url)
  return file && convertToPng(file)
}

/** Asks the cloud's storage for the download address. The bucket in the given address is ignored. */
function storageUrlToDownloadUrl(address: string): Promise<string> {
  return cloud().files.downloadAddress(decodeURIComponent(new URL(address).pathname.slice(1)))
}

/**
 * Loads a remote picture and fetches it again when its revision has changed. If that fails, the old picture is used.
 */
export async function getVersionedCachedImage(
  key: string,
  url: string,
  revision: string | number,
): Promise<RemotePicture | null> {
  if (!/^https:\/\/[^/]/.test(url)) return null
  const entry = `versioned::${key}`
  const cached = await pictureBox('images_cache').get<StoredRecord>(entry)
  const old = isRecord(cached) && cached.bytes instanceof Uint8Array ? cached.bytes : null
  if (old && isRecord(cached) && String(cached.revision) === String(revision)) return old
  try {
    const bytes = await fetchNetworkImagePng(url)
    if (!bytes) return url
    await cachePicture('images_cache', entry, String(revision), bytes)
    return bytes
  } catch (error) {
    logError(`The new picture ${key} is not there yet: `, error)
    return old
  }
}

/** Removes every cached picture whose key contains one of the fragments. */
export async function dropCachedPictures(...fragments: string[]): Promise<void> {
  for (const name of ['thumbnails', 'images_cache'] as const) {
    const box = pictureBox(name)
    const dropped = (await box.keys()).filter((key) => fragments.some((fragment) => key.includes(fragment)))
    if (dropped.length > 0) await box.delete(...dropped)
  }
}
