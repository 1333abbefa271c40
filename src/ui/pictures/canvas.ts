export type Canvas2d = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D

/**
 * An offscreen canvas, for drawing once and copying, or for creating a picture. It is kept in main memory, where small
 * pictures are drawn and read faster than on the graphics card.
 */
export function hiddenCanvas(width: number, height: number): OffscreenCanvasRenderingContext2D {
  const canvas = new OffscreenCanvas(Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height)))
  return canvas.getContext('2d', { willReadFrequently: true })!
}

/** False when the browser adds noise to canvas pixels as a protection against tracking. */
export function readsTrueColours(): boolean {
  const canvas = hiddenCanvas(4, 4)
  canvas.fillStyle = '#36618e'
  canvas.fillRect(0, 0, 4, 4)
  const { data } = canvas.getImageData(0, 0, 4, 4)
  return data.every((value, place) => value === [0x36, 0x61, 0x8e, 0xff][place % 4])
}

/** The number of canvas pixels per drawing unit. */
export function pixelsPerUnit(canvas: Canvas2d): number {
  const { a, b } = canvas.getTransform()
  return Math.hypot(a, b)
}
