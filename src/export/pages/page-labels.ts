import { clamp } from '../../basics/rounding'
import {
  fringeStart,
  lineNumbers,
  middleLine,
  type NumberedLines,
  type ReadStep,
  smallestDistance,
} from '../../instructions/word-chart/line-numbers'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import type { OffsetAxis } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import { appendUnitIfMissing, type WrittenMetadata } from '../settings/document-metadata'
import { type PageCanvas, type PageText, roughTextWidth } from './page-canvas'
import type { Edges } from './page-layout'

/** The part of a grid that a page shows. The ends are exclusive. */
export interface GridRange {
  readonly rowStart: number
  readonly rowEnd: number
  readonly columnStart: number
  readonly columnEnd: number
}

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** A text that is centred at (x, y) and rotated around it. */
function centredText(text: Omit<PageText, 'anchor'> & { readonly turn: number }): PageText {
  const { x, y, size, turn } = text
  return {
    ...text,
    x: x - Math.sin(radians(turn)) * 0.35 * size,
    y: y + Math.cos(radians(turn)) * 0.35 * size,
    anchor: 'middle',
  }
}

/** The row and column numbers of the whole grid, even if a page only shows a part of it. */
type PageNumbers = Readonly<Record<OffsetAxis, readonly NumberedLines[]>>

/** In peyote, each row of the grid has two row numbers: the odd one is at the left, the even one at the right. */
const isPeyote = ({ style }: StitchGeometry) => style === 'peyote'

export const pageNumbers = (geometry: StitchGeometry, steps: readonly ReadStep[]): PageNumbers => ({
  rows: lineNumbers(geometry, 'rows', { steps, hasPasses: isPeyote(geometry) }),
  columns: lineNumbers(geometry, 'columns', { steps }),
})

/** The numbers of the lines in a part of the grid. */
function linesWithin(lines: readonly NumberedLines[], start: number, end: number): readonly NumberedLines[] {
  return lines
    .filter(({ first, last }) => first < end && last >= start)
    .map(({ number, first, last }) => {
      const from = Math.max(first, start)
      return { number, first: from, last: last < end ? last : Math.max(from, end - 1) }
    })
}

interface NumberedGrid {
  readonly geometry: StitchGeometry
  readonly numbers: PageNumbers
  readonly range: GridRange
  readonly box: Edges
  readonly quarterTurns: number
  readonly textScale: number
}

/** The step between the numbers that are shown, such as every fifth or tenth, when there is no space for all. */
function numberStep(steps: readonly number[], pitch: number, room: number): number {
  return steps.find((step) => step * pitch >= room) ?? steps.at(-1)!
}

const widestNumber = (lines: readonly NumberedLines[]) =>
  roughTextWidth(String(Math.max(...lines.map(({ number }) => number))))

export function drawNumbers(canvas: PageCanvas, grid: NumberedGrid): void {
  drawColumnNumbers(canvas, grid)
  drawRowNumbers(canvas, grid)
}

function drawColumnNumbers(canvas: PageCanvas, grid: NumberedGrid) {
  const { geometry, numbers, range, box, quarterTurns, textScale } = grid
  const { columnPitch, cellWidth, cellHeight } = geometry
  const columns = linesWithin(numbers.columns, range.columnStart, range.columnEnd)
  const size = 0.7 * cellWidth * textScale
  const isAcross = quarterTurns % 2 === 0
  const step = numberStep(
    [1, 5, 10, 20, 50],
    smallestDistance(columns) * columnPitch,
    isAcross ? size * widestNumber(columns) + 0.25 * size : 0.9 * size,
  )
  for (const lines of columns) {
    const { number } = lines
    if (number !== 1 && number % step !== 0) continue
    const text = String(number)
    const halfHeight = isAcross ? 0.35 * size : (size * roughTextWidth(text)) / 2
    canvas.text(
      centredText({
        x: middleLine(lines) * columnPitch + cellWidth / 2,
        y: box.top - 0.4 * cellHeight * textScale - halfHeight,
        size,
        parts: [{ text }],
        turn: -90 * quarterTurns,
      }),
    )
  }
}

function drawRowNumbers(canvas: PageCanvas, grid: NumberedGrid) {
  const { geometry, numbers, range, box, quarterTurns, textScale } = grid
  const { rowPitch, cellWidth, cellHeight } = geometry
  const rows = linesWithin(numbers.rows, range.rowStart, range.rowEnd)
  const size = 0.7 * cellHeight * textScale
  const hasTwoNumbers = isPeyote(geometry)
  const step = numberStep(
    hasTwoNumbers ? [2, 10, 20, 50] : [1, 5, 10, 20, 50],
    smallestDistance(rows) * rowPitch,
    quarterTurns % 2 ? size * widestNumber(rows) + 0.25 * size : 0.9 * size,
  )
  const gap = 0.6 * cellWidth * textScale
  const write = (number: number, side: 'left' | 'right', row: number) => {
    if (number !== 1 && number % step !== 0 && !(hasTwoNumbers && number % step === 1)) return
    const text = String(number)
    const outwards = side === 'left' ? -1 : 1
    const edge = side === 'left' ? box.left : box.right
    const y = row * rowPitch + cellHeight / 2
    if (quarterTurns === 0) {
      const anchor = side === 'left' ? 'end' : 'start'
      canvas.text({ x: edge + outwards * gap, y: y + 0.35 * size, size, parts: [{ text }], anchor })
      return
    }
    const halfWidth = quarterTurns === 2 ? (size * roughTextWidth(text)) / 2 : 0.35 * size
    const x = edge + outwards * (gap + halfWidth)
    canvas.text(centredText({ x, y, size, parts: [{ text }], turn: -90 * quarterTurns }))
  }
  for (const lines of rows) {
    if (hasTwoNumbers) {
      // A number that covers two rows is written at both.
      for (const row of new Set([lines.first, lines.last])) {
        write(lines.number, Number.isInteger(row) ? 'left' : 'right', row)
      }
    } else {
      write(lines.number, 'left', middleLine(lines))
    }
  }
}

/** Draws a line where the fringe of an earring begins. */
export function drawFringeDivider(canvas: PageCanvas, geometry: StitchGeometry, range: GridRange): void {
  const start = fringeStart(geometry)
  if (start === null || start <= range.rowStart || start >= range.rowEnd) return
  const { columns, columnPitch, rowPitch, cellWidth, cellHeight } = geometry
  canvas.line({
    left: -0.5 * cellWidth,
    right: columns * columnPitch + cellWidth / 2,
    y: start * rowPitch - (rowPitch - cellHeight) / 2,
    colour: '#2196F3',
    opacity: 0.235,
    width: clamp(0.18 * cellWidth, 1.5, 4),
  })
}

/** Marks the first bead to be woven with a frame and a "1" in its corner. */
export function drawStartBead(
  canvas: PageCanvas,
  box: { readonly x: number; readonly y: number; readonly width: number; readonly height: number },
  beadTurn: number,
  shape: BeadShape,
  quarterTurns: number,
): void {
  const { x, y, width, height } = box
  const side = Math.min(width, height)
  const stroke = clamp(0.11 * side, 1, 2.2)
  const growth = Math.min(0.1 * side, 1.6 * stroke)
  const frame = {
    left: x - width / 2 - growth,
    top: y - height / 2 - growth,
    width: width + 2 * growth,
    height: height + 2 * growth,
  }
  if (beadTurn !== 0) canvas.beginGroup({ turn: beadTurn, about: [x, y] })
  canvas.bead(frame, shape, { fill: null, stroke: '#ffffff', strokeWidth: 2.4 * stroke })
  canvas.bead(frame, shape, { fill: null, stroke: '#000000', strokeWidth: stroke })
  const size = 0.34 * side
  const label = centredText({
    x: frame.left + 0.48 * size,
    y: frame.top + 0.48 * size,
    size,
    parts: [{ text: '1', isBold: true }],
    turn: -90 * quarterTurns - beadTurn,
  })
  canvas.text({ ...label, colour: '#ffffff', outlineWidth: 0.22 * size })
  canvas.text(label)
  if (beadTurn !== 0) canvas.endGroup()
}

/** The position of a page among the pages of the grid. */
export interface PagePlace {
  readonly index: number
  readonly count: number
}

/** For example " -  Page 2 of 3 / rows 4-7". */
export function pageInformation(
  { rowStart, rowEnd, columnStart, columnEnd }: GridRange,
  geometry: StitchGeometry,
  numbers: PageNumbers,
  { index, count }: PagePlace,
): string {
  const { rows, columns } = geometry
  const parts = [`Page ${index + 1} of ${count}`]
  if (rowStart > 0 || rowEnd < rows) {
    // The beads of a fringe have their own numbers, which start at 1.
    const fringe = fringeStart(geometry) ?? rows
    const body = linesWithin(numbers.rows, rowStart, Math.min(rowEnd, fringe))
    const strands = linesWithin(numbers.rows, Math.max(rowStart, fringe), rowEnd)
    if (body.length > 0) parts.push(`rows ${numberRanges(body)}`)
    if (strands.length > 0) parts.push(`fringe beads ${numberRanges(strands)}`)
  }
  if (columnStart > 0 || columnEnd < columns) {
    parts.push(`cols ${numberRanges(linesWithin(numbers.columns, columnStart, columnEnd))}`)
  }
  return `  -  ${parts.join(' / ')}`
}

/** For example "4-7", or "1, 12-21" when the reading starts in the middle. */
function numberRanges(lines: readonly NumberedLines[]): string {
  const numbers = new Set(lines.map(({ number }) => number))
  const ends = (beyond: number) =>
    [...numbers].filter((number) => !numbers.has(number + beyond)).sort((a, b) => a - b)
  const lasts = ends(1)
  return ends(-1)
    .map((first, index) => (first === lasts[index] ? `${first}` : `${first}-${lasts[index]}`))
    .join(', ')
}

interface HeaderPlace {
  readonly x: number
  readonly pageWidth: number
  /** The font size of the first line. */
  readonly size: number
}

/** Writes the size of the piece above it. A line that is wider than the page is shrunk. */
export function writePageHeader(
  canvas: PageCanvas,
  { dimensions, sizeCm, sizeIn }: WrittenMetadata,
  information: string,
  { x, pageWidth, size }: HeaderPlace,
): void {
  const room = 2 * Math.min(x, pageWidth - x)
  const write = (text: string, wanted: number, y: number, isBold = false) => {
    const fitted = Math.min(wanted, room / roughTextWidth(text))
    canvas.text({ x, y, size: fitted, parts: [{ text, isBold }], anchor: 'middle' })
  }
  write(`${dimensions}${information}`, size, 0.9 * size, true)
  write(appendUnitIfMissing(sizeCm, 'cm'), 0.7 * size, 1.75 * size)
  write(appendUnitIfMissing(sizeIn, 'in'), 0.7 * size, 2.6 * size)
}
