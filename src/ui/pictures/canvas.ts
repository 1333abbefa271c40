export type Canvas2d = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D

/**
 * A canvas that is never shown: to draw once and copy, or to make a picture of. It stays in the processor's own
 * memory, where small pictures are drawn and read faster.
 */
export function hiddenCanvas(width: number, height: number): OffscreenCanvasRenderingContext2D {
  const canvas = new OffscreenCanvas(Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height)))
  return canvas.getContext('2d', { willReadFrequently: true })!
}

/** False where the browser answers with noise, so that nobody can tell its pictures from those of others. */
export function readsTrueColours(): boolean {
  const canvas = hiddenCanvas(4, 4)
  canvas.fillStyle = '#36618e'
  canvas.fillRect(0, 0, 4, 4)
  const { data } = canvas.getImageData(0, 0, 4, 4)
  return data.every((value, place) => value === [0x36, 0x61, 0x8e, 0xff][place % 4])
}

/** How many pixels of the canvas one drawing unit takes. */
export function pixelsPerUnit(canvas: Canvas2d): number {
  const { a, b } = canvas.getTransform()
  return Math.hypot(a, b)
}
