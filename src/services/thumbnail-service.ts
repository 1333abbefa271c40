import type { StoredRecord } from '../basics/record-readers'
import { type DesignDocument, savedAtOf } from '../model/design-document'
import { pieceOfDesign } from '../model/piece-of-design'
import { glanceAtDesign } from '../model/stored-designs'
import { standingWorker } from '../platform/device/background-task'
import { log, logError } from '../platform/log'
import { pictureBox } from '../platform/storage/boxes'
import type { Piece } from '../stitch/piece'
import type { DesignPictures } from './draw-thumbnail'
import DrawingWorker from './draw-thumbnail.worker?worker'
import { keepPicture, keptPicture, loadRemotePicture, type RemotePicture } from './picture-cache'

/** Identifies a version of a design; it changes with every save and with the uploaded picture. */
const formOf = (record: StoredRecord) => `${savedAtOf(record)} ${record.thumbnailUrl ?? ''}`

/** The version of the design that is stored on this device. */
export function storedForm(designId: string): string {
  const record = glanceAtDesign(designId)
  return record ? formOf(record) : ''
}

async function drawnPicture(designId: string, form: string): Promise<Uint8Array | null> {
  try {
    return await keptPicture('thumbnails', designId, form)
  } catch (error) {
    logError(`[ThumbnailService] ERROR in getThumbnail for designId: ${designId}: `, error)
    return null
  }
}

/** In a worker, so that lists scroll smoothly meanwhile. */
const drawInBackground = standingWorker<Piece, DesignPictures>(DrawingWorker)

const partKey = (designId: string) => `part_${designId}`

/** Renders and stores the thumbnail. False when that failed; lists then show a placeholder. */
export async function generateAndSaveThumbnail(design: DesignDocument): Promise<boolean> {
  const { id } = design
  if (!id) return false
  try {
    const { whole, part } = await drawInBackground(pieceOfDesign(design))
    const form = formOf(design.data)
    if (part) await keepPicture('thumbnails', partKey(id), form, part)
    await keepPicture('thumbnails', id, form, whole)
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
  form = storedForm(designId),
): Promise<Uint8Array | null> {
  const remote = await keptPicture('images_cache', remoteKey(designId), form)
  const part = shows === 'card' && !remote ? await drawnPicture(partKey(designId), form) : null
  return remote ?? part ?? drawnPicture(designId, form)
}

/** The picture that the owner uploaded, else the thumbnail, which is rendered if it is missing. */
export async function getDesignImage(
  design: DesignDocument,
  shows: 'card' | 'whole' = 'card',
): Promise<RemotePicture | null> {
  const { id, thumbnailUrl } = design
  if (!id) return null
  const form = formOf(design.data)
  try {
    if (thumbnailUrl) return await loadRemotePicture(remoteKey(id), thumbnailUrl, form)
  } catch (error) {
    logError('Error fetching image from URL: ', error)
  }
  const drawn = () => storedDesignImage(id, shows, form)
  return (await drawn()) ?? ((await generateAndSaveThumbnail(design)) ? drawn() : null)
}

export async function deleteThumbnails(designIds: readonly string[]): Promise<void> {
  try {
    await pictureBox('thumbnails').delete(...designIds, ...designIds.map(partKey))
    await pictureBox('images_cache').delete(...designIds.map(remoteKey))
  } catch (error) {
    logError('Error deleting thumbnail: ', error)
  }
}

/** Called when bead colours have changed: lists then render each thumbnail again. */
export async function forgetDrawnPictures(): Promise<void> {
  const box = pictureBox('thumbnails')
  try {
    await box.delete(...(await box.keys()))
  } catch (error) {
    logError('Error deleting thumbnails: ', error)
  }
}
