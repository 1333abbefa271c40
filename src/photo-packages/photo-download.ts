import { createStore } from '../basics/store'
import { initBeadPhotoService, isPackageAvailable, type PhotoDownloadOptions } from './photo-package-service'
import { checkBeadPhotoPackage } from './photo-state'

export class NoPackageYet extends Error {}

/** Brings the photographs to this device. Fails with `NoPackageYet` where the server has none for this user. */
export async function downloadBeadPhotos(options: PhotoDownloadOptions = {}): Promise<void> {
  if (!(await isPackageAvailable(options.signal))) {
    options.signal?.throwIfAborted()
    throw new NoPackageYet('Package not available on server yet')
  }
  await initBeadPhotoService(options)
  await checkBeadPhotoPackage()
}

/** How far the download has come that runs while the user goes on working, in percent. */
export const backgroundDownload = createStore<number | null>(null)

/** False when it is under way already. */
export async function downloadInBackground(): Promise<boolean> {
  if (backgroundDownload.getState() !== null) return false
  backgroundDownload.setState(0)
  try {
    await downloadBeadPhotos({ onProgress: (percent) => backgroundDownload.setState(Math.floor(percent)) })
    return true
  } finally {
    backgroundDownload.setState(null)
  }
}
