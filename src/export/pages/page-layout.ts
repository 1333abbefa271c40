import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { BeadProportions } from '../../stitch/bead-proportions'
import type { Move } from './page-ink'

/** What a page has to hold, in drawing units. */
export interface PageContent {
  readonly bead: BeadProportions
  /** The edges of the beads. */
  readonly box: Edges
  readonly quarterTurns: number
  readonly hasHeader: boolean
  /** Where the rows have their numbers. */
  readonly numbers: 'none' | 'left' | 'both'
  readonly legendEntries: number
  /** Whatever the shape of the page. */
  readonly isLegendBelow?: boolean
  /** Between beads and legend, in beads. */
  readonly legendGap: number
}

export interface Edges {
  readonly left: number
  readonly top: number
  readonly right: number
  readonly bottom: number
}

/** How a page is drawn for the sheet that it goes to. */
export interface PageLook {
  /** Header, numbers and legend grow by this, so that they can be read on a sheet. The beads never do. */
  readonly wordScale: number
  readonly legendColumns: number
  /** Lines around small beads would turn a printed picture black. */
  readonly hasOutlines: boolean
}

export const plainLook: PageLook = { wordScale: 1, legendColumns: 1, hasOutlines: true }

interface PageLayout extends Size {
  /** From the page to the drawing, and from there to the grid. */
  readonly drawingMoves: readonly Move[]
  readonly gridShift: readonly [number, number]
  readonly headerX: number
  /** Beside an upright grid it belongs to the drawing, else to the page. */
  readonly legend: LegendPlace | null
  readonly isLegendInGrid: boolean
}

export interface LegendPlace {
  readonly x: number
  readonly y: number
  readonly columns: number
}

export const legendLine = { width: 14, height: 1.4 }

/** Where everything lies on a page. */
export function layoutPage(content: PageContent, look: PageLook): PageLayout {
  const { box, quarterTurns: turns, hasHeader, numbers, legendEntries, isLegendBelow, legendGap } = content
  const width = content.bead.width * look.wordScale
  const height = content.bead.height * look.wordScale
  const margin = 1.5 * width
  const header = hasHeader ? 3.2 * height : 0
  const [above, left] = numbers === 'none' ? [0, 0] : [1.6 * height, 2.5 * width]
  const right = numbers === 'both' ? 2.5 * width : 0
  const numberedWidth = box.right - box.left + left + right

  const columnWidth = legendLine.width * width
  const lineHeight = legendLine.height * height
  const legendHeight = Math.ceil(legendEntries / look.legendColumns) * lineHeight
  const isBeside = legendEntries > 0 && turns === 0 && !isLegendBelow

  const legendTop = Math.max(0, (box.top + box.bottom) / 2 - legendHeight / 2)
  const drawn = {
    width: numberedWidth + 2 * margin + (isBeside ? legendGap * width + look.legendColumns * columnWidth : 0),
    height: Math.max(
      box.bottom - box.top + above + 2 * margin,
      isBeside ? above - box.top + legendTop + legendHeight + 2 * margin : 0,
    ),
  }
  const turned = turns % 2 ? { width: drawn.height, height: drawn.width } : drawn

  let page: Size = turned
  let [x, y] = [0, 0]
  let legend: LegendPlace | null = null
  if (isBeside) {
    legend = { x: box.right + right + legendGap * width, y: legendTop, columns: look.legendColumns }
  } else if (legendEntries > 0 && turned.width <= turned.height && !isLegendBelow) {
    const total = Math.max(turned.height, legendHeight)
    y = (total - turned.height) / 2
    legend = {
      x: turned.width + margin,
      y: (total - legendHeight) / 2 + header,
      columns: look.legendColumns,
    }
    page = { width: turned.width + margin + look.legendColumns * columnWidth, height: total }
  } else if (legendEntries > 0) {
    const columns = clamp(Math.floor(turned.width / columnWidth), 1, legendEntries)
    const total = Math.max(turned.width, columns * columnWidth)
    x = (total - turned.width) / 2
    legend = { x: (total - columns * columnWidth) / 2, y: turned.height + margin + header, columns }
    page = {
      width: total,
      height: turned.height + margin + Math.ceil(legendEntries / columns) * lineHeight,
    }
  }
  y += header
  return {
    width: page.width,
    height: page.height + header,
    drawingMoves: drawingMoves(turns, x, y, drawn),
    gridShift: [margin + left - box.left, margin + above - box.top],
    headerX: x + (turns === 0 ? margin + numberedWidth / 2 : turned.width / 2),
    legend,
    isLegendInGrid: isBeside,
  }
}

function drawingMoves(turns: number, x: number, y: number, { width, height }: Size): readonly Move[] {
  if (turns === 1) return [{ shift: [x + height, y] }, { turn: 90 }]
  if (turns === 2) return [{ shift: [x + width, y + height] }, { turn: 180 }]
  if (turns === 3) return [{ shift: [x, y + width] }, { turn: -90 }]
  return x === 0 && y === 0 ? [] : [{ shift: [x, y] }]
}

/** How large a page becomes on a sheet, and how its words are drawn to be read there. */
export interface FittedLook extends PageLook {
  /** Points of the sheet a drawing unit. */
  readonly scale: number
}

const legibleText = 5
const leastOutlined = 4

interface FittedPart {
  readonly content: PageContent
  /** In drawing units, before it grows. */
  readonly smallestText: number
  /** The shorter side of a bead. */
  readonly beadSide: number
}

/** Words grow until the smallest can be read. A legend that is much longer than the grid gets more columns. */
export function fitPage({ content, smallestText, beadSide }: FittedPart, room: Size): FittedLook {
  for (let legendColumns = 1; ; legendColumns++) {
    let wordScale = 1
    let scale = 1
    for (let round = 0; round < 8; round++) {
      const size = layoutPage(content, { wordScale, legendColumns, hasOutlines: true })
      scale = Math.min(room.width / size.width, room.height / size.height)
      wordScale = Math.max(1, legibleText / (smallestText * scale))
    }
    const size = layoutPage(content, { wordScale, legendColumns, hasOutlines: true })
    const fits = size.width * scale <= 1.03 * room.width && size.height * scale <= 1.03 * room.height
    if (fits || legendColumns > 7 || content.legendEntries <= legendColumns) {
      scale = Math.min(room.width / size.width, room.height / size.height)
      return { wordScale, legendColumns, scale, hasOutlines: beadSide * scale >= leastOutlined }
    }
  }
}
