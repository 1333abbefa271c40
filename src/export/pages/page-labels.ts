import { clamp } from '../../basics/rounding'
import {
  fringeStart,
  leastDistance,
  lineNumbers,
  middleLine,
  type NumberedLines,
  type ReadStep,
} from '../../instructions/word-chart/line-numbers'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import type { OffsetAxis } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import { appendUnitIfMissing, type WrittenMetadata } from '../settings/document-metadata'
import { type PageInk, type PageText, roughTextWidth } from './page-ink'
import type { Edges } from './page-layout'

/** The part of a grid that a page shows; the ends are not part of it. */
export interface GridRange {
  readonly rowStart: number
  readonly rowEnd: number
  readonly columnStart: number
  readonly columnEnd: number
}

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** A text that is turned about its middle. */
function centredText(text: Omit<PageText, 'anchor'> & { readonly turn: number }): PageText {
  const { x, y, size, turn } = text
  return {
    ...text,
    x: x - Math.sin(radians(turn)) * 0.35 * size,
    y: y + Math.cos(radians(turn)) * 0.35 * size,
    anchor: 'middle',
  }
}

/** The numbers of a whole grid, whatever part of it a page shows. */
type PageNumbers = Readonly<Record<OffsetAxis, readonly NumberedLines[]>>

/** Peyote counts two rows for each of its grid: odd ones at the left, even ones at the right. */
const isPeyote = ({ style }: StitchGeometry) => style === 'peyote'

export const pageNumbers = (geometry: StitchGeometry, steps: readonly ReadStep[]): PageNumbers => ({
  rows: lineNumbers(geometry, 'rows', { steps, hasPasses: isPeyote(geometry) }),
  columns: lineNumbers(geometry, 'columns', { steps }),
})

/** What a page shows of them. */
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
  readonly wordScale: number
}

/** Where there is no room for all numbers, every fifth or tenth stays. */
function numberStep(steps: readonly number[], pitch: number, room: number): number {
  return steps.find((step) => step * pitch >= room) ?? steps.at(-1)!
}

const widestNumber = (lines: readonly NumberedLines[]) =>
  roughTextWidth(String(Math.max(...lines.map(({ number }) => number))))

export function drawNumbers(ink: PageInk, grid: NumberedGrid): void {
  drawColumnNumbers(ink, grid)
  drawRowNumbers(ink, grid)
}

function drawColumnNumbers(ink: PageInk, grid: NumberedGrid) {
  const { geometry, numbers, range, box, quarterTurns, wordScale } = grid
  const { columnPitch, cellWidth, cellHeight } = geometry
  const columns = linesWithin(numbers.columns, range.columnStart, range.columnEnd)
  const size = 0.7 * cellWidth * wordScale
  const isAcross = quarterTurns % 2 === 0
  const step = numberStep(
    [1, 5, 10, 20, 50],
    leastDistance(columns) * columnPitch,
    isAcross ? size * widestNumber(columns) + 0.25 * size : 0.9 * size,
  )
  for (const lines of columns) {
    const { number } = lines
    if (number !== 1 && number % step !== 0) continue
    const text = String(number)
    const halfHeight = isAcross ? 0.35 * size : (size * roughTextWidth(text)) / 2
    ink.text(
      centredText({
        x: middleLine(lines) * columnPitch + cellWidth / 2,
        y: box.top - 0.4 * cellHeight * wordScale - halfHeight,
        size,
        parts: [{ text }],
        turn: -90 * quarterTurns,
      }),
    )
  }
}

function drawRowNumbers(ink: PageInk, grid: NumberedGrid) {
  const { geometry, numbers, range, box, quarterTurns, wordScale } = grid
  const { rowPitch, cellWidth, cellHeight } = geometry
  const rows = linesWithin(numbers.rows, range.rowStart, range.rowEnd)
  const size = 0.7 * cellHeight * wordScale
  const hasTwo = isPeyote(geometry)
  const step = numberStep(
    hasTwo ? [2, 10, 20, 50] : [1, 5, 10, 20, 50],
    leastDistance(rows) * rowPitch,
    quarterTurns % 2 ? size * widestNumber(rows) + 0.25 * size : 0.9 * size,
  )
  const aside = 0.6 * cellWidth * wordScale
  const write = (number: number, side: 'left' | 'right', row: number) => {
    if (number !== 1 && number % step !== 0 && !(hasTwo && number % step === 1)) return
    const text = String(number)
    const outwards = side === 'left' ? -1 : 1
    const edge = side === 'left' ? box.left : box.right
    const y = row * rowPitch + cellHeight / 2
    if (quarterTurns === 0) {
      const anchor = side === 'left' ? 'end' : 'start'
      ink.text({ x: edge + outwards * aside, y: y + 0.35 * size, size, parts: [{ text }], anchor })
      return
    }
    const halfWidth = quarterTurns === 2 ? (size * roughTextWidth(text)) / 2 : 0.35 * size
    const x = edge + outwards * (aside + halfWidth)
    ink.text(centredText({ x, y, size, parts: [{ text }], turn: -90 * quarterTurns }))
  }
  for (const lines of rows) {
    if (hasTwo) {
      // A pass over two rows is named at both.
      for (const row of new Set([lines.first, lines.last])) {
        write(lines.number, Number.isInteger(row) ? 'left' : 'right', row)
      }
    } else {
      write(lines.number, 'left', middleLine(lines))
    }
  }
}

/** Where the fringe of an earring begins. */
export function drawFringeDivider(ink: PageInk, geometry: StitchGeometry, range: GridRange): void {
  const start = fringeStart(geometry)
  if (start === null || start <= range.rowStart || start >= range.rowEnd) return
  const { columns, columnPitch, rowPitch, cellWidth, cellHeight } = geometry
  ink.line({
    left: -0.5 * cellWidth,
    right: columns * columnPitch + cellWidth / 2,
    y: start * rowPitch - (rowPitch - cellHeight) / 2,
    colour: '#2196F3',
    opacity: 0.235,
    width: clamp(0.18 * cellWidth, 1.5, 4),
  })
}

/** A frame and a "1" in the corner of the bead that is woven first. */
export function drawStartBead(
  ink: PageInk,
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
  if (beadTurn !== 0) ink.open({ turn: beadTurn, about: [x, y] })
  ink.bead(frame, shape, { fill: null, stroke: '#ffffff', strokeWidth: 2.4 * stroke })
  ink.bead(frame, shape, { fill: null, stroke: '#000000', strokeWidth: stroke })
  const size = 0.34 * side
  const label = centredText({
    x: frame.left + 0.48 * size,
    y: frame.top + 0.48 * size,
    size,
    parts: [{ text: '1', isBold: true }],
    turn: -90 * quarterTurns - beadTurn,
  })
  ink.text({ ...label, colour: '#ffffff', rim: 0.22 * size })
  ink.text(label)
  if (beadTurn !== 0) ink.close()
}

/** Which of several pages this is. */
export interface PagePlace {
  readonly index: number
  readonly count: number
}

/** " -  Page 2 of 3 / rows 4-7" */
export function pageInformation(
  { rowStart, rowEnd, columnStart, columnEnd }: GridRange,
  geometry: StitchGeometry,
  numbers: PageNumbers,
  { index, count }: PagePlace,
): string {
  const { rows, columns } = geometry
  const parts = [`Page ${index + 1} of ${count}`]
  if (rowStart > 0 || rowEnd < rows) {
    // The beads of a fringe are counted anew.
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

/** "4-7", or "1, 12-21" where the reading begins in the middle. */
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
  /** Of its first line. */
  readonly size: number
}

/** The size of the piece, above it. A line that is wider than the page becomes smaller. */
export function writePageHeader(
  ink: PageInk,
  { dimensions, sizeCm, sizeIn }: WrittenMetadata,
  information: string,
  { x, pageWidth, size }: HeaderPlace,
): void {
  const room = 2 * Math.min(x, pageWidth - x)
  const write = (text: string, wanted: number, y: number, isBold = false) => {
    const fitted = Math.min(wanted, room / roughTextWidth(text))
    ink.text({ x, y, size: fitted, parts: [{ text, isBold }], anchor: 'middle' })
  }
  write(`${dimensions}${information}`, size, 0.9 * size, true)
  write(appendUnitIfMissing(sizeCm, 'cm'), 0.7 * size, 1.75 * size)
  write(appendUnitIfMissing(sizeIn, 'in'), 0.7 * size, 2.6 * size)
}
