import type { Size } from '../basics/rect'
import { decodeWithinMemory } from '../platform/device/picture-codec'
import { drawPart, type PhotoPart, pixelCrop } from './image-editor/picture-transform'

/** A photograph as the user picked it. */
export interface Photo {
  readonly file: Blob
  /** The size in pixels, after applying the orientation that is stored in the file. */
  readonly size: Size
}

export interface PhotoRequest {
  readonly photo: Photo
  readonly part: PhotoPart
  /**
   * "screen" returns a picture for display and "file" a picture file. "beads" keeps the pixels in the worker for
   * conversions.
   */
  readonly use: 'screen' | 'file' | 'beads'
}

/** The maximum length of the longer side, in pixels. */
const longestSide = { screen: 2000, file: 4096, beads: 2400 }

/** Draws the part on a new canvas. It may be reduced, but is never enlarged. */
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
