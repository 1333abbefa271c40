import { cssColour, isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import { type Canvas2d, pixelsPerUnit } from '../../ui/pictures/canvas'
import type { StitchGeometry } from '../stitch-geometry'
import type { Painter } from './drawing-fit'

/** Smaller cells get no outline, which would cover the colours. In drawing units. */
const outlinedSize = 8

/**
 * Paints the cells of a layout across the canvas: white outlines for a dark background, or the beads of the given grid.
 */
export function layoutCellPainter(geometry: StitchGeometry, grid?: Grid): Painter {
  return (canvas, size) => {
    const { rows, columns, cellWidth, cellHeight, patternSize } = geometry
    if (!(patternSize.width > 0 && patternSize.height > 0)) return
    const scaleX = size.width / patternSize.width
    const scaleY = size.height / patternSize.height
    const [width, height] = [cellWidth * scaleX, cellHeight * scaleY]
    const pixels = pixelsPerUnit(canvas)
    const isOutlined = !grid || Math.min(width, height) >= outlinedSize
    const radius = grid && isOutlined ? clamp(0.18 * Math.min(width, height), 0, 2.5) : 0

    canvas.save()
    canvas.lineWidth = grid ? 1 / pixels : 0.6
    canvas.strokeStyle = grid ? 'rgb(0 0 0 / 0.55)' : 'rgb(255 255 255 / 0.55)'
    let lastColour = -1
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const colour = grid?.[row]?.[column] ?? 0
        if (!geometry.hasCell(row, column) || (grid && isEmptyBeadColor(colour))) continue
        if (grid && colour !== lastColour) {
          lastColour = colour
          canvas.fillStyle = cssColour(colour)
        }
        const x = geometry.centreX(row, column) * scaleX
        const y = geometry.centreY(row, column) * scaleY
        const turn = geometry.cellTurn(row, column)
        if (!isOutlined && turn === 0) {
          fillWholePixels(canvas, x - width / 2, y - height / 2, width, height, pixels)
          continue
        }
        canvas.save()
        canvas.translate(x, y)
        canvas.rotate(turn)
        canvas.beginPath()
        canvas.roundRect(-width / 2, -height / 2, width, height, radius)
        if (grid) canvas.fill()
        if (isOutlined) canvas.stroke()
        canvas.restore()
      }
    }
    canvas.restore()
  }
}

/**
 * Rounds edges to whole pixels, so that no gaps appear between neighbours. The small offset keeps halves rounding the
 * same way.
 */
function fillWholePixels(
  canvas: Canvas2d,
  left: number,
  top: number,
  width: number,
  height: number,
  pixels: number,
): void {
  const roundToPixel = (length: number) => Math.round(length * pixels + 1e-4) / pixels
  const [x, y] = [roundToPixel(left), roundToPixel(top)]
  canvas.fillRect(x, y, roundToPixel(left + width) - x, roundToPixel(top + height) - y)
}
