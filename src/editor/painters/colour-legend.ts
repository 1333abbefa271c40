import { type Argb, contrastColour, cssColour } from '../../colour/argb'
import { letterTable } from '../../colour/bead-letters'
import { legendColors } from '../../colour/colour-order'
import { closestBeadColor } from '../../colour/nearest-bead'
import { colorCounts } from '../../colour/used-colours'
import { clamp } from '../../model/rounding'
import type { BeadShape } from '../../stitch/bead_size/bead-sizes'
import { beadShapeRect, traceBead } from '../../stitch/previews/bead-shape'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { Point, Rect } from '../../ui/pictures/rect'
import { paintText, type TextLook, textWidth } from './canvas-text'
import type { GridPainterConfig } from './grid-painter-config'
import { patternPlaces } from './pattern-places'
import { QuarterTurns } from './quarter-turns'

/** A colour beside the grid. Places are those of the turned view, in which legends stand upright. */
export interface LegendLine {
  readonly colour: Argb
  readonly letter: string
  readonly swatch: Rect
  /** Code, count and weight of the beads, each from its left end. */
  readonly words: readonly (TextLook & { readonly text: string; readonly left: number })[]
  readonly bounds: Rect
}

/** Grams a bead, with a tenth in reserve. */
const gramsPerBead = 0.005 * 1.1

/** A line for each colour, right of the grid and level with its middle. */
export function legendLines(config: GridPainterConfig): LegendLine[] {
  const { grid, colorOrder, quarterTurns, showsLegend, weaving } = config
  if (!showsLegend || weaving) return []
  const colours = legendColors(grid, colorOrder)
  const letters = letterTable(grid, colorOrder)
  const counts = colorCounts(grid)
  const places = patternPlaces(config)
  const { size } = new QuarterTurns(quarterTurns, places.size)
  const { cellWidth, cellHeight, rowPitch } = places.geometry
  const longerSide = Math.max(cellWidth, cellHeight)
  const pitch = 1.4 * rowPitch
  const left = size.width + 3 * longerSide
  const firstTop = size.height / 2 - (colours.length * pitch) / 2

  return colours.map((colour, place) => {
    const count = counts.get(colour) ?? 0
    const swatch = { left, top: firstTop + place * pitch, width: cellWidth, height: cellHeight }
    let end = left + cellWidth + 0.5 * longerSide
    const word = (text: string, look: TextLook) => {
      const start = end
      end += textWidth(text, look)
      return { ...look, text, left: start }
    }
    const words = [
      word(`${closestBeadColor(colour).code} `, { size: 1.28 }),
      word(`× ${count} `, { size: 1.28, weight: 700 }),
      word(`≈ ${(count * gramsPerBead).toFixed(2)}g`, { size: 1.04 }),
    ]
    const bounds = { left, top: swatch.top - pitch / 2, width: end - left, height: 2 * pitch }
    return { colour, letter: letters.get(colour) ?? '', swatch, words, bounds }
  })
}

/** The colour whose swatch lies under a point of the turned view. */
export function legendColorAt(config: GridPainterConfig, { x, y }: Point): Argb | null {
  const isOn = ({ left, top, width, height }: Rect) =>
    x >= left && x < left + width && y >= top && y < top + height
  return legendLines(config).find(({ swatch }) => isOn(swatch))?.colour ?? null
}

export function paintLegendLine(canvas: Canvas2d, line: LegendLine, shape: BeadShape): void {
  const { colour, letter, swatch, words } = line
  canvas.save()
  traceBead(canvas, beadShapeRect(shape, swatch))
  canvas.fillStyle = cssColour(colour)
  canvas.fill()
  canvas.strokeStyle = 'black'
  canvas.lineWidth = clamp(0.02 * swatch.width, 0.1, 0.5)
  canvas.stroke()
  canvas.restore()

  const middle = swatch.top + swatch.height / 2
  paintText(canvas, letter, swatch.left + swatch.width / 2, middle, {
    size: 0.7 * Math.min(swatch.width, swatch.height),
    colour: contrastColour(colour, 0.4),
  })
  for (const { text, left, ...look } of words) paintText(canvas, text, left, middle, look, 'left')
}
