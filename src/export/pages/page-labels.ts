import { clamp } from '../../basics/rounding'
import { fringeStart, linesPerNumber } from '../../editor/painters/line-labels'
import type { BeadShape } from '../../stitch/bead_size/bead-sizes'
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

interface NumberedGrid {
  readonly geometry: StitchGeometry
  readonly range: GridRange
  readonly box: Edges
  readonly quarterTurns: number
  readonly wordScale: number
  readonly countsFromBottom: boolean
}

/** Peyote counts two rows for each of its grid: odd ones at the left, even ones at the right. */
const isPeyote = ({ style }: StitchGeometry) => style === 'peyote'

/** Where there is no room for all numbers, every fifth or tenth stays. */
function numberStep(steps: readonly number[], pitch: number, room: number): number {
  return steps.find((step) => step * pitch >= room) ?? steps.at(-1)!
}

export function drawNumbers(ink: PageInk, grid: NumberedGrid): void {
  drawColumnNumbers(ink, grid)
  drawRowNumbers(ink, grid)
}

function drawColumnNumbers(ink: PageInk, { geometry, range, box, quarterTurns, wordScale }: NumberedGrid) {
  const { columnPitch, cellWidth, cellHeight } = geometry
  const group = linesPerNumber(geometry, 'columns')
  const size = 0.7 * cellWidth * wordScale
  const widest = size * roughTextWidth(String(Math.ceil(range.columnEnd / group)))
  const isAcross = quarterTurns % 2 === 0
  const step = numberStep(
    [1, 5, 10, 20, 50],
    group * columnPitch,
    isAcross ? widest + 0.25 * size : 0.9 * size,
  )
  for (let column = range.columnStart; column < range.columnEnd; column += group) {
    const number = Math.floor(column / group) + 1
    if (number !== 1 && number % step !== 0) continue
    const text = String(number)
    const halfHeight = isAcross ? 0.35 * size : (size * roughTextWidth(text)) / 2
    ink.text(
      centredText({
        x: (column + (group - 1) / 2) * columnPitch + cellWidth / 2,
        y: box.top - 0.4 * cellHeight * wordScale - halfHeight,
        size,
        parts: [{ text }],
        turn: -90 * quarterTurns,
      }),
    )
  }
}

function drawRowNumbers(ink: PageInk, grid: NumberedGrid) {
  const { geometry, range, box, quarterTurns, wordScale, countsFromBottom } = grid
  const { rows, rowPitch, cellWidth, cellHeight } = geometry
  const group = linesPerNumber(geometry, 'rows')
  const fringe = fringeStart(geometry) ?? rows
  const size = 0.7 * cellHeight * wordScale
  const hasTwo = isPeyote(geometry)
  const widest = size * roughTextWidth(String(hasTwo ? 2 * range.rowEnd : range.rowEnd))
  const step = numberStep(
    hasTwo ? [2, 10, 20, 50] : [1, 5, 10, 20, 50],
    (group * rowPitch) / (hasTwo ? 2 : 1),
    quarterTurns % 2 ? widest + 0.25 * size : 0.9 * size,
  )
  const aside = 0.6 * cellWidth * wordScale
  const write = (number: number, side: 'left' | 'right', y: number) => {
    if (number !== 1 && number % step !== 0 && !(hasTwo && number % step === 1)) return
    const text = String(number)
    const outwards = side === 'left' ? -1 : 1
    const edge = side === 'left' ? box.left : box.right
    if (quarterTurns === 0) {
      const anchor = side === 'left' ? 'end' : 'start'
      ink.text({ x: edge + outwards * aside, y: y + 0.35 * size, size, parts: [{ text }], anchor })
      return
    }
    const halfWidth = quarterTurns === 2 ? (size * roughTextWidth(text)) / 2 : 0.35 * size
    const x = edge + outwards * (aside + halfWidth)
    ink.text(centredText({ x, y, size, parts: [{ text }], turn: -90 * quarterTurns }))
  }
  for (let row = range.rowStart; row < range.rowEnd; ) {
    const isFringe = row >= fringe
    const lines = isFringe ? 1 : group
    const counted = row - (isFringe ? fringe : 0)
    if (counted % lines !== 0) {
      row++
      continue
    }
    const middle = (row + (lines - 1) / 2) * rowPitch + cellHeight / 2
    if (hasTwo) {
      write((2 * counted) / lines + 1, 'left', middle)
      write((2 * counted) / lines + 2, 'right', middle + cellHeight / 2)
    } else {
      const fromStart = countsFromBottom && !isFringe ? rows - row - 1 : counted
      write(Math.floor(fromStart / lines) + 1, 'left', middle)
    }
    row += lines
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
  { rows, columns, style }: StitchGeometry,
  { index, count }: PagePlace,
): string {
  const rowsAreDoubled = style === 'peyote'
  const parts = [`Page ${index + 1} of ${count}`]
  if (rowStart > 0 || rowEnd < rows) {
    const [first, last] = rowsAreDoubled ? [2 * rowStart + 1, 2 * rowEnd] : [rowStart + 1, rowEnd]
    parts.push(`rows ${first}-${last}`)
  }
  if (columnStart > 0 || columnEnd < columns) parts.push(`cols ${columnStart + 1}-${columnEnd}`)
  return `  -  ${parts.join(' / ')}`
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
