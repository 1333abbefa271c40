import type { Canvas2d } from '../../ui/pictures/canvas'

export interface TextLook {
  readonly size: number
  readonly weight?: number
  readonly colour: string
  readonly align?: 'start' | 'center'
  readonly maxLines?: number
}

const fontOf = ({ size, weight = 400 }: TextLook) =>
  `${weight} ${size}px "Roboto Variable", "Vazirmatn Variable", sans-serif`

const rightToLeft = /^[^A-Za-z\u00c0-\u024f\u0370-\u04ff]*[\u0590-\u08ff]/

/** Both fonts must be loaded before a card is painted. */
export async function loadCardFonts(): Promise<void> {
  await Promise.allSettled([
    document.fonts.load('700 20px "Roboto Variable"'),
    document.fonts.load('700 20px "Vazirmatn Variable"', 'ژ'),
  ])
}

/** Breaks a text into lines that fit. If there are more, the last line ends in "…". */
export function wrapText(canvas: Canvas2d, text: string, width: number, look: TextLook): string[] {
  canvas.font = fontOf(look)
  const fits = (line: string) => canvas.measureText(line).width <= width
  const lines: string[] = []
  let line = ''
  for (const word of text.split(/\s+/).flatMap((word) => splitLongWord(word, fits))) {
    const longer = line ? `${line} ${word}` : word
    if (fits(longer)) line = longer
    else {
      lines.push(line)
      line = word
    }
  }
  lines.push(line)
  const { maxLines = 1 } = look
  if (lines.length <= maxLines) return lines
  let last = lines[maxLines - 1]
  while (last && !fits(`${last}…`)) last = [...last].slice(0, -1).join('')
  return [...lines.slice(0, maxLines - 1), `${last}…`]
}

/** Splits a word that is longer than a line. */
function splitLongWord(word: string, fits: (line: string) => boolean): string[] {
  const pieces = ['']
  for (const letter of word) {
    if (fits(pieces.at(-1)! + letter)) pieces[pieces.length - 1] += letter
    else pieces.push(letter)
  }
  return pieces
}

export const lineHeight = ({ size }: TextLook) => Math.round(1.3 * size)

/** Paints lines from `top` on. Each line follows the direction of its script. Returns the lower end. */
export function paintLines(
  canvas: Canvas2d,
  lines: readonly string[],
  { left, right, top }: { readonly left: number; readonly right: number; readonly top: number },
  look: TextLook,
  isRightToLeft = false,
): number {
  const { colour, align = 'start' } = look
  canvas.font = fontOf(look)
  canvas.fillStyle = colour
  canvas.textBaseline = 'alphabetic'
  canvas.textAlign = align === 'center' ? 'center' : isRightToLeft ? 'right' : 'left'
  const x = align === 'center' ? (left + right) / 2 : isRightToLeft ? right : left
  const height = lineHeight(look)
  lines.forEach((line, index) => {
    canvas.direction = rightToLeft.test(line) ? 'rtl' : 'ltr'
    canvas.fillText(line, x, top + index * height + 0.78 * height)
  })
  return top + lines.length * height
}
