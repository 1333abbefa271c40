import type { Point, Rect } from '../basics/rect'
import type { CellMask } from './cell-mask'

/** A drawing that tells the cells whose beads have their centre in some part of it. */
export interface BeadDrawing {
  cellsWhere(isInside: (x: number, y: number) => boolean): CellMask
}

/** The cells whose beads have their centre in the rectangle. Its right and bottom edges lie outside. */
export function cellsInRect(drawing: BeadDrawing, { left, top, width, height }: Rect): CellMask {
  return drawing.cellsWhere((x, y) => x >= left && x < left + width && y >= top && y < top + height)
}

/** The cells whose beads have their centre inside a drawn line, which is closed from its last point to its first. */
export function cellsInLasso(drawing: BeadDrawing, points: readonly Point[]): CellMask {
  const line = points.length < 3 ? [] : points
  // Most beads of a row share their height, so the line is followed once for each height.
  const crossingsAt = new Map<number, readonly Crossing[]>()
  return drawing.cellsWhere((x, y) => {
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
