/*
 * Makes the pages of a star, either the whole star seen from one face or one of its squares laid
 * flat. `starPages` works out the star from the grid and the layout, and `patternPageViews` turns
 * the user's choice into an ordered list of views. A square is rebuilt as a small piece of four
 * rows and goes through `gridPage` like an ordinary grid. A whole star is drawn bead by bead at
 * computed places and angles, with `pageOf` adding the header and legend.
 */
import { columnCount, rowCount } from '../../basics/grid'
import { layoutOf } from '../../stitch/piece'
import { warpedSquareSideRows } from '../../stitch/side-profile'
import {
  layoutStarBeads,
  type Star,
  type StarFace,
  starCellColour,
  starGridRow,
  starOf,
} from '../../stitch/star-layout'
import { warpedSquareLayout } from '../../stitch/templates/layout-builders'
import type { StarView } from '../settings/document-settings'
import { gridPage } from './grid-page'
import { BeadPen } from './page-beads'
import { legendOrder } from './page-legend'
import { drawnBead, type PatternPage, type PrintedPattern, pageOf } from './pattern-page'

/** A page for each chosen view. The views of the whole star come first. */
export function starPages(pattern: PrintedPattern): PatternPage[] {
  const { grid, sideRows } = pattern.piece
  const size = { rows: rowCount(grid), columns: columnCount(grid), sideRows }
  const star = starOf(layoutOf(pattern.piece).variant, size)
  // A view that gives no page is left out, so there may be fewer pages than views.
  return patternPageViews(pattern.settings.starViews, star.pins).flatMap(
    (view) =>
      (view === 'front' || view === 'back'
        ? wholeStarPage(pattern, star, view)
        : squarePage(pattern, star, view)) ?? [],
  )
}

type SquareView = Exclude<StarView, StarFace | 'allWarpedSquares'>
/**
 * Squares are counted from 0 in the code and from 1 in the names of the views. `squarePage`
 * reverses this.
 */
const squareView = (square: number) => `warpedSquare${square + 1}` as SquareView

/**
 * The order comes from the star and not from `chosen`: `warpedSquare2` before `back` still gives
 * the back first. Squares beyond the number of pins are dropped, and the front stands in when
 * nothing is left.
 */
export function patternPageViews(
  chosen: readonly StarView[],
  pins: number,
): readonly (StarFace | SquareView)[] {
  const squares = Array.from({ length: pins }, (_, square) => squareView(square))
  const views = [
    ...(['front', 'back'] as const).filter((face) => chosen.includes(face)),
    ...squares.filter((view) => chosen.includes(view) || chosen.includes('allWarpedSquares')),
  ]
  return views.length > 0 ? views : ['front']
}

/** A page with one of the squares that the star is sewn from. */
function squarePage(pattern: PrintedPattern, star: Star, view: SquareView): PatternPage | null {
  const square = Number(view.slice('warpedSquare'.length)) - 1
  const grid = [0, 1, 2, 3].flatMap((side) => pattern.piece.grid[starGridRow(star, square, side)] ?? [])
  if (grid.length < 4) return null
  // The square is treated as a piece of its own, with a layout and side rows that suit its width.
  // Letters and materials remain those of the whole star, so a letter means the same bead on all
  // pages.
  const piece = {
    ...pattern.piece,
    grid,
    layout: warpedSquareLayout,
    sideRows: warpedSquareSideRows(columnCount(grid)),
  }
  const range = { rowStart: 0, rowEnd: 4, columnStart: 0, columnEnd: columnCount(grid) }
  // The start bead refers to a cell in the grid of the star. In the four rows of the square, the
  // same numbers would point to a different bead.
  const page = gridPage({ ...pattern, piece, startBead: null }, range)
  return page && { ...page, view }
}

function wholeStarPage(pattern: PrintedPattern, star: Star, face: StarFace): PatternPage | null {
  const { piece, settings, letters, materials } = pattern
  const bead = drawnBead(piece)
  const { beads, cellWidth, cellHeight, patternSize } = layoutStarBeads(star, face, bead)
  // Without beads on this face there is nothing to draw, and `starPages` skips the view.
  if (beads.count === 0) return null
  const size = { width: cellWidth, height: cellHeight }
  return pageOf(
    {
      pattern,
      beadSide: Math.min(cellWidth, cellHeight),
      headerInformation: '',
      content: {
        bead,
        box: { left: 0, top: 0, right: patternSize.width, bottom: patternSize.height },
        quarterTurns: 0,
        hasHeader: !settings.hideDimensions,
        numbers: 'none',
        legendEntries: settings.showGridSidebar ? legendOrder(materials).length : 0,
        legendGap: 1.5,
      },
      // The pen is made here because it needs the look, which is not known until the page is
      // drawn.
      drawGrid(canvas, look) {
        const pen = new BeadPen(canvas, size, piece.beadSize.shape, letters, settings, look)
        for (let index = 0; index < beads.count; index++) {
          // The layout gives angles in radians and the pen takes degrees, so π / 2 becomes 90.
          const turn = (beads.turn[index] * 180) / Math.PI
          pen.draw(starCellColour(piece.grid, beads, index), beads.x[index], beads.y[index], turn, 0)
        }
      },
    },
    face,
  )
}
