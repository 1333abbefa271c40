import { deviceFiles } from '../platform/storage/device-files'
import { beadPhotoTileCache } from './photo-cache'
import { type BeadPhotoManifest, baseSource, canonicalCode } from './photo-manifest'

/** What is needed to read photographs: their list, their files and the key. */
export interface EncryptedImagesService {
  readonly manifest: BeadPhotoManifest
  readonly files: ReadonlyMap<string, string>
  readonly key: CryptoKey
}

const nonceLength = 12
/** In bytes. A larger length in the list must be wrong. */
const largestPhoto = 16 * 1024 * 1024

/** The photograph of a bead as an image file. Throws when there is none. */
export async function getImage(service: EncryptedImagesService, code: string): Promise<Uint8Array> {
  const known = beadPhotoTileCache.get(code)
  if (known) return known
  const photo = await readPhoto(service, code)
  beadPhotoTileCache.put(code, photo)
  return photo
}

async function readPhoto({ manifest, files, key }: EncryptedImagesService, code: string) {
  const entry = manifest.images.get(canonicalCode(code))
  if (!entry) throw new Error(`Image not found for color code: ${code}`)
  const { offset, length, source } = entry
  const file = files.get(source)
  if (!file || !(await deviceFiles().details(file)))
    throw new Error(`Source file not available for ${code} (source: ${source})`)
  if (offset < 0 || length <= nonceLength || length > largestPhoto)
    throw new Error(`The photograph of ${code} is damaged.`)
  const record = await deviceFiles().readBytes(file, offset, offset + length)
  const nonce = record.subarray(0, nonceLength)
  try {
    const sealed = record.subarray(nonceLength)
    return new Uint8Array(await crypto.subtle.decrypt({ name: 'AES-GCM', iv: nonce }, key, sealed))
  } catch {
    throw new Error(`The photograph of ${code} cannot be opened.`)
  }
}

/** Whether the key is right: it must decrypt at least one of the first three photographs. */
export async function canOpenPhotos(service: EncryptedImagesService): Promise<boolean> {
  const inPackage = [...service.manifest.images].filter(([, { source }]) => source === baseSource).slice(0, 3)
  if (inPackage.length === 0) return true
  const tries = await Promise.allSettled(inPackage.map(([code]) => readPhoto(service, code)))
  return tries.some(({ status }) => status === 'fulfilled')
}
