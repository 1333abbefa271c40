import { type Argb, cssColour } from '../../basics/argb'
import { type Canvas2d, hiddenCanvas, pixelsPerUnit } from '../../ui/pictures/canvas'

interface TextStyle {
  readonly size: number
  readonly weight?: 400 | 700
  /** Defaults to the canvas's current fill style. */
  readonly colour?: Argb
}

/** A font that is part of the application, so that texts have the same width on every device. */
const family = '"Roboto Variable"'
/** Browsers measure very small fonts inaccurately, so texts are set at this font size and scaled down. */
const referenceSize = 100
/** The height of capitals and digits, as a fraction of the font size. */
const capitalHeight = 0.711
/** Smaller texts are unreadable and left out. */
const minTextPx = 6

const fontOf = (weight: number) => `${weight} ${referenceSize}px ${family}, sans-serif`

/** `scale` is in pixels per drawing unit. */
export const isLegible = (size: number, scale: number) => size * scale >= minTextPx

/** Writes a line of text whose capitals and digits are vertically centred on `y`. */
export function paintText(
  canvas: Canvas2d,
  text: string,
  x: number,
  y: number,
  { size, weight = 400, colour }: TextStyle,
  align: CanvasTextAlign = 'center',
): void {
  if (!isLegible(size, pixelsPerUnit(canvas))) return
  canvas.save()
  canvas.translate(x, y)
  canvas.scale(size / referenceSize, size / referenceSize)
  canvas.font = fontOf(weight)
  canvas.direction = 'ltr' // sizes and codes read left to right, also on a right-to-left page
  canvas.textAlign = align
  if (colour !== undefined) canvas.fillStyle = cssColour(colour)
  canvas.fillText(text, 0, (capitalHeight / 2) * referenceSize)
  canvas.restore()
}

let ruler: Canvas2d | undefined

export function textWidth(text: string, { size, weight = 400 }: TextStyle): number {
  ruler ??= hiddenCanvas(1, 1)
  ruler.font = fontOf(weight)
  return (ruler.measureText(text).width * size) / referenceSize
}

/** The wanted font size, or a smaller one at which the text fits. */
export function fittingSize(text: string, size: number, maxWidth: number): number {
  return Math.min(size, (size * maxWidth) / textWidth(text, { size }))
}

/** Digits, letters and symbols are in separate font files. Returns true when one of them had to be loaded. */
export async function loadCanvasFont(): Promise<boolean> {
  const sample = 'A0×≈►'
  if (document.fonts.check(fontOf(400), sample)) return false
  await document.fonts.load(fontOf(400), sample)
  return true
}
