/*
 * Decides how the grid of a design is divided over pages and brings the resulting charts to one
 * scale. `buildPatternPages` sends stars to their own pages, cuts other pieces with `pageRanges`,
 * and leaves the choice of a place for the legend to `partPages`. `readableTilesFor` runs the same
 * cutting and fitting as a trial, to find how many sheets make the letters large enough. Its
 * result can come back as the `readableTiles` setting, which `pageRanges` then follows instead of
 * the page count.
 */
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
import { drawnBead, legendPage, type PatternPage, type PrintedPattern, withMaxScale } from './pattern-page'
import { starPages } from './star-page'

/** The pages that show the grid of a design. `room` is the free area on a sheet. Empty for a grid without cells. */
export function buildPatternPages(pattern: PrintedPattern, room: Size): PatternPage[] {
  const { piece, settings } = pattern
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  if (rows === 0 || columns === 0) return []
  if (pieceKind(piece) === 'star') return starPages(pattern)
  // Pieces that may not be divided ignore both the page count and the readable tiles.
  const ranges = gridPagesAllowed(piece) ? pageRanges(piece, settings) : [wholeGrid(rows, columns)]
  if (ranges.length > 1) return partPages(pattern, ranges, room)
  const page = gridPage(pattern, ranges[0])
  return page ? [page] : []
}

/** The legend gets its own page if the charts would otherwise shrink by more than this. */
const maxLegendShare = 0.2

/**
 * Lays out the same ranges with different places for the legend and compares the scales. The
 * smallest scale among the pages goes for all of them, so beads have one size throughout: pages
 * that fit at 0.8 and 0.6 are both drawn at 0.6.
 */
function partPages(pattern: PrintedPattern, ranges: readonly GridRange[], room: Size): PatternPage[] {
  const parts = (legend: LegendSide, count = ranges.length) => {
    const pages = ranges.flatMap(
      (range, index) => gridPage(pattern, range, { index, count }, index === 0 ? legend : 'none') ?? [],
    )
    const scale = Math.min(...pages.map((page) => page.fit(room).scale))
    return { scale, pages: pages.map((page) => withMaxScale(page, scale)) }
  }
  // The charts without a legend give the scale that the other arrangements are measured against.
  const charts = parts('none')
  if (!pattern.settings.showGridSidebar) return charts.pages
  const [beside, below] = [parts('beside'), parts('below')]
  const withLegend = below.scale > beside.scale ? below : beside
  // If the charts alone fit at 0.5, a legend beside or below them is accepted down to 0.4. Below
  // that the charts are laid out again with one more in the page count, because the legend page
  // counts as well.
  return withLegend.scale >= (1 - maxLegendShare) * charts.scale
    ? withLegend.pages
    : [...parts('none', ranges.length + 1).pages, legendPage(pattern)]
}

const wholeGrid = (rows: number, columns: number): GridRange => ({
  rowStart: 0,
  rowEnd: rows,
  columnStart: 0,
  columnEnd: columns,
})

/**
 * Rows or columns that move together stay on one page. Neighbouring pages overlap if the lines cannot be divided
 * evenly.
 */
function partOf(lines: readonly NumberedLines[], index: number, count: number) {
  const first = Math.floor((lines.length * index) / count)
  const last = Math.ceil((lines.length * (index + 1)) / count) - 1
  // A numbered line can cover several rows. The result is in rows or columns of the grid, with the
  // end not included.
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
  // The parts go from left to right, then down. With 3 across, index 4 is the second part in both
  // directions.
  return Array.from({ length: across * down }, (_, index) => {
    const [rowStart, rowEnd] = partOf(rows, Math.floor(index / across), down)
    const [columnStart, columnEnd] = partOf(columns, index % across, across)
    return { rowStart, rowEnd, columnStart, columnEnd }
  })
}

const minLetterPoints = 4
/**
 * Higher than the limit that triggers the search, so the sheets offered are a clear gain and not
 * just above that limit.
 */
const readableLetterPoints = 5
const maxTilesAcross = 12

/**
 * The smallest number of sheets on which the letters are readable. Null when the chosen pages are already readable, or
 * when the grid cannot be split.
 */
export function readableTilesFor(pattern: PrintedPattern, room: Size): SheetTiles | null {
  const { piece, settings } = pattern
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  if (!drawsLetters(settings) || !gridPagesAllowed(piece) || rows * columns === 0) return null
  // Estimates the printed letter from the first part alone. A legend is allowed for just when
  // there is a single page. A part without a page counts as readable.
  const letterSize = (tiles: SheetTiles | null) => {
    const [first, ...others] = pageRanges(piece, { ...settings, readableTiles: tiles })
    const page = gridPage(pattern, first, null, others.length > 0 ? 'none' : 'beside')
    if (!page) return Infinity
    const { width, height } = pieceGeometry(piece, drawnBead(piece)).patternSize
    return page.fit(room).scale * letterShare * Math.min(width / columns, height / rows)
  }
  if (letterSize(null) >= minLetterPoints) return null
  let best: SheetTiles | null = null
  for (let across = 1; across <= maxTilesAcross; across++) {
    // Only arrangements with fewer sheets than the best so far are tried. After 3 by 4 = 12
    // sheets, 5 across may go at most 2 down, which is 10. With equal numbers the one with fewer
    // across stays.
    const most = best ? Math.ceil((best.across * best.down) / across) - 1 : 2 * maxTilesAcross
    for (let down = 1; down <= most; down++) {
      if (letterSize({ across, down }) < readableLetterPoints) continue
      best = { across, down }
      break
    }
  }
  // Still null if no arrangement within the limits reaches the readable size.
  return best
}
