import type { Rect, Size } from '../../basics/rect'
import { type Canvas2d, hiddenCanvas } from '../../ui/pictures/canvas'

/** A small picture. Each pixel is a number: alpha, blue, green, red. */
export interface PixelPicture extends Size {
  readonly pixels: Int32Array
  readonly isOpaque: boolean
}

export function pixelPicture({ width, height, data }: ImageData): PixelPicture {
  const pixels = new Int32Array(data.buffer)
  return { width, height, pixels, isOpaque: pixels.every((pixel) => pixel >>> 24 === 255) }
}

/**
 * A pixel buffer for copying thousands of small pictures, much faster than with `drawImage`. One sheet is reused for
 * one area after another.
 */
export class PixelSheet {
  private readonly image: ImageData
  private readonly pixels: Int32Array
  private helperCanvas: Canvas2d | undefined
  private area: Rect = { left: 0, top: 0, width: 0, height: 0 }

  constructor(private readonly side: number) {
    this.image = new ImageData(side, side)
    this.pixels = new Int32Array(this.image.data.buffer)
  }

  /** Splits an area into parts that fit onto the sheet. */
  splitArea({ left, top, width, height }: Rect): Rect[] {
    const { side } = this
    const pieces: Rect[] = []
    for (let y = 0; y < height; y += side) {
      for (let x = 0; x < width; x += side) {
        pieces.push({
          left: left + x,
          top: top + y,
          width: Math.min(side, width - x),
          height: Math.min(side, height - y),
        })
      }
    }
    return pieces
  }

  /** Clears the sheet for a section of a large picture, which must fit onto it. */
  begin(area: Rect): void {
    this.area = area
    this.pixels.fill(0, 0, area.height * this.side)
  }

  /** Copies a picture onto the sheet and clips it at the edge of the area. */
  copy({ width, height, pixels, isOpaque }: PixelPicture, left: number, top: number): void {
    const { area, pixels: sheet, side } = this
    const atX = left - area.left
    const atY = top - area.top
    const firstX = Math.max(0, -atX)
    const lastX = Math.min(width, area.width - atX)
    const lastY = Math.min(height, area.height - atY)
    for (let y = Math.max(0, -atY); y < lastY; y++) {
      const from = y * width
      const to = (atY + y) * side + atX
      if (isOpaque) {
        for (let x = firstX; x < lastX; x++) sheet[to + x] = pixels[from + x]
      } else {
        for (let x = firstX; x < lastX; x++) {
          const pixel = pixels[from + x]
          const alpha = pixel >>> 24
          if (alpha === 255) sheet[to + x] = pixel
          else if (alpha > 0) sheet[to + x] = blended(pixel, sheet[to + x])
        }
      }
    }
  }

  /** Replaces the area on a canvas. `left` and `top` are the position of the canvas within the large picture. */
  putOn(canvas: Canvas2d, left: number, top: number): void {
    const { area } = this
    canvas.putImageData(this.image, area.left - left, area.top - top, 0, 0, area.width, area.height)
  }

  /** Like `putOn`, but keeps the canvas's content where the sheet is transparent. */
  drawOver(canvas: Canvas2d, left: number, top: number): void {
    const { area } = this
    this.helperCanvas ??= hiddenCanvas(this.side, this.side)
    this.putOn(this.helperCanvas, area.left, area.top)
    const { width, height } = area
    const [toX, toY] = [area.left - left, area.top - top]
    canvas.drawImage(this.helperCanvas.canvas, 0, 0, width, height, toX, toY, width, height)
  }
}

/** Alpha blending of a translucent pixel. */
function blended(pixel: number, below: number): number {
  const alphaAbove = pixel >>> 24
  const alphaBelow = below >>> 24
  if (alphaBelow === 0) return pixel
  const rest = (alphaBelow * (255 - alphaAbove)) / 255
  const alpha = alphaAbove + rest
  const mixed = (shift: number) =>
    Math.round((((pixel >>> shift) & 255) * alphaAbove + ((below >>> shift) & 255) * rest) / alpha) << shift
  return (Math.round(alpha) << 24) | mixed(16) | mixed(8) | mixed(0)
}
