import type { Size } from '../../basics/rect'

/** The picture on a canvas as a PNG file. */
export async function encodePng(canvas: OffscreenCanvas): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/png' }))
}

/** The same as a JPEG file, from quality 0 to 1. */
export async function encodeJpeg(canvas: OffscreenCanvas, quality: number): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/jpeg', quality }))
}

/** Small, and clear where nothing is painted. Browsers that cannot write this form give a PNG file. */
export async function encodeWebp(canvas: OffscreenCanvas, quality: number): Promise<Uint8Array<ArrayBuffer>> {
  return bytesOf(await canvas.convertToBlob({ type: 'image/webp', quality }))
}

const bytesOf = async (file: Blob) => new Uint8Array(await file.arrayBuffer())

/** Any picture that the browser can show, upright as it was taken. Of an animation the first frame. */
export function decodePicture(file: Blob | ImageBitmap): Promise<ImageBitmap> {
  return createImageBitmap(file)
}

/** Larger pictures would take a phone's memory from everything else. In pixels and bytes. */
const mostPixels = 40_000_000
const mostBytes = 200_000_000
const shrunkSide = 4096

export class PictureTooLarge extends Error {}

/** The size of a picture, upright, long before its pixels are read. Fails when the file is none. Only for pages. */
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

/** No camera takes larger ones. */
const mostReadablePixels = 120_000_000

/** A page can have a photograph shrunk that is too large for everybody else. */
export const canShrink = (file: Blob, { width, height }: Size) =>
  file.size <= mostBytes && width * height <= mostReadablePixels

/** The picture, small enough for the memory. Only for pages. */
export const decodeShrunk = (file: Blob, size: Size): Promise<ImageBitmap> =>
  withImage(file, (image) => {
    const { width, height } = sizeWithin(size, shrunkSide)
    return createImageBitmap(image, { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' })
  })

export const fitsMemory = ({ width, height }: Size) => width * height <= mostPixels

/** Some browsers shrink large photographs while they read them. */
export function canDecode(file: Blob, size: Size): boolean {
  const isShrunk = file.type === 'image/jpeg' && 'ImageDecoder' in globalThis
  return file.size <= mostBytes && (fitsMemory(size) || isShrunk)
}

/** Of a picture that is too large for the memory, a smaller one. */
export async function decodeWithinMemory(file: Blob, size: Size): Promise<ImageBitmap> {
  if (fitsMemory(size)) return decodePicture(file)
  const decoder = new ImageDecoder({
    data: file.stream(),
    type: file.type,
    desiredWidth: shrunkSide,
    desiredHeight: shrunkSide,
  })
  const { image } = await decoder.decode()
  const picture = await createImageBitmap(image)
  image.close()
  decoder.close()
  return picture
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
  readonly file: Blob | ImageBitmap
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
