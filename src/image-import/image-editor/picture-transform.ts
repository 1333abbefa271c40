import { type Affine, followedBy } from '../../basics/affine'
import type { Rect, Size } from '../../basics/rect'
import { QuarterTurns } from '../../editor/painters/quarter-turns'
import type { Canvas2d } from '../../ui/pictures/canvas'

export type ImageTransformOp = 'horizontal' | 'vertical' | 'rotateCw' | 'rotateCcw'

/** The orientation of a photograph. It is first mirrored left to right, then rotated clockwise. */
interface PhotoTurn {
  readonly isMirrored: boolean
  /** From 0 to 3. */
  readonly quarterTurns: number
}

export const asTaken: PhotoTurn = { isMirrored: false, quarterTurns: 0 }

export function transformed({ isMirrored, quarterTurns }: PhotoTurn, operation: ImageTransformOp): PhotoTurn {
  const turns = {
    rotateCw: quarterTurns + 1,
    rotateCcw: quarterTurns + 3,
    // Mirroring reverses the rotation, because it is applied before it.
    horizontal: 4 - quarterTurns,
    vertical: 6 - quarterTurns,
  }[operation]
  return {
    isMirrored: operation === 'horizontal' || operation === 'vertical' ? !isMirrored : isMirrored,
    quarterTurns: turns % 4,
  }
}

export function turnedSize(size: Size, { quarterTurns }: PhotoTurn): Size {
  return new QuarterTurns(quarterTurns, size).size
}

/** The wanted part of a photograph. The crop is in pixels of the rotated photograph. */
export interface PhotoPart {
  readonly turn: PhotoTurn
  readonly crop: Rect
}

export const wholePhoto = (size: Size, turn = asTaken): PhotoPart => ({
  turn,
  crop: { left: 0, top: 0, ...turnedSize(size, turn) },
})

/** Whether the photograph is unchanged. A difference of one pixel at the edges is ignored. */
export function isUntouched({ turn, crop }: PhotoPart, size: Size): boolean {
  const isWhole =
    crop.left <= 0.5 && crop.top <= 0.5 && size.width - crop.width <= 1 && size.height - crop.height <= 1
  return isWhole && !turn.isMirrored && turn.quarterTurns === 0
}

/** The crop in whole pixels, at least two in each direction. */
export function pixelCrop({ turn, crop }: PhotoPart, size: Size): Rect {
  const turned = turnedSize(size, turn)
  const within = (start: number, length: number, all: number) => {
    const kept = Math.min(Math.max(Math.round(length), 2), all)
    return [Math.min(Math.max(Math.round(start), 0), all - kept), kept]
  }
  const [left, width] = within(crop.left, crop.width, turned.width)
  const [top, height] = within(crop.top, crop.height, turned.height)
  return { left, top, width, height }
}

/** Draws the part on the whole canvas. `size` is that of the photograph; the picture may be a smaller version of it. */
export function drawPart(
  canvas: Canvas2d,
  picture: CanvasImageSource,
  size: Size,
  { turn, crop }: PhotoPart,
): void {
  const { width, height } = canvas.canvas
  const mirror: Affine = turn.isMirrored ? [-1, 0, 0, 1, size.width, 0] : [1, 0, 0, 1, 0, 0]
  const scaleX = width / crop.width
  const scaleY = height / crop.height
  const held = followedBy(mirror, new QuarterTurns(turn.quarterTurns, size).matrix)
  canvas.setTransform(...followedBy(held, [scaleX, 0, 0, scaleY, -crop.left * scaleX, -crop.top * scaleY]))
  canvas.imageSmoothingQuality = 'high'
  canvas.drawImage(picture, 0, 0, size.width, size.height)
}
