import type { StoredRecord } from '../basics/record-readers'
import { type DesignDocument, savedAtOf } from '../model/design-document'
import { pieceOfDesign } from '../model/piece-of-design'
import { storedDesignFields } from '../model/stored-designs'
import { queuedWorker } from '../platform/device/background-task'
import { log, logError } from '../platform/log'
import { pictureBox } from '../platform/storage/boxes'
import type { Piece } from '../stitch/piece'
import type { DesignPictures } from './draw-thumbnail'
import DrawingWorker from './draw-thumbnail.worker?worker'
import { cachePicture, loadRemotePicture, type RemotePicture, readCachedPicture } from './picture-cache'

/** Identifies a version of a design; it changes with every save and with the uploaded picture. */
const versionOf = (record: StoredRecord) => `${savedAtOf(record)} ${record.thumbnailUrl ?? ''}`

/** The version of the design that is stored on this device. */
export function storedVersion(designId: string): string {
  const record = storedDesignFields(designId)
  return record ? versionOf(record) : ''
}

async function readThumbnail(designId: string, version: string): Promise<Uint8Array | null> {
  try {
    return await readCachedPicture('thumbnails', designId, version)
  } catch (error) {
    logError(`[ThumbnailService] ERROR in getThumbnail for designId: ${designId}: `, error)
    return null
  }
}

/** In a worker, so that lists keep scrolling smoothly. */
const drawInBackground = queuedWorker<Piece, DesignPictures>(DrawingWorker)

const partKey = (designId: string) => `part_${designId}`

/** Renders and stores the thumbnail. False when that failed; lists then show a placeholder. */
export async function generateAndSaveThumbnail(design: DesignDocument): Promise<boolean> {
  const { id } = design
  if (!id) return false
  try {
    const { whole, part } = await drawInBackground(pieceOfDesign(design))
    const version = versionOf(design.data)
    if (part) await cachePicture('thumbnails', partKey(id), version, part)
    await cachePicture('thumbnails', id, version, whole)
    log(`[ThumbnailService] Successfully generated and SAVED thumbnail for designId: ${id}`)
    return true
  } catch (error) {
    logError(`[ThumbnailService] Error in generateAndSaveThumbnail for designId: ${id}: `, error)
    return false
  }
}

const remoteKey = (designId: string) => `design_${designId}`

/** The picture of a design that is stored on this device. Cards show a section of long bands. */
export async function storedDesignImage(
  designId: string,
  shows: 'card' | 'whole' = 'card',
  version = storedVersion(designId),
): Promise<Uint8Array | null> {
  const remote = await readCachedPicture('images_cache', remoteKey(designId), version)
  const part = shows === 'card' && !remote ? await readThumbnail(partKey(designId), version) : null
  return remote ?? part ?? readThumbnail(designId, version)
}

/** The picture that the owner uploaded, else the thumbnail, which is rendered if it is missing. */
export async function getDesignImage(
  design: DesignDocument,
  shows: 'card' | 'whole' = 'card',
): Promise<RemotePicture | null> {
  const { id, thumbnailUrl } = design
  if (!id) return null
  const version = versionOf(design.data)
  try {
    if (thumbnailUrl) return await loadRemotePicture(remoteKey(id), thumbnailUrl, version)
  } catch (error) {
    logError('Error fetching image from URL: ', error)
  }
  const readStored = () => storedDesignImage(id, shows, version)
  return (await readStored()) ?? ((await generateAndSaveThumbnail(design)) ? readStored() : null)
}

export async function deleteThumbnails(designIds: readonly string[]): Promise<void> {
  try {
    await pictureBox('thumbnails').delete(...designIds, ...designIds.map(partKey))
    await pictureBox('images_cache').delete(...designIds.map(remoteKey))
  } catch (error) {
    logError('Error deleting thumbnail: ', error)
  }
}

/** Called when bead colours have changed. Lists then render the thumbnails again. */
export async function deleteAllThumbnails(): Promise<void> {
  const box = pictureBox('thumbnails')
  try {
    await box.delete(...(await box.keys()))
  } catch (error) {
    logError('Error deleting thumbnails: ', error)
  }
}
