import type { CellReference } from '../basics/grid'
import type { StitchGeometry } from './stitch-geometry'

/** Beads extend beyond their cell; tilted ones by up to two cells. */
const reach = 2

/** The bead at a point of the drawing, or null between beads. */
export function layoutCellAt(geometry: StitchGeometry, x: number, y: number): CellReference | null {
  const { rows, columns, columnPitch, rowPitch } = geometry
  const isRegularGrid = geometry.placedBounds === null
  const columnGuess = Math.floor(x / columnPitch)
  const firstColumn = isRegularGrid ? Math.max(0, columnGuess - reach) : 0
  const lastColumn = isRegularGrid ? Math.min(columns - 1, columnGuess + reach) : columns - 1
  let nearest = Number.POSITIVE_INFINITY
  let foundRow = -1
  let foundColumn = -1
  for (let column = firstColumn; column <= lastColumn; column++) {
    const rowGuess = isRegularGrid ? Math.floor((y - geometry.cellTop(0, column)) / rowPitch) : 0
    const firstRow = isRegularGrid ? Math.max(0, rowGuess - reach) : 0
    const lastRow = isRegularGrid ? Math.min(rows - 1, rowGuess + reach) : rows - 1
    for (let row = firstRow; row <= lastRow; row++) {
      const dx = x - geometry.centreX(row, column)
      const dy = y - geometry.centreY(row, column)
      const distance = dx * dx + dy * dy
      if (distance < nearest && isOnBead(geometry, dx, dy, geometry.cellTurn(row, column))) {
        nearest = distance
        foundRow = row
        foundColumn = column
      }
    }
  }
  return foundRow < 0 ? null : { row: foundRow, column: foundColumn }
}

/** Whether a point at this distance from a bead's centre lies on the rotated bead. */
export function isOnBead(
  bead: { readonly cellWidth: number; readonly cellHeight: number },
  dx: number,
  dy: number,
  turn: number,
): boolean {
  const cos = Math.cos(turn)
  const sin = Math.sin(turn)
  const across = Math.abs(dx * cos + dy * sin)
  const along = Math.abs(dy * cos - dx * sin)
  return across <= bead.cellWidth / 2 && along <= bead.cellHeight / 2
}
