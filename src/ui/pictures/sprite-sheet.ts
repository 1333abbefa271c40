import type { Size } from '../../basics/rect'
import { type Canvas2d, hiddenCanvas } from './canvas'

/** Transparent pixels around every picture, so that edges stay smooth and neighbours do not show. */
const margin = 1
/** Some devices refuse larger canvases. */
const longestSide = 4096
/** The number of unused pictures that are kept. */
const keptPictures = 400

/**
 * A cache of small pictures of one size, stored on a single bitmap. Devices copy faster from one bitmap than from many,
 * or from a canvas.
 */
export class SpriteSheet {
  private readonly stepX: number
  private readonly stepY: number
  private readonly places = new Map<number, number>()
  private across = 0
  private sheet: ImageBitmap | null = null

  constructor(
    private readonly size: Size,
    /** Paints one picture at the origin. */
    private readonly paint: (canvas: Canvas2d, key: number) => void,
  ) {
    this.stepX = size.width + 2 * margin
    this.stepY = size.height + 2 * margin
  }

  get pixels(): number {
    return this.sheet ? this.sheet.width * this.sheet.height : 0
  }

  /** Paints the pictures that are not on the sheet yet. */
  prepare(keys: readonly number[]): void {
    if (keys.every((key) => this.places.has(key))) return
    const room = Math.floor(longestSide / this.stepX) * Math.floor(longestSide / this.stepY)
    const most = Math.min(room, Math.max(new Set(keys).size, keptPictures))
    const wanted = [...new Set([...keys, ...this.places.keys()])].slice(0, most)
    const down = Math.min(Math.ceil(Math.sqrt(wanted.length)), Math.floor(longestSide / this.stepY))
    this.across = Math.ceil(wanted.length / down)
    this.places.clear()
    const canvas = hiddenCanvas(this.across * this.stepX, down * this.stepY)
    wanted.forEach((key, index) => {
      this.places.set(key, index)
      canvas.save()
      canvas.translate(this.left(index) + margin, this.top(index) + margin)
      this.paint(canvas, key)
      canvas.restore()
    })
    this.sheet?.close()
    this.sheet = canvas.canvas.transferToImageBitmap()
  }

  /** Copies a picture into the box. A picture that was not prepared is painted directly. */
  copy(to: Canvas2d, key: number, left: number, top: number, width: number, height: number): void {
    const place = this.places.get(key)
    const scaleX = width / this.size.width
    const scaleY = height / this.size.height
    if (place === undefined || !this.sheet) {
      to.save()
      to.translate(left, top)
      to.scale(scaleX, scaleY)
      this.paint(to, key)
      to.restore()
      return
    }
    to.drawImage(
      this.sheet,
      this.left(place),
      this.top(place),
      this.stepX,
      this.stepY,
      left - margin * scaleX,
      top - margin * scaleY,
      this.stepX * scaleX,
      this.stepY * scaleY,
    )
  }

  private left(index: number) {
    return (index % this.across) * this.stepX
  }

  private top(index: number) {
    return Math.floor(index / this.across) * this.stepY
  }
}

/** Uses 32 MB. */
const mostSharedPixels = 8_000_000
const sharedSheets = new Map<string, SpriteSheet>()

/**
 * The sheet shared by all painters of one kind of picture. When all sheets together get too large, the least recently
 * used are dropped.
 */
export function sharedSheet(
  kind: string,
  size: Size,
  paint: (canvas: Canvas2d, key: number) => void,
): SpriteSheet {
  const name = `${kind} ${size.width} x ${size.height}`
  const sheet = sharedSheets.get(name) ?? new SpriteSheet(size, paint)
  sharedSheets.delete(name)
  let pixels = [...sharedSheets.values()].reduce((sum, other) => sum + other.pixels, sheet.pixels)
  for (const [oldest, { pixels: freed }] of sharedSheets) {
    if (pixels <= mostSharedPixels) break
    sharedSheets.delete(oldest)
    pixels -= freed
  }
  sharedSheets.set(name, sheet)
  return sheet
}
