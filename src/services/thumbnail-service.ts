import type { DesignDocument } from '../model/design-document'
import { encodePng } from '../platform/device/picture-codec'
import { log, logError } from '../platform/log'
import { pictureBox } from '../platform/storage/boxes'
import { designThumbnailPainter } from '../stitch/previews/design-thumbnail-painter'
import { hiddenCanvas } from '../ui/pictures/canvas'
import { drawnDesign } from './pattern-picture'

/** The drawn picture of a design, a PNG, or null when there is none yet. */
export async function getThumbnail(designId: string): Promise<Uint8Array | null> {
  try {
    return (await pictureBox('thumbnails').get<Uint8Array>(designId)) ?? null
  } catch (error) {
    logError(`[ThumbnailService] ERROR in getThumbnail for designId: ${designId}: `, error)
    return null
  }
}

/** Draws the design and keeps its picture. False when that did not work out; a list then shows a placeholder. */
export async function generateAndSaveThumbnail(design: DesignDocument): Promise<boolean> {
  const { id } = design
  if (!id) return false
  try {
    await pictureBox('thumbnails').put(id, await drawThumbnail(design))
    log(`[ThumbnailService] Successfully generated and SAVED thumbnail for designId: ${id}`)
    return true
  } catch (error) {
    logError(`[ThumbnailService] Error in generateAndSaveThumbnail for designId: ${id}: `, error)
    return false
  }
}

const side = 300

async function drawThumbnail(design: DesignDocument): Promise<Uint8Array> {
  const canvas = hiddenCanvas(side, side)
  designThumbnailPainter(drawnDesign(design))(canvas, { width: side, height: side })
  return encodePng(canvas.canvas)
}
