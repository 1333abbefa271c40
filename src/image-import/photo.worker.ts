/*
 * Reads photographs and converts them to beads in the background. A request for "beads" stores its
 * pixels in a variable that later conversions share, so it must be answered before the first
 * conversion. It returns no value itself.
 */
import { answerInBackground } from '../platform/device/background-task'
import { encodePng } from '../platform/device/picture-codec'
import { type ConversionRequest, convertPhoto } from './photo-conversion'
import { type PhotoRequest, readPart } from './photo-reading'
import type { PhotoPixels } from './photo-sampling'

let photo: PhotoPixels

answerInBackground(async (request: PhotoRequest | ConversionRequest) => {
  if ('spots' in request) return convertPhoto(photo, request)
  const context = await readPart(request)
  const { canvas } = context
  if (request.use === 'screen') return canvas.transferToImageBitmap()
  if (request.use === 'file') return encodePng(canvas)
  const { width, height } = canvas
  photo = { width, height, data: context.getImageData(0, 0, width, height).data }
})
