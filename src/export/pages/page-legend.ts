import { isEmptyBeadColor, relativeLuminance } from '../../basics/argb'
import { firstCharacters } from '../../basics/characters'
import { clamp } from '../../basics/rounding'
import { gramsToBuy } from '../../colour/beads-per-gram'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import type { BeadProportions } from '../../stitch/bead-proportions'
import type { DesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { type PageInk, roughTextWidth } from './page-ink'
import { type LegendPlace, legendLine } from './page-layout'
import { svgFillColor } from './svg-text'

const longestName = 22

/** By letter, as their texts compare: A, AA, B. */
export function legendOrder(materials: readonly MaterialEntry[]): readonly MaterialEntry[] {
  return materials
    .filter(({ color }) => !isEmptyBeadColor(color))
    .sort((a, b) => (a.symbol < b.symbol ? -1 : Number(a.symbol > b.symbol)))
}

/** White can't be read on gold or sand. */
export function letterColour(colour: number, colorPrint: boolean): string {
  const shown = colorPrint ? colour : Number.parseInt(`ff${svgFillColor(colour, false).slice(1)}`, 16)
  return relativeLuminance(shown) > 0.3 ? '#000000' : '#ffffff'
}

/** As large as wished, unless the letters would leave their bead. */
export const fittedLetterSize = (letter: string, wanted: number, width: number) =>
  Math.min(wanted, (0.88 * width) / roughTextWidth(letter))

/** A long code of one's own gets as small as the name below it, and then loses its end. */
function fittedCode(code: string, height: number, room: number, besides: number) {
  const wanted = room / (roughTextWidth(code) + besides)
  const size = clamp(wanted, 0.45 * height, 0.55 * height)
  let text = code
  for (let length = code.length; length > 0; length--) {
    if (size * (roughTextWidth(text) + besides) <= room) break
    text = `${firstCharacters(code, length).trimEnd()}…`
  }
  return { text, size }
}

interface LegendLook {
  readonly bead: BeadProportions
  readonly beadSize: DesignBeadSize
  readonly colorPrint: boolean
}

/** Each bead with its letter, code, count, name and weight. */
export function drawLegend(
  ink: PageInk,
  entries: readonly MaterialEntry[],
  { x: left, y: top, columns }: LegendPlace,
  { bead: { width, height }, beadSize, colorPrint }: LegendLook,
): void {
  entries.forEach(({ color, symbol, code, name, count }, index) => {
    const x = left + (index % columns) * legendLine.width * width
    const y = top + Math.floor(index / columns) * legendLine.height * height
    const fill = svgFillColor(color, colorPrint)
    const strokeWidth = Math.min(Math.max(0.025 * width, 0.1), 0.4)
    ink.bead({ left: x, top: y, width, height }, beadSize.shape, { fill, stroke: '#000000', strokeWidth })
    if (symbol) {
      const size = fittedLetterSize(symbol, 0.65 * height, width)
      ink.text({
        x: x + width / 2,
        y: y + height / 2 + 0.35 * size,
        size,
        parts: [{ text: symbol, isBold: true }],
        colour: letterColour(color, colorPrint),
        anchor: 'middle',
      })
    }
    const number = `x ${count}`
    const fitted = fittedCode(code || name, height, 12 * width, roughTextWidth(`  ${number}`))
    ink.text({
      x: x + 1.5 * width,
      y: y + 0.45 * height,
      size: fitted.size,
      parts: [{ text: `${fitted.text} ` }, { text: number, isBold: true }],
    })
    const short = firstCharacters(name, longestName)
    const weight = `~${gramsToBuy(count, beadSize.label).toFixed(2)}g`
    const below = code ? `${short === name ? name : `${short}...`}  ${weight}` : weight
    ink.text({
      x: x + 1.5 * width,
      y: y + 0.85 * height,
      size: 0.45 * height,
      parts: [{ text: below }],
      colour: '#666666',
    })
  })
}
