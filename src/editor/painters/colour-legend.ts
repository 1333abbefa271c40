import { type Argb, contrastColour, cssColour } from '../../basics/argb'
import type { Point, Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { letterTable } from '../../colour/bead-letters'
import { legendColors } from '../../colour/colour-order'
import { closestBeadColor } from '../../colour/nearest-bead'
import { colorCounts } from '../../colour/used-colours'
import type { BeadShape } from '../../stitch/bead_size/bead-sizes'
import { beadShapeRect, traceBead } from '../../stitch/previews/bead-shape'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { fittingSize, paintText, type TextLook, textWidth } from './canvas-text'
import type { GridPainterConfig } from './grid-painter-config'
import { patternPlaces } from './pattern-places'
import { QuarterTurns } from './quarter-turns'

/** A colour beside the grid. Places are those of the turned view, in which legends stand upright. */
export interface LegendLine {
  readonly colour: Argb
  readonly letter: string
  readonly count: number
  readonly swatch: Rect
  readonly bounds: Rect
}

/** What the words beside a swatch take at most, in drawing units. */
const roomForWords = 20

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

  return colours.map((colour, index) => {
    const swatch = { left, top: firstTop + index * pitch, width: cellWidth, height: cellHeight }
    const width = cellWidth + 0.5 * longerSide + roomForWords
    const bounds = { left, top: swatch.top - pitch / 2, width, height: 2 * pitch }
    const count = counts.get(colour) ?? 0
    return { colour, letter: letters.get(colour) ?? '', count, swatch, bounds }
  })
}

/** Code, count and weight of the beads. Only lines that are seen ask for the code: mixed colours must look for it. */
export function legendWords({
  colour,
  count,
}: LegendLine): readonly (TextLook & { readonly text: string })[] {
  return [
    { text: `${closestBeadColor(colour).code} `, size: 1.28 },
    { text: `× ${count} `, size: 1.28, weight: 700 },
    { text: `≈ ${(count * gramsPerBead).toFixed(2)}g`, size: 1.04 },
  ]
}

/** The colour whose swatch lies under a point of the turned view. */
export function legendColorAt(config: GridPainterConfig, { x, y }: Point): Argb | null {
  const isOn = ({ left, top, width, height }: Rect) =>
    x >= left && x < left + width && y >= top && y < top + height
  return legendLines(config).find(({ swatch }) => isOn(swatch))?.colour ?? null
}

export function paintLegendLine(canvas: Canvas2d, line: LegendLine, shape: BeadShape): void {
  const { colour, letter, swatch } = line
  canvas.save()
  traceBead(canvas, beadShapeRect(shape, swatch))
  canvas.fillStyle = cssColour(colour)
  canvas.fill()
  canvas.strokeStyle = 'black'
  canvas.lineWidth = clamp(0.02 * swatch.width, 0.1, 0.5)
  canvas.stroke()
  canvas.restore()

  const middle = swatch.top + swatch.height / 2
  const shorterSide = Math.min(swatch.width, swatch.height)
  paintText(canvas, letter, swatch.left + swatch.width / 2, middle, {
    size: fittingSize(letter, 0.7 * shorterSide, 0.8 * shorterSide),
    colour: contrastColour(colour, 0.4),
  })
  let left = swatch.left + swatch.width + 0.5 * Math.max(swatch.width, swatch.height)
  for (const { text, ...look } of legendWords(line)) {
    paintText(canvas, text, left, middle, look, 'left')
    left += textWidth(text, look)
  }
}
