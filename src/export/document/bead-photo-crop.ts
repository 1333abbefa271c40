/*
 * Cuts a square from the middle of a photograph and encodes it as JPEG, handing back the input
 * unchanged when a step fails.
 */
import { clamp } from '../../basics/rounding'
import { decodePicture, encodeJpeg } from '../../platform/device/picture-codec'
import { logError } from '../../platform/log'

/** Crops a photograph to its centre, which the bead fills. Returns the whole photograph if that fails. */
export async function cropBeadImage(photo: Uint8Array<ArrayBuffer>): Promise<Uint8Array<ArrayBuffer>> {
  try {
    const picture = await decodePicture(new Blob([photo]))
    const { width, height } = picture
    const shorter = Math.min(width, height)
    // A photograph of 1000 by 600 gives a side of 0.4 × 600 = 240, cut from left 380 and top 180.
    // The lower bound keeps the canvas from shrinking to nothing.
    const side = clamp(Math.round(0.4 * shorter), 2, shorter)
    const canvas = new OffscreenCanvas(side, side)
    const [left, top] = [Math.floor((width - side) / 2), Math.floor((height - side) / 2)]
    canvas.getContext('2d')!.drawImage(picture, left, top, side, side, 0, 0, side, side)
    // Frees the decoded picture, which is possible only after it has been drawn.
    picture.close()
    // The `await` matters: without it a failed encoding would reject past the `catch`, and the
    // caller would get an error instead of the photograph.
    return await encodeJpeg(canvas, 0.9)
  } catch (error) {
    logError('Failed to crop bead image: ', error)
    return photo
  }
}
