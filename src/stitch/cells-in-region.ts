import type { Point, Rect } from '../ui/pictures/rect'
import { type CellMask, cellsWhere } from './cell-mask'
import type { StitchGeometry } from './stitch-geometry'

/** The cells whose beads have their centre in the rectangle. Its right and bottom edges lie outside. */
export function cellsInRect(geometry: StitchGeometry, { left, top, width, height }: Rect): CellMask {
  return beadsWhere(geometry, (x, y) => x >= left && x < left + width && y >= top && y < top + height)
}

/** The cells whose beads have their centre inside a drawn line, which is closed from its last point to its first. */
export function cellsInLasso(geometry: StitchGeometry, points: readonly Point[]): CellMask {
  const line = points.length < 3 ? [] : points
  // Most beads of a row share their height, so the line is followed once for each height.
  const crossingsAt = new Map<number, readonly Crossing[]>()
  return beadsWhere(geometry, (x, y) => {
    const crossings = crossingsAt.get(y) ?? lineCrossings(line, y)
    crossingsAt.set(y, crossings)
    let windings = 0
    for (const crossing of crossings) if (crossing.x > x) windings += crossing.direction
    return windings !== 0
  })
}

interface Crossing {
  readonly x: number
  readonly direction: 1 | -1
}

/** Where a closed line passes a height, upwards or downwards. */
function lineCrossings(points: readonly Point[], y: number): Crossing[] {
  return points.flatMap((from, i) => {
    const to = points[(i + 1) % points.length]
    if (from.y > y === to.y > y) return []
    const x = from.x + ((y - from.y) / (to.y - from.y)) * (to.x - from.x)
    return [{ x, direction: to.y > from.y ? 1 : -1 }]
  })
}

function beadsWhere(geometry: StitchGeometry, isInside: (x: number, y: number) => boolean): CellMask {
  return cellsWhere(geometry.rows, geometry.columns, (row, column) =>
    isInside(geometry.centreX(row, column), geometry.centreY(row, column)),
  )
}
