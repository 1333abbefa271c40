import type { Size } from '../basics/rect'
import { decodeWithinMemory } from '../platform/device/picture-codec'
import { drawPart, type PhotoPart, pixelCrop } from './image-editor/picture-transform'

/** A photograph as it was picked. */
export interface Photo {
  readonly file: Blob
  /** Upright, in pixels. */
  readonly size: Size
}

export interface PhotoRequest {
  readonly photo: Photo
  readonly part: PhotoPart
  /** What becomes of it: a picture to show, a file to keep, or pixels for beads, which stay in the worker. */
  readonly use: 'screen' | 'file' | 'beads'
}

/** In pixels. More are not seen on a phone, and beads need fewer still. */
const longestSide = { screen: 2000, file: 4096, beads: 2400 }

/** The part on a canvas of its own, never enlarged. */
export async function readPart({
  photo,
  part,
  use,
}: PhotoRequest): Promise<OffscreenCanvasRenderingContext2D> {
  const picture = await decodeWithinMemory(photo.file, photo.size)
  const crop = pixelCrop(part, photo.size)
  const pixels = picture.width * picture.height
  const scale = Math.min(
    1,
    Math.sqrt(pixels / (photo.size.width * photo.size.height)),
    longestSide[use] / Math.max(crop.width, crop.height),
  )
  const canvas = new OffscreenCanvas(
    Math.max(1, Math.round(crop.width * scale)),
    Math.max(1, Math.round(crop.height * scale)),
  )
  const context = canvas.getContext('2d', { willReadFrequently: use === 'beads' })!
  drawPart(context, picture, photo.size, { ...part, crop })
  picture.close()
  return context
}
