/*
 * Sorts and draws the legend of a page, and chooses the size and colour of letters on beads, for
 * BeadPen too. drawLegend fills its place row by row and draws every entry it gets, so empty beads
 * have to be left out before, as legendOrder does.
 */
import { isEmptyBeadColor, relativeLuminance } from '../../basics/argb'
import { firstCharacters } from '../../basics/characters'
import { clamp } from '../../basics/rounding'
import { gramsToBuy } from '../../colour/beads-per-gram'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import type { BeadProportions } from '../../stitch/bead-proportions'
import type { DesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import { type PageCanvas, roughTextWidth } from './page-canvas'
import { type LegendPlace, legendEntrySize } from './page-layout'
import { svgFillColor } from './svg-text'

const maxNameLength = 22

/** Sorted by letter, as text: A, AA, B. */
export function legendOrder(materials: readonly MaterialEntry[]): readonly MaterialEntry[] {
  // The filter makes a new array, so sorting doesn't change the caller's list.
  return materials
    .filter(({ color }) => !isEmptyBeadColor(color))
    .sort((a, b) => (a.symbol < b.symbol ? -1 : Number(a.symbol > b.symbol)))
}

/** Black or white. The threshold is low, because white is unreadable on gold or sand. */
export function letterColour(colour: number, colorPrint: boolean): string {
  // Without colour, the brightness of the printed fill counts. Its "#rrggbb" becomes an opaque
  // ARGB number: "#808080" gives 0xff808080.
  const shown = colorPrint ? colour : Number.parseInt(`ff${svgFillColor(colour, false).slice(1)}`, 16)
  return relativeLuminance(shown) > 0.3 ? '#000000' : '#ffffff'
}

/** The requested font size, or less if the letters would not fit on the bead. */
export const fittedLetterSize = (letter: string, wanted: number, width: number) =>
  Math.min(wanted, (0.88 * width) / roughTextWidth(letter))

/** Shrinks a long code, at most to the size of the name below it, and then cuts off its end. */
function fittedCode(code: string, height: number, room: number, besides: number) {
  const wanted = room / (roughTextWidth(code) + besides)
  // With a height of 10, a room of 120 and 3 for besides, a code of rough width 30 would need size
  // 3.6. It gets 4.5 and is cut until its width is at most about 23.7. At least one character
  // stays.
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

/** Draws each bead with its letter, code, count, name and weight. */
export function drawLegend(
  canvas: PageCanvas,
  entries: readonly MaterialEntry[],
  { x: left, y: top, columns }: LegendPlace,
  { bead: { width, height }, beadSize, colorPrint }: LegendLook,
): void {
  entries.forEach(({ color, symbol, code, name, count }, index) => {
    // With 3 columns, index 4 is in the second column of the second row. layoutPage reserves these
    // steps for a bead enlarged by the text scale, so the bead has to be passed in that size.
    const x = left + (index % columns) * legendEntrySize.width * width
    const y = top + Math.floor(index / columns) * legendEntrySize.height * height
    const fill = svgFillColor(color, colorPrint)
    const strokeWidth = Math.min(Math.max(0.025 * width, 0.1), 0.4)
    canvas.bead({ left: x, top: y, width, height }, beadSize.shape, { fill, stroke: '#000000', strokeWidth })
    if (symbol) {
      const size = fittedLetterSize(symbol, 0.65 * height, width)
      canvas.text({
        x: x + width / 2,
        y: y + height / 2 + 0.35 * size,
        size,
        parts: [{ text: symbol, isBold: true }],
        colour: letterColour(color, colorPrint),
        anchor: 'middle',
      })
    }
    const number = `x ${count}`
    // Without a code the name takes its place, and the line below has only the weight. The text
    // starts at 1.5 bead widths and has room for 12, which leaves 0.5 of an entry's 14. Only the
    // code is cut, not the count.
    const fitted = fittedCode(code || name, height, 12 * width, roughTextWidth(`  ${number}`))
    canvas.text({
      x: x + 1.5 * width,
      y: y + 0.45 * height,
      size: fitted.size,
      parts: [{ text: `${fitted.text} ` }, { text: number, isBold: true }],
    })
    // A name of 22 characters stays whole, and a longer one ends in dots.
    const short = firstCharacters(name, maxNameLength)
    const weight = `~${gramsToBuy(count, beadSize.label).toFixed(2)}g`
    const below = code ? `${short === name ? name : `${short}...`}  ${weight}` : weight
    canvas.text({
      x: x + 1.5 * width,
      y: y + 0.85 * height,
      size: 0.45 * height,
      parts: [{ text: below }],
      colour: '#666666',
    })
  })
}
