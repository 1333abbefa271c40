import type { Point, Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'

/**
 * The edges that each handle of the crop frame moves: −1 for left or top, 1 for right or bottom. Later handles are on
 * top of earlier ones.
 */
export const cropHandles = {
  topLeft: [-1, -1],
  topRight: [1, -1],
  bottomLeft: [-1, 1],
  bottomRight: [1, 1],
  top: [0, -1],
  bottom: [0, 1],
  left: [-1, 0],
  right: [1, 0],
} as const

export type CropHandle = keyof typeof cropHandles

/** Moves the whole crop, but not beyond the photograph. */
export function movedCrop(crop: Rect, by: Point, bounds: Rect): Rect {
  const moved = (start: number, length: number, step: number, least: number, room: number) =>
    Math.min(Math.max(start + step, least), least + room - length)
  return {
    ...crop,
    left: moved(crop.left, crop.width, by.x, bounds.left, bounds.width),
    top: moved(crop.top, crop.height, by.y, bounds.top, bounds.height),
  }
}

/** Moves one or two edges. They stay within the photograph and at least `least` apart. */
export function resizedCrop(crop: Rect, handle: CropHandle, by: Point, bounds: Rect, least: number): Rect {
  const [across, down] = cropHandles[handle]
  const [left, width] = stretched([crop.left, crop.width], across, by.x, [bounds.left, bounds.width], least)
  const [top, height] = stretched([crop.top, crop.height], down, by.y, [bounds.top, bounds.height], least)
  return { left, top, width, height }
}

type Span = readonly [start: number, length: number]

function stretched(span: Span, edge: -1 | 0 | 1, step: number, bounds: Span, least: number): Span {
  const [start, length] = span
  const end = start + length
  if (edge === 0) return span
  if (edge < 0) {
    const moved = clamp(start + step, bounds[0], Math.max(bounds[0], end - least))
    return [moved, end - moved]
  }
  const last = bounds[0] + bounds[1]
  return [start, clamp(end + step, Math.min(last, start + least), last) - start]
}
