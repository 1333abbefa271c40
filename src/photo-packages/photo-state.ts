import { createStore, derived } from '../basics/store'
import { logError } from '../platform/log'
import { beadPhotoTileCache } from './photo-cache'
import { type EncryptedImagesService, getImage } from './photo-lookup'
import { initBeadPhotoService, isPackageCached } from './photo-package-service'

/** Whether the photographs are on this device. */
export const beadPhotoPackageDownloadedProvider = createStore<'checking' | 'yes' | 'no'>('checking')

/** Looks again, at the start and after each download. */
export async function checkBeadPhotoPackage(): Promise<void> {
  opening = null
  const isThere = await isPackageCached().catch(() => false)
  beadPhotoPackageDownloadedProvider.setState(isThere ? 'yes' : 'no')
}

/** In the matches of a colour. */
export const showBeadPhotosProvider = createStore<boolean>(true)

/** Among the user's beads, as far as they have chosen. */
export const inventoryBeadPhotoPreferenceProvider = createStore<boolean | null>(null)

export const showInventoryBeadPhotosProvider = derived(
  () =>
    beadPhotoPackageDownloadedProvider.getState() === 'yes' &&
    (inventoryBeadPhotoPreferenceProvider.getState() ?? true),
)

let opening: Promise<EncryptedImagesService | null> | null = null

/** A server that did not answer is asked again after a while. In seconds. */
const secondsBeforeRetry = 30

/** Opens the photographs when the first of them is wanted. None when they cannot be opened now. */
function beadPhotoService(): Promise<EncryptedImagesService | null> {
  opening ??= initBeadPhotoService().catch((error) => {
    logError('⚠️ Failed to initialize image service: ', error)
    setTimeout(() => {
      opening = null
    }, 1000 * secondsBeforeRetry)
    return null
  })
  return opening
}

/** The photograph of a bead for a tile: none where the colour must do. */
export async function loadBeadPhoto(code: string): Promise<Uint8Array | null> {
  const known = beadPhotoTileCache.get(code)
  if (known) return known
  if (beadPhotoPackageDownloadedProvider.getState() !== 'yes') return null
  const service = await beadPhotoService()
  try {
    return service && (await getImage(service, code))
  } catch (error) {
    logError(`⚠️ Failed to load image for ${code}: `, error)
    return null
  }
}
