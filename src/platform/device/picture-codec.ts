import type { Size } from '../../basics/rect'

/** The picture on a canvas as a PNG file. */
export async function encodePng(canvas: OffscreenCanvas): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/png' }))
}

/** The same as a JPEG file, from quality 0 to 1. */
export async function encodeJpeg(canvas: OffscreenCanvas, quality: number): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/jpeg', quality }))
}

const bytesOf = async (file: Blob) => new Uint8Array(await file.arrayBuffer())

/** Any picture that the browser can show, upright as it was taken. Of an animation the first frame. */
export function decodePicture(file: Blob): Promise<ImageBitmap> {
  return createImageBitmap(file)
}

/** A picture on a canvas of its own, no side longer than this. It is never enlarged. */
export function drawScaled(picture: ImageBitmap, longest = Infinity): OffscreenCanvas {
  const { width, height } = sizeWithin(picture, longest)
  const canvas = new OffscreenCanvas(width, height)
  const context = canvas.getContext('2d')!
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture, 0, 0, width, height)
  return canvas
}

function sizeWithin({ width, height }: Size, longest: number): Size {
  const scale = Math.min(1, longest / Math.max(width, height))
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) }
}

export async function convertToPng(file: Blob): Promise<Uint8Array<ArrayBuffer>> {
  const picture = await decodePicture(file)
  const canvas = drawScaled(picture)
  picture.close()
  return encodePng(canvas)
}

export interface ScaleRequest {
  readonly file: Blob
  /** In pixels. */
  readonly longest: number
  /** From 0 to 1. */
  readonly quality: number
}

export async function scaledJpeg({ file, longest, quality }: ScaleRequest): Promise<Uint8Array<ArrayBuffer>> {
  const picture = await decodePicture(file)
  const canvas = drawScaled(picture, longest)
  picture.close()
  return encodeJpeg(canvas, quality)
}
