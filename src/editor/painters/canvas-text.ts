import { type Argb, cssColour } from '../../basics/argb'
import { type Canvas2d, hiddenCanvas, pixelsPerUnit } from '../../ui/pictures/canvas'

export interface TextLook {
  readonly size: number
  readonly weight?: 400 | 700
  /** Otherwise the text is written in what the canvas fills with. */
  readonly colour?: Argb
}

/** Comes with Orvane, so that texts measure the same on every device. */
const family = '"Roboto Variable"'
/** Browsers measure tiny letters badly. Texts are set large and scaled down. */
const setSize = 100
/** In font sizes: capitals and digits are equally high. */
const capitalHeight = 0.711
/** In pixels. Smaller texts would only be dust. */
const smallestText = 6

const fontOf = (weight: number) => `${weight} ${setSize}px ${family}, sans-serif`

/** In so many pixels for a drawing unit. */
export const isLegible = (size: number, scale: number) => size * scale >= smallestText

/** Writes a line whose capitals and digits have their middle at this height. */
export function paintText(
  canvas: Canvas2d,
  text: string,
  x: number,
  y: number,
  { size, weight = 400, colour }: TextLook,
  align: CanvasTextAlign = 'center',
): void {
  if (!isLegible(size, pixelsPerUnit(canvas))) return
  canvas.save()
  canvas.translate(x, y)
  canvas.scale(size / setSize, size / setSize)
  canvas.font = fontOf(weight)
  canvas.direction = 'ltr' // sizes and codes, also on a page that is read from the right
  canvas.textAlign = align
  if (colour !== undefined) canvas.fillStyle = cssColour(colour)
  canvas.fillText(text, 0, (capitalHeight / 2) * setSize)
  canvas.restore()
}

let ruler: Canvas2d | undefined

export function textWidth(text: string, { size, weight = 400 }: TextLook): number {
  ruler ??= hiddenCanvas(1, 1)
  ruler.font = fontOf(weight)
  return (ruler.measureText(text).width * size) / setSize
}

/** The wanted size, or a smaller one with which a text has room. */
export function fittingSize(text: string, size: number, room: number): number {
  return Math.min(size, (size * room) / textWidth(text, { size }))
}

/** Digits, letters and signs lie in files of their own. True when something had to be waited for. */
export async function loadCanvasFont(): Promise<boolean> {
  const sample = 'A0×≈►'
  if (document.fonts.check(fontOf(400), sample)) return false
  await document.fonts.load(fontOf(400), sample)
  return true
}
