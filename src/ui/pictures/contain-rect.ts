import type { Rect } from '../../basics/rect'

/** The largest centred rectangle with the picture's proportions that fits the box. A `factor` below 1 adds a margin. */
export function containRect(
  width: number,
  height: number,
  box: { readonly width: number; readonly height: number },
  factor = 1,
): Rect {
  if (!(width > 0 && height > 0 && box.width > 0 && box.height > 0)) {
    return { left: 0, top: 0, width: 0, height: 0 }
  }
  const scale = Math.min(box.width / width, box.height / height) * factor
  const shown = { width: width * scale, height: height * scale }
  return { left: (box.width - shown.width) / 2, top: (box.height - shown.height) / 2, ...shown }
}
