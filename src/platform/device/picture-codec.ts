import type { Size } from '../../basics/rect'

export async function encodePng(canvas: OffscreenCanvas): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/png' }))
}

/** `quality` is between 0 and 1. */
export async function encodeJpeg(canvas: OffscreenCanvas, quality: number): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/jpeg', quality }))
}

/** WebP files are small and keep transparency. Browsers that cannot write them return a PNG file. */
export async function encodeWebp(canvas: OffscreenCanvas, quality: number): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/webp', quality }))
}

const bytesOf = async (file: Blob) => new Uint8Array(await file.arrayBuffer())

/** Decodes any picture that the browser can show, rotated as it was taken. For an animation: its first frame. */
export function decodePicture(file: Blob | ImageBitmap): Promise<ImageBitmap> {
  return createImageBitmap(file)
}

/** Limits in pixels and bytes. Larger pictures would use up the memory of a phone. */
const maxPixels = 40_000_000
const maxBytes = 200_000_000
const maxShrunkSide = 4096

export class PictureTooLarge extends Error {}

/**
 * The size of a picture, rotated as it was taken, without decoding its pixels. Rejects when the file is not a picture.
 * Not available in workers.
 */
export const pictureSize = (file: Blob): Promise<Size> =>
  withImage(file, async ({ naturalWidth: width, naturalHeight: height }) => ({ width, height }))

async function withImage<T>(file: Blob, use: (image: HTMLImageElement) => Promise<T>): Promise<T> {
  const address = URL.createObjectURL(file)
  try {
    const picture = new Image()
    await new Promise((resolve, reject) => {
      picture.onload = resolve
      picture.onerror = () => reject(new Error('Failed to decode image'))
      picture.src = address
    })
    return await use(picture)
  } finally {
    URL.revokeObjectURL(address)
  }
}

/** No camera takes larger pictures. */
const maxReadablePixels = 120_000_000

/** True when `decodeShrunk` can read a photograph that `canDecode` refuses. */
export const canShrink = (file: Blob, { width, height }: Size) =>
  file.size <= maxBytes && width * height <= maxReadablePixels

/** Decodes the picture at a size that fits into memory. Not available in workers. */
export const decodeShrunk = (file: Blob, size: Size): Promise<ImageBitmap> =>
  withImage(file, (image) => {
    const { width, height } = sizeWithin(size, maxShrunkSide)
    return createImageBitmap(image, { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' })
  })

export const fitsMemory = ({ width, height }: Size) => width * height <= maxPixels

/** Some browsers can shrink large photographs while they decode them. */
export function canDecode(file: Blob, size: Size): boolean {
  const isShrunk = file.type === 'image/jpeg' && 'ImageDecoder' in globalThis
  return file.size <= maxBytes && (fitsMemory(size) || isShrunk)
}

/** Decodes the picture. One that is too large for the memory is shrunk. */
export async function decodeWithinMemory(file: Blob, size: Size): Promise<ImageBitmap> {
  if (fitsMemory(size)) return decodePicture(file)
  const decoder = new ImageDecoder({
    data: file.stream(),
    type: file.type,
    desiredWidth: maxShrunkSide,
    desiredHeight: maxShrunkSide,
  })
  const { image } = await decoder.decode()
  const picture = await createImageBitmap(image)
  image.close()
  decoder.close()
  return picture
}

/** Draws the picture on a new canvas. Its longer side is limited to `longest` pixels; it is never enlarged. */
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
  readonly file: Blob | ImageBitmap
  /** The limit for the longer side, in pixels. */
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
