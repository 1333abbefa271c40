import { cssColour, isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import { pixelsPerUnit } from '../../ui/pictures/canvas'
import type { StitchGeometry } from '../stitch-geometry'
import type { Painter } from './drawing-fit'

/** The cells of a layout, stretched over the canvas: white outlines for a dark ground, or beads where given. */
export function layoutCellPainter(geometry: StitchGeometry, grid?: Grid): Painter {
  return (canvas, size) => {
    const { rows, columns, cellWidth, cellHeight, patternSize } = geometry
    if (!(patternSize.width > 0 && patternSize.height > 0)) return
    const scaleX = size.width / patternSize.width
    const scaleY = size.height / patternSize.height
    const width = cellWidth * scaleX
    const height = cellHeight * scaleY
    const radius = grid ? clamp(0.18 * Math.min(width, height), 0, 2.5) : 0
    canvas.save()
    canvas.lineWidth = grid ? 1 / pixelsPerUnit(canvas) : 0.6
    canvas.strokeStyle = grid ? 'rgb(0 0 0 / 0.55)' : 'rgb(255 255 255 / 0.55)'
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const colour = grid?.[row]?.[column] ?? 0
        if (!geometry.hasCell(row, column) || (grid && isEmptyBeadColor(colour))) continue
        canvas.save()
        canvas.translate(geometry.centreX(row, column) * scaleX, geometry.centreY(row, column) * scaleY)
        canvas.rotate(geometry.cellTurn(row, column))
        canvas.beginPath()
        canvas.roundRect(-width / 2, -height / 2, width, height, radius)
        if (grid) {
          canvas.fillStyle = cssColour(colour)
          canvas.fill()
        }
        canvas.stroke()
        canvas.restore()
      }
    }
    canvas.restore()
  }
}
