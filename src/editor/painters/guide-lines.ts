import { cssColour } from '../../colour/argb'
import { clamp } from '../../model/rounding'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { Rect } from '../../ui/pictures/rect'
import { fringeStart } from './line-labels'

const linesBetween = 5

/** The rows that a line between columns passes, or the columns that one between rows passes. */
interface Passage {
  readonly count: number
  readonly pitch: number
  /** How far the line reaches out of the pattern. */
  readonly before: number
  readonly after: number
  readonly from: number
  readonly to: number
}

/** A line after every fifth row and column, where they cross the area. Beads that lie aside are passed in steps. */
export function paintGuideLines(canvas: Canvas2d, geometry: StitchGeometry, area: Rect): void {
  const { rows, columns, cellWidth, cellHeight, columnPitch, rowPitch } = geometry
  // The rows of a triangle or warped square are its sides.
  if (geometry.placedBounds) return

  const down = { count: rows, pitch: rowPitch, before: cellHeight, after: cellHeight / 2 }
  const across = { count: columns, pitch: columnPitch, before: cellWidth / 2, after: cellWidth / 2 }
  const downArea = { from: area.top, to: area.top + area.height }
  const acrossArea = { from: area.left, to: area.left + area.width }
  canvas.beginPath()
  for (let column = linesBetween; column < columns; column += linesBetween) {
    const edge = column * columnPitch - (columnPitch - cellWidth) / 2
    if (edge < acrossArea.from - cellWidth || edge > acrossArea.to + cellWidth) continue
    const passed = { ...down, ...downArea }
    trace(
      passed,
      (row) => edge + geometry.cellOffset(row, column).x,
      (y, x, isFirst) => (isFirst ? canvas.moveTo(x, y) : canvas.lineTo(x, y)),
    )
  }
  for (let row = linesBetween; row < rows; row += linesBetween) {
    const edge = row * rowPitch - (rowPitch - cellHeight) / 2
    const passed = { ...across, ...acrossArea }
    trace(
      passed,
      (column) => edge + geometry.cellOffset(row, column).y,
      (x, y, isFirst) => (isFirst ? canvas.moveTo(x, y) : canvas.lineTo(x, y)),
    )
  }
  canvas.strokeStyle = 'black'
  canvas.lineWidth = clamp(0.04 * cellWidth, 0.2, 0.5)
  canvas.stroke()
}

function trace(
  { count, pitch, before, after, from, to }: Passage,
  edgeAt: (line: number) => number,
  go: (along: number, edge: number, isFirst: boolean) => void,
): void {
  const first = clamp(Math.floor(from / pitch), 0, count - 1)
  const last = clamp(Math.ceil(to / pitch), 0, count - 1)
  for (let line = first; line <= last; line++) {
    const edge = edgeAt(line)
    go(line === 0 ? -before : line * pitch, edge, line === first)
    go((line + 1) * pitch + (line === count - 1 ? after : 0), edge, false)
  }
}

/** Parts the body of an earring from its fringe. */
export function paintFringeLine(canvas: Canvas2d, geometry: StitchGeometry): void {
  const start = fringeStart(geometry)
  if (start === null) return
  const { cellWidth, cellHeight, rowPitch, patternSize } = geometry
  const y = start * rowPitch - (rowPitch - cellHeight) / 2
  canvas.beginPath()
  canvas.moveTo(-cellWidth / 2, y)
  canvas.lineTo(patternSize.width + cellWidth / 2, y)
  canvas.strokeStyle = cssColour(0x3c2196f3)
  canvas.lineWidth = clamp(0.04 * cellWidth, 0.3, 1)
  canvas.stroke()
}
