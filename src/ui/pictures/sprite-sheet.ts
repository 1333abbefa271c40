import { type Canvas2d, hiddenCanvas } from './canvas'
import type { Size } from './rect'

/** Pictures along each side of a sheet. */
const across = 16
/** A clear pixel around every picture keeps its edges smooth and its neighbours away. */
const margin = 1

/**
 * Small pictures of one size that are drawn once and copied from then on. They lie on one canvas, from which a
 * device copies faster than from many. When it is full, the oldest picture gives way.
 */
export class SpriteSheet<Key> {
  private readonly canvas: OffscreenCanvasRenderingContext2D
  private readonly places = new Map<Key, number>()
  private readonly keys: Key[] = []
  private next = 0

  constructor(
    private readonly size: Size,
    /** Paints a picture of that size at the origin. */
    private readonly paint: (canvas: Canvas2d, key: Key) => void,
  ) {
    this.canvas = hiddenCanvas(across * this.stepX, across * this.stepY)
  }

  get pixels(): number {
    return across * across * this.stepX * this.stepY
  }

  copy(to: Canvas2d, key: Key, left: number, top: number, width: number, height: number): void {
    const place = this.places.get(key) ?? this.add(key)
    const marginX = (margin * width) / this.size.width
    const marginY = (margin * height) / this.size.height
    to.drawImage(
      this.canvas.canvas,
      (place % across) * this.stepX,
      Math.floor(place / across) * this.stepY,
      this.stepX,
      this.stepY,
      left - marginX,
      top - marginY,
      width + 2 * marginX,
      height + 2 * marginY,
    )
  }

  private get stepX() {
    return this.size.width + 2 * margin
  }

  private get stepY() {
    return this.size.height + 2 * margin
  }

  private add(key: Key): number {
    const place = this.next
    this.next = (place + 1) % (across * across)
    if (place in this.keys) this.places.delete(this.keys[place])
    this.keys[place] = key
    this.places.set(key, place)

    const { canvas, stepX, stepY } = this
    canvas.save()
    canvas.translate((place % across) * stepX, Math.floor(place / across) * stepY)
    canvas.clearRect(0, 0, stepX, stepY)
    canvas.translate(margin, margin)
    this.paint(canvas, key)
    canvas.restore()
    return place
  }
}
