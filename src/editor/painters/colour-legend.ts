import { type Argb, contrastColour, cssColour } from '../../basics/argb'
import type { Point, Rect, Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { shortBeadName } from '../../colour/bead-colour'
import { letterTable } from '../../colour/bead-letters'
import { gramsToBuy } from '../../colour/beads-per-gram'
import { legendColors } from '../../colour/colour-order'
import { closestBeadColor } from '../../colour/nearest-bead'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import { pieceBeadCounts } from '../../stitch/piece-bead-counts'
import { beadShapeRect, traceBead } from '../../stitch/previews/bead-shape'
import { scheme } from '../../ui/colour-scheme'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { fittingSize, paintText, textWidth } from './canvas-text'
import type { GridPainterConfig } from './grid-painter-config'

/** A colour of the piece and its number of beads. */
export interface LegendEntry {
  readonly colour: Argb
  readonly letter: string
  readonly count: number
  readonly grams: number
}

/** The place of the rotated piece on the screen, in pixels. */
export interface PieceOnScreen extends Rect {
  readonly viewport: Size
}

/** An entry on the screen. All of its area can be tapped. */
export interface LegendPlace extends Rect {
  readonly entry: LegendEntry
}

/** Empty when the legend is hidden. */
export function legendEntries(config: GridPainterConfig): readonly LegendEntry[] {
  const { grid, beadSize, colorOrder, showsLegend, weaving } = config
  if (!showsLegend || weaving) return []
  const letters = letterTable(grid, colorOrder)
  const counts = pieceBeadCounts(config)
  return legendColors(grid, colorOrder).map((colour) => {
    const count = counts.get(colour) ?? 0
    return { colour, letter: letters.get(colour) ?? '', count, grams: gramsToBuy(count, beadSize.label) }
  })
}

/**
 * The position of the legend: beside the piece with one line per colour on wide screens, in a narrow column beside a
 * long piece, otherwise below it.
 */
type LegendForm = 'beside' | 'column' | 'below'

export function legendForm(piece: Size, viewport: Size): LegendForm {
  if (viewport.width >= 600 || viewport.width > viewport.height) return 'beside'
  return piece.height > 2 * piece.width ? 'column' : 'below'
}

const gap = 10
const edge = 6
/** The width of an entry in pixels. Below the piece, entries can be in two columns. */
const entryWidths = { beside: 165, column: 66, below: 160 } as const
/** The space that the legend takes in pixels: its width beside a piece, and the height of each line below it. */
export const legendRoom = {
  beside: gap + entryWidths.beside,
  column: gap + entryWidths.column,
  linesBelow: 22,
} as const
const swatch: Size = { width: 15, height: 19 }
/** With more colours, the legend below a piece has two columns. */
const maxInOneColumn = 8

export function placeLegend(entries: readonly LegendEntry[], piece: PieceOnScreen): readonly LegendPlace[] {
  const { viewport, left, top, width } = piece
  const [right, bottom] = [left + width, top + piece.height]
  const visible = { top: clamp(top, 0, viewport.height), bottom: clamp(bottom, 0, viewport.height) }
  const column = (x: number, entrySize: Size, place: (height: number) => number) => {
    const height = entries.length * entrySize.height
    // A legend higher than the screen moves with the piece, so that all of it can be read.
    const first = height > viewport.height ? top : place(height)
    return entries.map((entry, index) => ({
      entry,
      left: x,
      top: first + index * entrySize.height,
      ...entrySize,
    }))
  }
  switch (legendForm(piece, viewport)) {
    case 'beside': {
      const size = { width: entryWidths.beside, height: 22 }
      return column(right + gap, size, (height) => (visible.top + visible.bottom - height) / 2)
    }
    case 'column': {
      const height = 45 * entries.length <= viewport.height ? 45 : 31
      const size = { width: entryWidths.column, height }
      return column(right + gap, size, (all) => Math.max(top, Math.min(Math.max(top, 24), bottom - all)))
    }
    case 'below': {
      const columns = entries.length > maxInOneColumn ? 2 : 1
      const width = Math.min(entryWidths.below, (viewport.width - 2 * edge) / columns)
      const first = clamp(left, edge, Math.max(edge, viewport.width - columns * width))
      return entries.map((entry, index) => ({
        entry,
        left: first + (index % columns) * width,
        top: bottom + gap + Math.floor(index / columns) * legendRoom.linesBelow,
        width,
        height: legendRoom.linesBelow,
      }))
    }
  }
}

/** The height in pixels of a legend with this number of colours below a piece. */
export function legendHeightBelow(colours: number): number {
  return gap + legendRoom.linesBelow * Math.ceil(colours / (colours > maxInOneColumn ? 2 : 1))
}

/** The entry at a point of the screen. */
export function legendPlaceAt(places: readonly LegendPlace[], { x, y }: Point): LegendPlace | undefined {
  return places.find(
    ({ left, top, width, height }) => x >= left && x < left + width && y >= top && y < top + height,
  )
}

export const swatchMiddle = ({ left, top, height }: LegendPlace): Point => ({
  x: left + swatch.width / 2,
  y: top + Math.min(height, 22) / 2,
})

const dark = 0xff000000 + Number.parseInt(scheme.light.onSurface.slice(1), 16)

/** Paints the swatch with the bead's code or name, count and weight beside it. */
export function paintLegendPlace(canvas: Canvas2d, place: LegendPlace, shape: BeadShape): void {
  const { entry, left, height, width } = place
  const middle = swatchMiddle(place)
  traceBead(
    canvas,
    beadShapeRect(shape, {
      left,
      top: middle.y - swatch.height / 2,
      width: swatch.width,
      height: swatch.height,
    }),
  )
  canvas.fillStyle = cssColour(entry.colour)
  canvas.fill()
  canvas.strokeStyle = cssColour(dark)
  canvas.lineWidth = 0.75
  canvas.stroke()
  paintText(canvas, entry.letter, middle.x, middle.y, {
    size: fittingSize(entry.letter, 10, swatch.width - 3),
    colour: contrastColour(entry.colour, 0.4),
  })

  const bead = closestBeadColor(entry.colour)
  const isStacked = height > legendRoom.linesBelow
  const codeSize = width === entryWidths.beside ? 13 : 11
  const texts = [
    { text: shortBeadName(bead), size: codeSize, weight: 400 },
    { text: `× ${entry.count}`, size: 13, weight: 700 },
    { text: `≈ ${entry.grams.toFixed(2)}g`, size: 11, weight: 400 },
  ] as const
  const start = left + swatch.width + 4
  const maxWidth = left + width - start
  const gaps = 5 * texts.length
  const needed = texts.reduce((sum, { text, ...style }) => sum + textWidth(text, style), 0)
  // Long numbers get a smaller font, so that they do not run into the next colour.
  const fit = isStacked ? 1 : Math.min(1, (maxWidth - gaps) / needed)
  let x = start
  texts.slice(0, isStacked && height < 45 ? 2 : 3).forEach(({ text, ...style }, line) => {
    const size = isStacked ? fittingSize(text, style.size, maxWidth) : fit * style.size
    paintText(
      canvas,
      text,
      x,
      middle.y + (isStacked ? 13 * line : 0),
      { ...style, size, colour: dark },
      'left',
    )
    if (!isStacked) x += fit * textWidth(text, style) + 5
  })
}
