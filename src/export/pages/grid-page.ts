/*
 * Turns a rectangular range of the grid into a page. The cells are measured first; then pageOf
 * gets a description of the content and a drawGrid callback, which draws numbers, beads, fringe
 * divider and start bead once it receives a canvas and a look. Layout and drawing share one
 * geometry and one measured box.
 */
import type { CellReference } from '../../basics/grid'
import { pieceGeometry } from '../../stitch/piece'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import { BeadPen } from './page-beads'
import {
  drawFringeDivider,
  drawNumbers,
  drawStartBead,
  type GridRange,
  type PagePlace,
  pageInformation,
  pageNumbers,
} from './page-labels'
import type { Edges } from './page-layout'
import { legendOrder } from './page-legend'
import { drawnBead, type PatternPage, type PrintedPattern, pageOf } from './pattern-page'

/** The place of the legend. "beside" is next to the grid; the legend of a rotated page may also be below it. */
export type LegendSide = 'beside' | 'below' | 'none'

/** A page with a part of the grid. Null when that part has no cells. */
export function gridPage(
  pattern: PrintedPattern,
  range: GridRange,
  place: PagePlace | null = null,
  legend: LegendSide = 'beside',
): PatternPage | null {
  const { piece, settings, letters, materials, startBead } = pattern
  const bead = drawnBead(piece)
  const geometry = pieceGeometry(piece, bead)
  const { style, cellWidth, cellHeight } = geometry
  const box = edgesOf(geometry, range)
  if (!box) return null
  const isShaped = style === 'triangle' || style === 'warpedSquare'
  const isNumbered = !isShaped && style !== 'herringbone'
  // A function, so that the numbers are only calculated for a page header or for a style that
  // shows them.
  const numbers = () => pageNumbers(geometry, pattern.steps)
  const quarterTurns = settings.rotationQuarterTurns
  const showsLegend = settings.showGridSidebar && legend !== 'none'
  // The measured box ignores turned beads and moved sides, so some styles get extra space: with a
  // bead height of 10, shaped pieces get 10 units on each side and herringbone gets 6. Numbered
  // styles get none, so drawNumbers can use the measured box as it is.
  return pageOf({
    pattern,
    beadSide: Math.min(cellWidth, cellHeight),
    headerInformation: place ? pageInformation(range, geometry, numbers(), place) : '',
    content: {
      bead,
      box: expanded(box, isShaped ? bead.height : isNumbered ? 0 : 0.6 * bead.height),
      quarterTurns,
      hasHeader: !settings.hideDimensions,
      numbers: !isNumbered ? 'none' : style === 'peyote' ? 'both' : 'left',
      legendEntries: showsLegend ? legendOrder(materials).length : 0,
      isLegendBelow: legend === 'below',
      legendGap: 2,
    },
    drawGrid(canvas, look) {
      if (isNumbered) {
        drawNumbers(canvas, {
          geometry,
          numbers: numbers(),
          range,
          box,
          quarterTurns,
          textScale: look.textScale,
        })
      }
      const size = { width: cellWidth, height: cellHeight }
      const pen = new BeadPen(canvas, size, piece.beadSize.shape, letters, settings, look)
      const places = placesOf(geometry)
      for (let row = range.rowStart; row < range.rowEnd; row++) {
        for (let column = range.columnStart; column < range.columnEnd; column++) {
          if (!geometry.hasCell(row, column)) continue
          const { x, y, turn } = places(row, column)
          // The page is turned by 90 degrees per quarter turn, and the negative angle takes that
          // back for the letters.
          pen.draw(piece.grid[row][column], x, y, turn, -90 * quarterTurns)
        }
      }
      drawFringeDivider(canvas, geometry, range)
      // Comes after the beads, because a neighbour drawn later would cover the frame. The start
      // bead may also lie outside this range.
      if (startBead && isInside(range, startBead) && geometry.hasCell(startBead.row, startBead.column)) {
        const { x, y, turn } = places(startBead.row, startBead.column)
        drawStartBead(canvas, { x, y, ...size }, turn, piece.beadSize.shape, quarterTurns)
      }
    },
  })
}

const expanded = ({ left, top, right, bottom }: Edges, by: number): Edges => ({
  left: left - by,
  top: top - by,
  right: right + by,
  bottom: bottom + by,
})

const isInside = (range: GridRange, { row, column }: CellReference) =>
  row >= range.rowStart && row < range.rowEnd && column >= range.columnStart && column < range.columnEnd

/**
 * Indexed by row, as each row of a shaped piece is one side. Since y grows downwards, 90 points
 * down and 270 up. A row without an angle here would get NaN as its position.
 */
const sideAngles: Partial<Record<string, readonly number[]>> = {
  triangle: [90, 210, 330],
  warpedSquare: [0, 90, 180, 270],
}

/** The centre and the rotation of each bead, in degrees. The sides of shaped pieces are moved apart a little. */
function placesOf(geometry: StitchGeometry) {
  const angles = sideAngles[geometry.style]
  return (row: number, column: number) => {
    // Null means "not moved", because 0 is a valid angle: row 0 of a warped square moves to the
    // right. With a cell width of 10, row 1 of a triangle moves by about -8.7 in x and -5 in y.
    const outwards = angles ? (angles[row] * Math.PI) / 180 : null
    return {
      x: geometry.centreX(row, column) + (outwards === null ? 0 : Math.cos(outwards) * geometry.cellWidth),
      y: geometry.centreY(row, column) + (outwards === null ? 0 : Math.sin(outwards) * geometry.cellWidth),
      turn: (geometry.cellTurn(row, column) * 180) / Math.PI,
    }
  }
}

function edgesOf(geometry: StitchGeometry, range: GridRange): Edges | null {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  for (let row = range.rowStart; row < range.rowEnd; row++) {
    for (let column = range.columnStart; column < range.columnEnd; column++) {
      if (!geometry.hasCell(row, column)) continue
      const [x, y] = [geometry.cellLeft(row, column), geometry.cellTop(row, column)]
      left = Math.min(left, x)
      top = Math.min(top, y)
      right = Math.max(right, x + geometry.cellWidth)
      bottom = Math.max(bottom, y + geometry.cellHeight)
    }
  }
  // Without any cell the edges keep their infinite start values, so the comparison fails and the
  // result is null.
  return right > left && bottom > top ? { left, top, right, bottom } : null
}
