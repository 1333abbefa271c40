/*
 * Strokes helper lines over the beads in drawing units: guides at a fixed interval, and the border
 * of an earring's fringe. Guides are traced cell by cell from the geometry's centres and turns,
 * gathered in one path and stroked once at the end. Only the cells near the given area are
 * visited.
 */
import { cssColour } from '../../basics/argb'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { fringeStart } from '../../instructions/word-chart/line-numbers'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { Canvas2d } from '../../ui/pictures/canvas'

const guideInterval = 5

/** Paints a line after every fifth row and column within the area. The lines follow shifted and tilted beads. */
export function paintGuideLines(canvas: Canvas2d, geometry: StitchGeometry, area: Rect): void {
  // The rows of a triangle or warped square are its sides, so guide lines make no sense.
  if (geometry.placedBounds) return
  const { rows, columns, cellWidth, cellHeight, columnPitch, rowPitch } = geometry
  const linesWithin = (from: number, length: number, pitch: number, count: number) => ({
    first: clamp(Math.floor(from / pitch) - 1, 0, count - 1),
    last: clamp(Math.ceil((from + length) / pitch), 0, count - 1),
  })
  const acrossArea = linesWithin(area.left, area.width, columnPitch, columns)

  canvas.beginPath()
  for (let column = guideInterval; column < columns; column += guideInterval) {
    // A guide lies on the left of its column, so the one that follows the last column in the area
    // still counts.
    if (column < acrossArea.first || column > acrossArea.last + 1) continue
    // Subtracting the top of the column's first cell allows for columns that are shifted up or
    // down.
    const { first, last } = linesWithin(area.top - geometry.cellTop(0, column), area.height, rowPitch, rows)
    for (let row = first; row <= last; row++) {
      const x = (geometry.centreX(row, column - 1) + geometry.centreX(row, column)) / 2
      const y = geometry.centreY(row, column)
      // The method is taken off the canvas here, so it needs `call` to keep its `this`.
      const moveOrLine = row === first ? canvas.moveTo : canvas.lineTo
      moveOrLine.call(canvas, x, y - rowPitch / 2 - (row === 0 ? cellHeight : 0))
      canvas.lineTo(x, y + rowPitch / 2 + (row === rows - 1 ? cellHeight / 2 : 0))
    }
  }
  for (let row = guideInterval; row < rows; row += guideInterval) {
    const { first, last } = acrossArea
    for (let column = first; column <= last; column++) {
      const x = geometry.centreX(row, column)
      const y = (geometry.centreY(row - 1, column) + geometry.centreY(row, column)) / 2
      // Both ends are moved along the tilt of the bead: with a slope of 0.5, an end 4 units to the
      // left lies 2 units higher.
      const slope = Math.tan(geometry.cellTurn(row, column))
      const before = columnPitch / 2 + (column === 0 ? cellWidth / 2 : 0)
      const after = columnPitch / 2 + (column === columns - 1 ? cellWidth / 2 : 0)
      const moveOrLine = column === first ? canvas.moveTo : canvas.lineTo
      moveOrLine.call(canvas, x - before, y - slope * before)
      canvas.lineTo(x + after, y + slope * after)
    }
  }
  canvas.strokeStyle = 'black'
  canvas.lineWidth = clamp(0.04 * cellWidth, 0.2, 0.5)
  canvas.stroke()
}

/** Paints the line between the brick part of an earring and its fringe. */
export function paintFringeLine(canvas: Canvas2d, geometry: StitchGeometry): void {
  const start = fringeStart(geometry)
  if (start === null) return
  const { cellWidth, cellHeight, rowPitch, patternSize } = geometry
  // The middle between the two rows. With a pitch of 10, a cell height of 8 and a fringe from row
  // 10, the previous row ends at 98 and the fringe starts at 100, so y is 99. It also holds if the
  // rows overlap.
  const y = start * rowPitch - (rowPitch - cellHeight) / 2
  canvas.beginPath()
  canvas.moveTo(-cellWidth / 2, y)
  canvas.lineTo(patternSize.width + cellWidth / 2, y)
  canvas.strokeStyle = cssColour(0x3c2196f3)
  canvas.lineWidth = clamp(0.04 * cellWidth, 0.3, 1)
  canvas.stroke()
}
