import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { BeadProportions } from '../../stitch/bead-proportions'
import type { Transform } from './page-canvas'

/** The contents of a page. Lengths are in drawing units. */
export interface PageContent {
  readonly bead: BeadProportions
  /** The bounding box of the beads. */
  readonly box: Edges
  readonly quarterTurns: number
  readonly hasHeader: boolean
  /** The sides on which the rows are numbered. */
  readonly numbers: 'none' | 'left' | 'both'
  readonly legendEntries: number
  /** Places the legend below the grid, whatever the shape of the page. */
  readonly isLegendBelow?: boolean
  /** The gap between beads and legend, in bead widths. */
  readonly legendGap: number
}

export interface Edges {
  readonly left: number
  readonly top: number
  readonly right: number
  readonly bottom: number
}

/** How a page is drawn for a certain size of paper. */
export interface PageLook {
  /** Enlarges the header, the numbers and the legend, so that they are readable on paper. The beads keep their size. */
  readonly textScale: number
  readonly legendColumns: number
  /** False for small beads, because their outlines would turn a printed page black. */
  readonly hasOutlines: boolean
}

export const plainLook: PageLook = { textScale: 1, legendColumns: 1, hasOutlines: true }

interface PageLayout extends Size {
  /** The transforms from the page to the drawing. `gridShift` leads from the drawing to the grid. */
  readonly drawingTransforms: readonly Transform[]
  readonly gridShift: readonly [number, number]
  readonly headerX: number
  /** Relative to the grid if `isLegendInGrid`, otherwise to the page. */
  readonly legend: LegendPlace | null
  readonly isLegendInGrid: boolean
}

export interface LegendPlace {
  readonly x: number
  readonly y: number
  readonly columns: number
}

export const legendEntrySize = { width: 14, height: 1.4 }

/** Calculates the positions on a page. */
export function layoutPage(content: PageContent, look: PageLook): PageLayout {
  const { box, quarterTurns: turns, hasHeader, numbers, legendEntries, isLegendBelow, legendGap } = content
  const width = content.bead.width * look.textScale
  const height = content.bead.height * look.textScale
  const margin = 1.5 * width
  const header = hasHeader ? 3.2 * height : 0
  const [above, left] = numbers === 'none' ? [0, 0] : [1.6 * height, 2.5 * width]
  const right = numbers === 'both' ? 2.5 * width : 0
  const numberedWidth = box.right - box.left + left + right

  const columnWidth = legendEntrySize.width * width
  const lineHeight = legendEntrySize.height * height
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
    drawingTransforms: drawingTransforms(turns, x, y, drawn),
    gridShift: [margin + left - box.left, margin + above - box.top],
    headerX: x + (turns === 0 ? margin + numberedWidth / 2 : turned.width / 2),
    legend,
    isLegendInGrid: isBeside,
  }
}

function drawingTransforms(
  turns: number,
  x: number,
  y: number,
  { width, height }: Size,
): readonly Transform[] {
  if (turns === 1) return [{ shift: [x + height, y] }, { turn: 90 }]
  if (turns === 2) return [{ shift: [x + width, y + height] }, { turn: 180 }]
  if (turns === 3) return [{ shift: [x, y + width] }, { turn: -90 }]
  return x === 0 && y === 0 ? [] : [{ shift: [x, y] }]
}

/** The look of a page, and its scale on the paper. */
export interface FittedLook extends PageLook {
  /** In points per drawing unit. */
  readonly scale: number
}

const minTextPoints = 5
const minOutlinedBeadPoints = 4

interface FittedPart {
  readonly content: PageContent
  /** The smallest font size in drawing units, before it is enlarged. */
  readonly smallestText: number
  /** The shorter side of a bead. */
  readonly beadSide: number
}

/** Enlarges the text until the smallest letters are readable. Adds columns to the legend until the page fits. */
export function fitPage({ content, smallestText, beadSide }: FittedPart, room: Size): FittedLook {
  for (let legendColumns = 1; ; legendColumns++) {
    let textScale = 1
    let scale = 1
    for (let round = 0; round < 8; round++) {
      const size = layoutPage(content, { textScale, legendColumns, hasOutlines: true })
      scale = Math.min(room.width / size.width, room.height / size.height)
      textScale = Math.max(1, minTextPoints / (smallestText * scale))
    }
    const size = layoutPage(content, { textScale, legendColumns, hasOutlines: true })
    const fits = size.width * scale <= 1.03 * room.width && size.height * scale <= 1.03 * room.height
    if (fits || legendColumns > 7 || content.legendEntries <= legendColumns) {
      scale = Math.min(room.width / size.width, room.height / size.height)
      return { textScale, legendColumns, scale, hasOutlines: beadSide * scale >= minOutlinedBeadPoints }
    }
  }
}
