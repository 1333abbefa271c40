import type { Point, Rect } from '../ui/pictures/rect'
import { CellMask } from './cell-mask'
import type { StitchGeometry } from './stitch-geometry'

/** The cells whose beads have their centre in the rectangle. Its right and bottom edges lie outside. */
export function cellsInRect(geometry: StitchGeometry, { left, top, width, height }: Rect): CellMask {
  return cellsWhere(geometry, (x, y) => x >= left && x < left + width && y >= top && y < top + height)
}

/** The cells whose beads have their centre inside a drawn line, which is closed from its last point to its first. */
export function cellsInLasso(geometry: StitchGeometry, points: readonly Point[]): CellMask {
  const edges =
    points.length < 3 ? [] : points.map((from, i) => ({ from, to: points[(i + 1) % points.length] }))
  return cellsWhere(geometry, (x, y) => {
    let windings = 0
    for (const { from, to } of edges) {
      if (from.y > y === to.y > y) continue
      const side = (to.x - from.x) * (y - from.y) - (x - from.x) * (to.y - from.y)
      if (to.y > from.y && side > 0) windings++
      else if (to.y < from.y && side < 0) windings--
    }
    return windings !== 0
  })
}

function cellsWhere(geometry: StitchGeometry, isInside: (x: number, y: number) => boolean): CellMask {
  const cells = new CellMask(geometry.rows, geometry.columns)
  for (let row = 0; row < geometry.rows; row++) {
    for (let column = 0; column < geometry.columns; column++) {
      if (isInside(geometry.centreX(row, column), geometry.centreY(row, column))) cells.add(row, column)
    }
  }
  return cells
}
