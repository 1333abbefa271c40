import { type Affine, combineTransforms } from '../../basics/affine'
import type { Rect, Size } from '../../basics/rect'
import { QuarterTurns } from '../../editor/painters/quarter-turns'
import type { Canvas2d } from '../../ui/pictures/canvas'

export type ImageTransformOp = 'horizontal' | 'vertical' | 'rotateCw' | 'rotateCcw'

/** How a photograph is held: first it may be mirrored left to right, then it is turned clockwise. */
interface PhotoTurn {
  readonly isMirrored: boolean
  /** 0 to 3. */
  readonly quarterTurns: number
}

export const asTaken: PhotoTurn = { isMirrored: false, quarterTurns: 0 }

export function transformed({ isMirrored, quarterTurns }: PhotoTurn, operation: ImageTransformOp): PhotoTurn {
  const turns = {
    rotateCw: quarterTurns + 1,
    rotateCcw: quarterTurns + 3,
    // What was turned one way is seen turned the other way in the mirror.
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

/** The part of a photograph that is wanted, in pixels of the turned photograph. */
export interface PhotoPart {
  readonly turn: PhotoTurn
  readonly crop: Rect
}

export const wholePhoto = (size: Size, turn = asTaken): PhotoPart => ({
  turn,
  crop: { left: 0, top: 0, ...turnedSize(size, turn) },
})

/** Whether nothing was done to the photograph. A line of pixels at the edges does not count. */
export function isUntouched({ turn, crop }: PhotoPart, size: Size): boolean {
  const isWhole =
    crop.left <= 0.5 && crop.top <= 0.5 && size.width - crop.width <= 1 && size.height - crop.height <= 1
  return isWhole && !turn.isMirrored && turn.quarterTurns === 0
}

/** The crop in whole pixels, at least two each way. */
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

/** Draws the part over the whole canvas. The picture may have fewer pixels than the photograph of this size. */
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
  const held = combineTransforms(mirror, new QuarterTurns(turn.quarterTurns, size).matrix)
  canvas.setTransform(
    ...combineTransforms(held, [scaleX, 0, 0, scaleY, -crop.left * scaleX, -crop.top * scaleY]),
  )
  canvas.imageSmoothingQuality = 'high'
  canvas.drawImage(picture, 0, 0, size.width, size.height)
}
