import { createStore, derived } from '../basics/store'
import { logError } from '../platform/log'
import { beadPhotoTileCache } from './photo-cache'
import { type EncryptedImagesService, getImage } from './photo-lookup'
import { initBeadPhotoService, isPackageCached } from './photo-package-service'

/** Whether the photographs are on this device. */
export const beadPhotoPackageDownloadedProvider = createStore<'checking' | 'yes' | 'no'>('checking')

/** Checks again. Called at the start and after each download. */
export async function checkBeadPhotoPackage(): Promise<void> {
  openedService = null
  const isCached = await isPackageCached().catch(() => false)
  beadPhotoPackageDownloadedProvider.setState(isCached ? 'yes' : 'no')
}

/** Whether photographs are shown in the matches of a colour. */
export const showBeadPhotosProvider = createStore<boolean>(true)

/** Whether photographs are shown in the inventory. Null until the user chooses. */
export const inventoryBeadPhotoPreferenceProvider = createStore<boolean | null>(null)

export const showInventoryBeadPhotosProvider = derived(
  () =>
    beadPhotoPackageDownloadedProvider.getState() === 'yes' &&
    (inventoryBeadPhotoPreferenceProvider.getState() ?? true),
)

let openedService: Promise<EncryptedImagesService | null> | null = null

/** How long to wait before asking a server again that did not answer. */
const secondsBeforeRetry = 30

/** Opens the photographs on first use. Null when they cannot be opened now. */
function beadPhotoService(): Promise<EncryptedImagesService | null> {
  openedService ??= initBeadPhotoService().catch((error) => {
    logError('⚠️ Failed to initialize image service: ', error)
    setTimeout(() => {
      openedService = null
    }, 1000 * secondsBeforeRetry)
    return null
  })
  return openedService
}

/** The photograph of a bead for a tile. Null when there is none, so that the tile shows only the colour. */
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
