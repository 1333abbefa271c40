import type { Rect } from '../../basics/rect'

export const grown = ({ left, top, width, height }: Rect, by: number): Rect => ({
  left: left - by,
  top: top - by,
  width: width + 2 * by,
  height: height + 2 * by,
})

/** The same area, counted in other units. */
export const scaled = ({ left, top, width, height }: Rect, factor: number): Rect => ({
  left: left * factor,
  top: top * factor,
  width: width * factor,
  height: height * factor,
})

/** The pixels that an area touches. */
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

/** What two areas share, or null when they lie apart. */
export function overlap(a: Rect, b: Rect): Rect | null {
  const left = Math.max(a.left, b.left)
  const top = Math.max(a.top, b.top)
  const width = Math.min(a.left + a.width, b.left + b.width) - left
  const height = Math.min(a.top + a.height, b.top + b.height) - top
  return width > 0 && height > 0 ? { left, top, width, height } : null
}
