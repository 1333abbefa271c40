import { localIsoText } from '../../basics/date-time'
import { cloud } from '../../platform/cloud/current-cloud'
import { signedInUser } from '../../platform/cloud/session'
import type { PictureSource } from '../../platform/device/pick-file'
import { pickImageBytes } from '../../platform/device/pick-picture'
import { log, logError } from '../../platform/log'
import { isCurrentUserAdmin } from '../../services/administrators'

/**
 * Lets an administrator choose a picture for a collection or a design. Null when cancelled, and for all other users.
 */
export async function pickAdminImage(source: PictureSource): Promise<Uint8Array<ArrayBuffer> | null> {
  if (!isCurrentUserAdmin()) return null
  try {
    return await pickImageBytes(source, { longest: 1024, quality: 0.85 })
  } catch (error) {
    logError('[AdminUpload] Error picking image: ', error)
    return null
  }
}

/** Returns the address of the uploaded picture, or null on failure. `key` identifies the collection or design. */
export async function uploadAdminImage(
  key: string | null,
  bytes: Uint8Array<ArrayBuffer>,
  onProgress: (share: number) => void,
): Promise<string | null> {
  if (!isCurrentUserAdmin()) return null
  const now = Date.now()
  const path = `design_thumbnails/${key ?? 'thumbnail'}_${now}.jpg`
  log(`[AdminUpload] Uploading to: ${path} (${bytes.length} bytes)`)
  try {
    return await cloud().files.upload(path, {
      bytes,
      contentType: 'image/jpeg',
      metadata: {
        uploadedBy: signedInUser()?.uid ?? 'unknown',
        uploadedAt: localIsoText(now * 1000),
        designId: key ?? 'none',
      },
      onProgress: (sent, total) => onProgress(total === 0 ? 0 : sent / total),
    })
  } catch (error) {
    logError('[AdminUpload] Error uploading image: ', error)
    return null
  }
}
