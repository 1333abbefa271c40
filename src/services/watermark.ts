/*
 * Draws a picture onto a canvas, adds a logo and a name at the lower right, and encodes the result
 * as PNG. The logo is placed first, and the text is centred beneath it. Any failure along the way
 * leads to the original bytes being returned.
 */
import { readAssetPicture } from '../platform/assets'
import { decodePicture, encodePng } from '../platform/device/picture-codec'
import { log, logError } from '../platform/log'

interface WatermarkOptions {
  /** Sizes of the product's name and logo, in pixels of the picture. */
  readonly fontSize?: number
  /**
   * The height follows from the logo's own proportions.
   */
  readonly logoWidth?: number
}

const fromRight = 36
/**
 * Measured from the logo's lower edge, so it must also hold the text: that starts 8 pixels below
 * the logo, leaving 44 for a font of 28.
 */
const fromBottom = 52

/** Returns the picture as a PNG with the product's name and logo in its corner, or unchanged if that fails. */
export async function addWatermark(
  image: Uint8Array<ArrayBuffer>,
  { fontSize = 28, logoWidth = 100 }: WatermarkOptions = {},
): Promise<Uint8Array<ArrayBuffer>> {
  try {
    // Canvas text does not wait for a font, so without loading it first the name could be drawn in
    // the fallback.
    const [picture, logo] = await Promise.all([
      decodePicture(new Blob([image])),
      readAssetPicture('assets/vector_logo_needle.png').then(decodePicture),
      document.fonts.load(`600 ${fontSize}px "Roboto Variable"`),
    ])
    const { width, height } = picture
    log(`[WATERMARK] Original image size: ${width}x${height}`)
    const canvas = new OffscreenCanvas(width, height)
    const context = canvas.getContext('2d')!
    context.drawImage(picture, 0, 0)
    // A closed bitmap reports a size of 0, so width and height are read before this.
    picture.close()

    const logoHeight = (logo.height * logoWidth) / logo.width
    const left = width - logoWidth - fromRight
    const top = height - logoHeight - fromBottom
    context.imageSmoothingQuality = 'high'
    context.globalAlpha = 229 / 255
    context.drawImage(logo, left, top, logoWidth, logoHeight)
    logo.close()

    // The logo's opacity would otherwise multiply with that of the text colour.
    context.globalAlpha = 1
    context.font = `600 ${fontSize}px "Roboto Variable", sans-serif`
    context.letterSpacing = '0.7px'
    context.textAlign = 'center'
    context.textBaseline = 'top'
    context.fillStyle = `rgb(0 0 0 / ${216 / 255})`
    context.shadowColor = `rgb(75 75 75 / ${102 / 255})`
    context.shadowOffsetX = 1
    context.shadowOffsetY = 1
    context.shadowBlur = 3
    context.fillText('Orvane', left + logoWidth / 2, top + logoHeight + 8)
    // Without await, a failed encoding would bypass the catch below.
    return await encodePng(canvas)
  } catch (error) {
    logError('[WATERMARK] Error adding watermark: ', error)
    return image
  }
}
