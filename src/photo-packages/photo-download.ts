import { createStore } from '../basics/store'
import { initBeadPhotoService, isPackageAvailable, type PhotoDownloadOptions } from './photo-package-service'
import { checkBeadPhotoPackage } from './photo-state'

export class NoPackageYet extends Error {}

/** Downloads the photographs. Throws `NoPackageYet` when the server has none for this user. */
export async function downloadBeadPhotos(options: PhotoDownloadOptions = {}): Promise<void> {
  if (!(await isPackageAvailable(options.signal))) {
    options.signal?.throwIfAborted()
    throw new NoPackageYet('Package not available on server yet')
  }
  await initBeadPhotoService(options)
  await checkBeadPhotoPackage()
}

/** The progress of the download in the background, in percent. Null when none is running. */
export const backgroundDownload = createStore<number | null>(null)

/** Returns false when a download is already running. */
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
