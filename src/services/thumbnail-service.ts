import type { DesignDocument } from '../model/design-document'
import { pieceOfDesign } from '../model/piece-of-design'
import { standingWorker } from '../platform/device/background-task'
import { log, logError } from '../platform/log'
import { pictureBox } from '../platform/storage/boxes'
import type { Piece } from '../stitch/piece'
import type { DesignPictures } from './draw-thumbnail'
import DrawingWorker from './draw-thumbnail.worker?worker'
import { getCachedImage, loadRemotePicture, type RemotePicture } from './picture-cache'

/** The drawn picture of a design, a PNG, or null when there is none yet. */
export async function getThumbnail(designId: string): Promise<Uint8Array | null> {
  try {
    return (await pictureBox('thumbnails').get<Uint8Array>(designId)) ?? null
  } catch (error) {
    logError(`[ThumbnailService] ERROR in getThumbnail for designId: ${designId}: `, error)
    return null
  }
}

/** Scrolling goes on while pictures are drawn. */
const drawInBackground = standingWorker<Piece, DesignPictures>(DrawingWorker)

const partKey = (designId: string) => `part_${designId}`

/** Draws the design and keeps its picture. False when that did not work out; a list then shows a placeholder. */
export async function generateAndSaveThumbnail(design: DesignDocument): Promise<boolean> {
  const { id } = design
  if (!id) return false
  try {
    const { whole, part } = await drawInBackground(pieceOfDesign(design))
    if (part) await pictureBox('thumbnails').put(partKey(id), part)
    await pictureBox('thumbnails').put(id, whole)
    log(`[ThumbnailService] Successfully generated and SAVED thumbnail for designId: ${id}`)
    return true
  } catch (error) {
    logError(`[ThumbnailService] Error in generateAndSaveThumbnail for designId: ${id}: `, error)
    return false
  }
}

const remoteKey = (designId: string) => `design_${designId}`

/** The picture of a design as this device has it. A card in a list shows a part of long ones. */
export async function storedDesignImage(
  designId: string,
  shows: 'card' | 'whole' = 'card',
): Promise<Uint8Array | null> {
  const remote = await getCachedImage(remoteKey(designId))
  const part = shows === 'card' && !remote ? await getThumbnail(partKey(designId)) : null
  return remote ?? part ?? getThumbnail(designId)
}

/** The picture that the design's owner chose, else the drawn one, which is drawn when it is missing. */
export async function getDesignImage(
  design: DesignDocument,
  shows: 'card' | 'whole' = 'card',
): Promise<RemotePicture | null> {
  const { id, thumbnailUrl } = design
  if (!id) return null
  try {
    if (thumbnailUrl) return await loadRemotePicture(remoteKey(id), thumbnailUrl)
  } catch (error) {
    logError('Error fetching image from URL: ', error)
  }
  const drawn = () => storedDesignImage(id, shows)
  return (await drawn()) ?? ((await generateAndSaveThumbnail(design)) ? drawn() : null)
}

export async function deleteThumbnail(designId: string): Promise<void> {
  try {
    await pictureBox('thumbnails').delete(designId, partKey(designId))
    await pictureBox('images_cache').delete(remoteKey(designId))
  } catch (error) {
    logError('Error deleting thumbnail: ', error)
  }
}

/** When beads have got other colours: each design is drawn anew when a list next shows it. */
export async function forgetDrawnPictures(): Promise<void> {
  const box = pictureBox('thumbnails')
  try {
    await box.delete(...(await box.keys()))
  } catch (error) {
    logError('Error deleting thumbnails: ', error)
  }
}

/** After a change the old picture goes at once: if the page is closed now, the next list draws the new one. */
export async function refreshThumbnail(design: DesignDocument): Promise<void> {
  if (!design.id) return
  await deleteThumbnail(design.id)
  await generateAndSaveThumbnail(design)
}
