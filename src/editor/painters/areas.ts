import type { Rect } from '../../basics/rect'

export const enlarged = ({ left, top, width, height }: Rect, by: number): Rect => ({
  left: left - by,
  top: top - by,
  width: width + 2 * by,
  height: height + 2 * by,
})

/** Converts an area to another unit. */
export const scaled = ({ left, top, width, height }: Rect, factor: number): Rect => ({
  left: left * factor,
  top: top * factor,
  width: width * factor,
  height: height * factor,
})

/** The whole pixels that an area covers, even partly. */
export function touchedPixels({ left, top, width, height }: Rect): Rect {
  const firstX = Math.floor(left)
  const firstY = Math.floor(top)
  return {
    left: firstX,
    top: firstY,
    width: Math.ceil(left + width) - firstX,
    height: Math.ceil(top + height) - firstY,
  }
}

/** The intersection of two areas, or null. */
export function overlap(a: Rect, b: Rect): Rect | null {
  const left = Math.max(a.left, b.left)
  const top = Math.max(a.top, b.top)
  const width = Math.min(a.left + a.width, b.left + b.width) - left
  const height = Math.min(a.top + a.height, b.top + b.height) - top
  return width > 0 && height > 0 ? { left, top, width, height } : null
}
