import { decodePicture, encodeJpeg } from '../../platform/device/picture-codec'
import { logError } from '../../platform/log'
import type { PdfPicture } from './pdf-writer'

/** Draws a picture on white paper, rotated clockwise. Null when the file cannot be decoded. */
export async function paperPicture(
  file: Uint8Array<ArrayBuffer>,
  quarterTurns = 0,
  maxSide = Infinity,
): Promise<PdfPicture | null> {
  try {
    const picture = await decodePicture(new Blob([file]))
    const scale = Math.min(1, maxSide / Math.max(picture.width, picture.height))
    const [across, down] = [picture.width, picture.height].map((side) => Math.round(side * scale))
    const [width, height] = quarterTurns % 2 === 1 ? [down, across] : [across, down]
    const canvas = new OffscreenCanvas(width, height)
    const context = canvas.getContext('2d')!
    context.fillStyle = 'white'
    context.fillRect(0, 0, width, height)
    context.translate(width / 2, height / 2)
    context.rotate((quarterTurns * Math.PI) / 2)
    context.drawImage(picture, -across / 2, -down / 2, across, down)
    picture.close()
    // The PDF embeds a JPEG unchanged. Other formats would be decoded and compressed again.
    return { width, height, bytes: await encodeJpeg(canvas, 0.95) }
  } catch (error) {
    logError('Could not decode a picture for the document: ', error)
    return null
  }
}
