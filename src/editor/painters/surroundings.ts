import { type Argb, cssColour } from '../../basics/argb'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { OffsetAxis } from '../../stitch/stagger-layout'
import { scheme } from '../../ui/colour-scheme'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { paintText, textWidth } from './canvas-text'
import { type LegendEntry, type PieceOnScreen, paintLegendPlace, placeLegend } from './colour-legend'
import { dimensionTexts } from './dimension-label'
import type { CanvasView, GridPainterConfig } from './grid-painter-config'
import { type LineLabel, labelsWithRoom, lineRulers, type Rulers } from './line-labels'
import type { PatternPlaces } from './pattern-places'
import type { QuarterTurns } from './quarter-turns'

/** The texts around a piece. They keep their size when the user zooms. */
export interface Surroundings {
  readonly rulers: Rulers | null
  readonly size: readonly [beads: string, lengths: string] | null
  readonly legend: readonly LegendEntry[]
}

export function surroundingsOf(
  config: GridPainterConfig,
  places: PatternPlaces,
  legend: readonly LegendEntry[],
): Surroundings {
  return {
    rulers: places.star ? null : lineRulers(places.geometry, config.weaving),
    size: config.weaving ? null : dimensionTexts(config),
    legend,
  }
}

const argb = (css: string): Argb => 0xff000000 + Number.parseInt(css.slice(1), 16)
const page = argb(scheme.light.surface)
const soft = argb(scheme.light.onSurfaceVariant)
const dark = argb(scheme.light.onSurface)

const numberSize = 11
/** The size of the strips behind the numbers. They are painted when the edge of the piece is outside the view. */
const strip = { width: 26, height: 18 }
/** The distance from the piece to its numbers. */
const gap = 6
/** The distance from the piece to its dimensions above it, with and without numbers between them. */
const sizeAbove = { numbers: 30, piece: 14 }

interface PaintedPiece {
  readonly config: GridPainterConfig
  readonly turns: QuarterTurns
  /** The area that the beads cover. Shifted beads extend a little beyond the edge of the piece. */
  readonly bounds: Rect
}

/** Paints the texts around a piece. The canvas must have CSS pixels as its unit, starting at the corner of the view. */
export function paintSurroundings(
  canvas: Canvas2d,
  { rulers, size, legend }: Surroundings,
  { config, turns, bounds }: PaintedPiece,
  view: CanvasView,
): void {
  const piece: PieceOnScreen = {
    left: view.left,
    top: view.top,
    width: view.scale * turns.size.width,
    height: view.scale * turns.size.height,
    viewport: view,
  }
  if (rulers) paintRulers(canvas, rulers, turns, piece, view.scale, -view.scale * bounds.left)
  if (size) paintSize(canvas, size, piece, rulers ? sizeAbove.numbers : sizeAbove.piece)
  for (const place of placeLegend(legend, piece)) {
    const isSeen = place.top < view.height && place.top + place.height > 0 && place.left < view.width
    if (isSeen) paintLegendPlace(canvas, place, config.beadSize.shape)
  }
}

function paintSize(
  canvas: Canvas2d,
  [beads, lengths]: readonly [string, string],
  { left, top, width, viewport }: PieceOnScreen,
  above: number,
): void {
  if (top - above < 0) return
  const bold = { size: 13, weight: 700, colour: dark } as const
  const plain = { size: 12, colour: soft }
  const beadsWidth = textWidth(beads, bold) + gap
  const all = beadsWidth + textWidth(lengths, plain)
  const start = clamp(left + (width - all) / 2, 6, Math.max(6, viewport.width - all - 6))
  paintText(canvas, beads, start, top - above, bold, 'left')
  paintText(canvas, lengths, start + beadsWidth, top - above, plain, 'left')
}

/** Numbers are always to the left of the piece and above it, also when it is rotated. */
function paintRulers(
  canvas: Canvas2d,
  rulers: Rulers,
  turns: QuarterTurns,
  piece: PieceOnScreen,
  scale: number,
  overhang: number,
): void {
  const { left, top, width, height, viewport } = piece
  const [right, bottom] = [left + width, top + height]
  if (right < 0 || bottom < 0 || left > viewport.width || top > viewport.height) return
  const isSideways = turns.count % 2 === 1
  const across = isSideways ? 'rows' : 'columns'
  const down = isSideways ? 'columns' : 'rows'
  const isLeftHidden = left < strip.width + 2
  const isTopHidden = top < strip.height + 2

  canvas.fillStyle = cssColour(page)
  const start = Math.max(0, top - overhang)
  if (isLeftHidden)
    canvas.fillRect(0, start, strip.width, Math.min(bottom + overhang, viewport.height) - start)
  if (isTopHidden) canvas.fillRect(0, 0, Math.min(right + overhang, viewport.width), strip.height)

  const middleOf = (axis: OffsetAxis, { middle }: LineLabel) => {
    const at = turns.rotate(axis === 'rows' ? { x: 0, y: middle } : { x: middle, y: 0 })
    return axis === down ? top + scale * at.y : left + scale * at.x
  }
  const longest = String(rulers[across].labels.length).length
  for (const label of labelsWithRoom(rulers[across], scale, Math.max(17, 6.2 * longest + 5))) {
    const x = middleOf(across, label)
    if (x < (isLeftHidden ? strip.width + 4 : 0) || x > viewport.width) continue
    const isBelow = label.reads !== undefined && startsAtEnd(label, turns)
    const above = Math.max(top - gap - 5, strip.height / 2)
    const y = isBelow ? Math.min(bottom + gap + 5, viewport.height - 9) : above
    paintText(canvas, arrowOf(label, turns) ?? label.text, x, y, labelStyle(label))
  }
  for (const label of labelsWithRoom(rulers[down], scale, 14)) {
    const y = middleOf(down, label)
    if (y < (isTopHidden ? strip.height + 4 : 0) || y > viewport.height) continue
    const isRight = label.reads !== undefined && startsAtEnd(label, turns)
    if (isRight) {
      const x = Math.min(right + gap, viewport.width - 16)
      paintText(canvas, arrowOf(label, turns)!, x, y, labelStyle(label), 'left')
    } else {
      const x = Math.max(left - gap, strip.width - 4)
      paintText(canvas, arrowOf(label, turns) ?? label.text, x, y, labelStyle(label), 'right')
    }
  }
}

const labelStyle = ({ weight, colour, reads }: LineLabel) => ({
  size: reads ? 26 : numberSize,
  weight,
  colour: colour ?? soft,
})

/** Clockwise, starting with an arrow to the right: the reading directions of rows in the rotated view. */
const arrows = ['→', '↓', '←', '↑']

function arrowOf({ reads }: LineLabel, turns: QuarterTurns): string | undefined {
  return reads && arrows[(turns.count + (reads < 0 ? 2 : 0)) % 4]
}

/** The arrow is painted where the row begins, which may be on the right or below. */
function startsAtEnd({ reads = 1 }: LineLabel, turns: QuarterTurns): boolean {
  return turns.count < 2 === reads < 0
}
