import { type Affine, combineTransforms } from '../../basics/affine'
import type { Rect, Size } from '../../basics/rect'
import { QuarterTurns } from '../../editor/painters/quarter-turns'
import type { Canvas2d } from '../../ui/pictures/canvas'

export type ImageTransformOp = 'horizontal' | 'vertical' | 'rotateCw' | 'rotateCcw'

/** The orientation of a photograph. It is first mirrored left to right, then rotated clockwise. */
interface PhotoOrientation {
  readonly isMirrored: boolean
  /** From 0 to 3. */
  readonly quarterTurns: number
}

export const originalOrientation: PhotoOrientation = { isMirrored: false, quarterTurns: 0 }

export function transformed(
  { isMirrored, quarterTurns }: PhotoOrientation,
  operation: ImageTransformOp,
): PhotoOrientation {
  const turns = {
    rotateCw: quarterTurns + 1,
    rotateCcw: quarterTurns + 3,
    // Mirroring is applied first, so mirroring a rotated photograph reverses its rotation.
    horizontal: 4 - quarterTurns,
    vertical: 6 - quarterTurns,
  }[operation]
  return {
    isMirrored: operation === 'horizontal' || operation === 'vertical' ? !isMirrored : isMirrored,
    quarterTurns: turns % 4,
  }
}

export function rotatedSize(size: Size, { quarterTurns }: PhotoOrientation): Size {
  return new QuarterTurns(quarterTurns, size).size
}

/** The wanted part of a photograph. The crop is in pixels of the rotated photograph. */
export interface PhotoPart {
  readonly orientation: PhotoOrientation
  readonly crop: Rect
}

export const wholePhoto = (size: Size, orientation = originalOrientation): PhotoPart => ({
  orientation,
  crop: { left: 0, top: 0, ...rotatedSize(size, orientation) },
})

/** Whether the photograph is unchanged. A difference of one pixel at the edges is ignored. */
export function isUntouched({ orientation, crop }: PhotoPart, size: Size): boolean {
  const isWhole =
    crop.left <= 0.5 && crop.top <= 0.5 && size.width - crop.width <= 1 && size.height - crop.height <= 1
  return isWhole && !orientation.isMirrored && orientation.quarterTurns === 0
}

/** The crop in whole pixels, at least two in each direction. */
export function pixelCrop({ orientation, crop }: PhotoPart, size: Size): Rect {
  const rotated = rotatedSize(size, orientation)
  const within = (start: number, length: number, all: number) => {
    const kept = Math.min(Math.max(Math.round(length), 2), all)
    return [Math.min(Math.max(Math.round(start), 0), all - kept), kept]
  }
  const [left, width] = within(crop.left, crop.width, rotated.width)
  const [top, height] = within(crop.top, crop.height, rotated.height)
  return { left, top, width, height }
}

/** Draws the part on the whole canvas. `size` is that of the photograph; the picture may be a smaller version of it. */
export function drawPart(
  canvas: Canvas2d,
  picture: CanvasImageSource,
  size: Size,
  { orientation, crop }: PhotoPart,
): void {
  const { width, height } = canvas.canvas
  const mirror: Affine = orientation.isMirrored ? [-1, 0, 0, 1, size.width, 0] : [1, 0, 0, 1, 0, 0]
  const scaleX = width / crop.width
  const scaleY = height / crop.height
  const oriented = combineTransforms(mirror, new QuarterTurns(orientation.quarterTurns, size).matrix)
  canvas.setTransform(
    ...combineTransforms(oriented, [scaleX, 0, 0, scaleY, -crop.left * scaleX, -crop.top * scaleY]),
  )
  canvas.imageSmoothingQuality = 'high'
  canvas.drawImage(picture, 0, 0, size.width, size.height)
}
