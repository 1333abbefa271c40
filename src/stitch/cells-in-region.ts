import type { Point, Rect } from '../ui/pictures/rect'
import { type CellMask, cellsWhere } from './cell-mask'
import type { StitchGeometry } from './stitch-geometry'

/** The cells whose beads have their centre in the rectangle. Its right and bottom edges lie outside. */
export function cellsInRect(geometry: StitchGeometry, { left, top, width, height }: Rect): CellMask {
  return beadsWhere(geometry, (x, y) => x >= left && x < left + width && y >= top && y < top + height)
}

/** The cells whose beads have their centre inside a drawn line, which is closed from its last point to its first. */
export function cellsInLasso(geometry: StitchGeometry, points: readonly Point[]): CellMask {
  const edges =
    points.length < 3 ? [] : points.map((from, i) => ({ from, to: points[(i + 1) % points.length] }))
  return beadsWhere(geometry, (x, y) => {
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

function beadsWhere(geometry: StitchGeometry, isInside: (x: number, y: number) => boolean): CellMask {
  return cellsWhere(geometry.rows, geometry.columns, (row, column) =>
    isInside(geometry.centreX(row, column), geometry.centreY(row, column)),
  )
}
