import { isRecord, type StoredRecord } from '../basics/record-readers'
import { cloud } from '../platform/cloud/current-cloud'
import { convertToPng } from '../platform/device/picture-codec'
import { log, logError } from '../platform/log'
import { downloadFile } from '../platform/remote-file'
import { type PictureBoxName, pictureBox } from '../platform/storage/boxes'

/** A picture as PNG bytes, or the address from which alone the browser may show it. */
export type RemotePicture = Uint8Array | string

/** A kept picture knows which form of its subject it shows: it cannot stand for another one. */
export async function keptPicture(
  box: PictureBoxName,
  key: string,
  form: string,
): Promise<Uint8Array | null> {
  const kept = await pictureBox(box).get<StoredRecord>(key)
  return isRecord(kept) && kept.revision === form && kept.bytes instanceof Uint8Array ? kept.bytes : null
}

export const keepPicture = (box: PictureBoxName, key: string, form: string, bytes: Uint8Array) =>
  pictureBox(box).put(key, { revision: form, bytes })

/** The picture at an address. Its bytes are kept under the key, and not fetched again for the same form. */
export async function loadRemotePicture(key: string, address: string, form: string): Promise<RemotePicture> {
  const cached = await keptPicture('images_cache', key, form)
  if (cached) return cached
  const url = address.startsWith('gs://') ? await storageUrlToDownloadUrl(address) : address
  const picture = await fetchNetworkImagePng(url)
  if (!picture) return url
  await keepPicture('images_cache', key, form, picture)
  log(`[ThumbnailService] Successfully cached network image for key: ${key}`)
  return picture
}

/** Null when the host hands its pictures to no page. */
async function fetchNetworkImagePng(url: string): Promise<Uint8Array | null> {
  const file = await downloadFile(url)
  return file && convertToPng(file)
}

/** Where a file of the cloud's own storage can be read. The bucket in its address does not count. */
function storageUrlToDownloadUrl(address: string): Promise<string> {
  return cloud().files.downloadAddress(decodeURIComponent(new URL(address).pathname.slice(1)))
}

/**
 * A remote picture in a certain revision, fetched again when that has changed. While that fails, the old picture
 * is better than none.
 */
export async function getVersionedCachedImage(
  key: string,
  url: string,
  revision: string | number,
): Promise<RemotePicture | null> {
  if (!/^https:\/\/[^/]/.test(url)) return null
  const entry = `versioned::${key}`
  const kept = await pictureBox('images_cache').get<StoredRecord>(entry)
  const old = isRecord(kept) && kept.bytes instanceof Uint8Array ? kept.bytes : null
  if (old && isRecord(kept) && String(kept.revision) === String(revision)) return old
  try {
    const bytes = await fetchNetworkImagePng(url)
    if (!bytes) return url
    await keepPicture('images_cache', entry, String(revision), bytes)
    return bytes
  } catch (error) {
    logError(`The new picture ${key} is not there yet: `, error)
    return old
  }
}

/** Forgets every picture whose key contains one of the texts. */
export async function dropCachedPictures(...fragments: string[]): Promise<void> {
  for (const name of ['thumbnails', 'images_cache'] as const) {
    const box = pictureBox(name)
    const dropped = (await box.keys()).filter((key) => fragments.some((fragment) => key.includes(fragment)))
    if (dropped.length > 0) await box.delete(...dropped)
  }
}
