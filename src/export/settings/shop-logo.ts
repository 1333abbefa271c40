import { pickPictureFile } from '../../platform/device/pick-file'
import { decodePicture, drawScaled, encodeJpeg, encodePng } from '../../platform/device/picture-codec'
import { logError } from '../../platform/log'

const maxSidePixels = 512
/** Larger logos are printed, but not saved. */
export const maxLogoBytes = 716_800

/** Lets the user pick a logo and scales it down. Null when the user cancelled. */
export async function pickShopLogo(): Promise<Uint8Array<ArrayBuffer> | null> {
  const file = await pickPictureFile('gallery')
  return file && prepareShopLogo(file)
}

/** Returns the file unchanged when this browser cannot decode it. */
async function prepareShopLogo(file: Blob): Promise<Uint8Array<ArrayBuffer>> {
  try {
    const picture = await decodePicture(file)
    const canvas = drawScaled(picture, maxSidePixels)
    picture.close()
    const png = await encodePng(canvas)
    if (png.length <= maxLogoBytes) return png
    for (const quality of [0.9, 0.8, 0.7, 0.6]) {
      const jpeg = await encodeJpeg(canvas, quality)
      if (jpeg.length <= maxLogoBytes) return jpeg
    }
    return png
  } catch (error) {
    logError('The logo is taken as it is: ', error)
    return new Uint8Array(await file.arrayBuffer())
  }
}
