import { columnCount, rowCount } from '../../basics/grid'
import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { lineNumbers, type NumberedLines } from '../../instructions/word-chart/line-numbers'
import { type Piece, pieceGeometry, pieceKind } from '../../stitch/piece'
import { gridPagesAllowed } from '../settings/document-metadata'
import type { PatternDocumentSettings, SheetTiles } from '../settings/document-settings'
import { gridPage, type LegendSide } from './grid-page'
import { drawsLetters, letterShare } from './page-beads'
import type { GridRange } from './page-labels'
import { drawnBead, legendPage, noLarger, type PatternPage, type PrintedPattern } from './pattern-page'
import { starPages } from './star-page'

/** The pages of a design's grid for sheets with so much room: none where there are no beads to draw. */
export function buildPatternPages(pattern: PrintedPattern, room: Size): PatternPage[] {
  const { piece, settings } = pattern
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  if (rows === 0 || columns === 0) return []
  if (pieceKind(piece) === 'star') return starPages(pattern)
  const ranges = gridPagesAllowed(piece) ? pageRanges(piece, settings) : [wholeGrid(rows, columns)]
  if (ranges.length > 1) return partPages(pattern, ranges, room)
  const page = gridPage(pattern, ranges[0])
  return page ? [page] : []
}

/** A list of beads that would take more than this from the charts gets a page of its own. */
const mostForLegend = 0.2

function partPages(pattern: PrintedPattern, ranges: readonly GridRange[], room: Size): PatternPage[] {
  const parts = (legend: LegendSide, count = ranges.length) => {
    const pages = ranges.flatMap(
      (range, index) => gridPage(pattern, range, { index, count }, index === 0 ? legend : 'none') ?? [],
    )
    const scale = Math.min(...pages.map((page) => page.fit(room).scale))
    return { scale, pages: pages.map((page) => noLarger(page, scale)) }
  }
  const charts = parts('none')
  if (!pattern.settings.showGridSidebar) return charts.pages
  const [beside, below] = [parts('beside'), parts('below')]
  const withLegend = below.scale > beside.scale ? below : beside
  return withLegend.scale >= (1 - mostForLegend) * charts.scale
    ? withLegend.pages
    : [...parts('none', ranges.length + 1).pages, legendPage(pattern)]
}

const wholeGrid = (rows: number, columns: number): GridRange => ({
  rowStart: 0,
  rowEnd: rows,
  columnStart: 0,
  columnEnd: columns,
})

/** Lines that move together stay on one page. Neighbouring pages share some where they can't be parted evenly. */
function partOf(lines: readonly NumberedLines[], index: number, count: number) {
  const first = Math.floor((lines.length * index) / count)
  const last = Math.ceil((lines.length * (index + 1)) / count) - 1
  return [lines[first].first, lines[last].last + 1] as const
}

export function pageRanges(
  piece: Piece,
  { gridPageCount, readableTiles }: Pick<PatternDocumentSettings, 'gridPageCount' | 'readableTiles'>,
): GridRange[] {
  const geometry = pieceGeometry(piece)
  const [rows, columns] = [lineNumbers(geometry, 'rows'), lineNumbers(geometry, 'columns')]
  const count = clamp(gridPageCount, 1, 4)
  const isWide = geometry.columns > 1.5 * geometry.rows
  const { across, down } = readableTiles ?? (isWide ? { across: count, down: 1 } : { across: 1, down: count })
  return Array.from({ length: across * down }, (_, index) => {
    const [rowStart, rowEnd] = partOf(rows, Math.floor(index / across), down)
    const [columnStart, columnEnd] = partOf(columns, index % across, across)
    return { rowStart, rowEnd, columnStart, columnEnd }
  })
}

const leastLetters = 4
const easyLetters = 5
const mostTilesAcross = 12

/**
 * How the grid must be cut for letters that can be read, or null where the chosen pages do already. Only the fewest
 * sheets are offered.
 */
export function readableTilesFor(pattern: PrintedPattern, room: Size): SheetTiles | null {
  const { piece, settings } = pattern
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  if (!drawsLetters(settings) || !gridPagesAllowed(piece) || rows * columns === 0) return null
  const letterSize = (tiles: SheetTiles | null) => {
    const [first, ...others] = pageRanges(piece, { ...settings, readableTiles: tiles })
    const page = gridPage(pattern, first, null, others.length > 0 ? 'none' : 'beside')
    if (!page) return Infinity
    const { width, height } = pieceGeometry(piece, drawnBead(piece)).patternSize
    return page.fit(room).scale * letterShare * Math.min(width / columns, height / rows)
  }
  if (letterSize(null) >= leastLetters) return null
  let best: SheetTiles | null = null
  for (let across = 1; across <= mostTilesAcross; across++) {
    const most = best ? Math.ceil((best.across * best.down) / across) - 1 : 2 * mostTilesAcross
    for (let down = 1; down <= most; down++) {
      if (letterSize({ across, down }) < easyLetters) continue
      best = { across, down }
      break
    }
  }
  return best
}
