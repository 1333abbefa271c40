import { pickPictureFile } from '../../platform/device/pick-file'
import { decodePicture, drawScaled, encodeJpeg, encodePng } from '../../platform/device/picture-codec'
import { logError } from '../../platform/log'

const longestSide = 512
/** In bytes. Larger ones are printed, but not remembered. */
export const largestLogo = 716_800

/** A picture of the user's, small enough to be remembered. Null when they turned back. */
export async function pickShopLogo(): Promise<Uint8Array<ArrayBuffer> | null> {
  const file = await pickPictureFile('gallery')
  return file && prepareShopLogo(file)
}

/** A file that this browser cannot read stays as it was picked. */
async function prepareShopLogo(file: Blob): Promise<Uint8Array<ArrayBuffer>> {
  try {
    const picture = await decodePicture(file)
    const canvas = drawScaled(picture, longestSide)
    picture.close()
    const png = await encodePng(canvas)
    if (png.length <= largestLogo) return png
    for (const quality of [0.9, 0.8, 0.7, 0.6]) {
      const jpeg = await encodeJpeg(canvas, quality)
      if (jpeg.length <= largestLogo) return jpeg
    }
    return png
  } catch (error) {
    logError('The logo is taken as it is: ', error)
    return new Uint8Array(await file.arrayBuffer())
  }
}
