import type { Point, Rect } from '../basics/rect'
import type { CellMask } from './cell-mask'

/** A drawing that can be asked which beads have their centre in a region. */
export interface BeadDrawing {
  cellsWhere(isInside: (x: number, y: number) => boolean): CellMask
}

/** The cells whose bead centres lie in the rectangle. Its right and bottom edges are exclusive. */
export function cellsInRect(drawing: BeadDrawing, { left, top, width, height }: Rect): CellMask {
  return drawing.cellsWhere((x, y) => x >= left && x < left + width && y >= top && y < top + height)
}

/** The cells whose bead centres lie inside a freehand line. The line is closed from its last point to its first. */
export function cellsInLasso(drawing: BeadDrawing, points: readonly Point[]): CellMask {
  const line = points.length < 3 ? [] : points
  // Most beads of a row share their y, so the crossings are computed once per y.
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

/** The x positions at which the closed line crosses a horizontal, with the direction of each crossing. */
function lineCrossings(points: readonly Point[], y: number): Crossing[] {
  return points.flatMap((from, i) => {
    const to = points[(i + 1) % points.length]
    if (from.y > y === to.y > y) return []
    const x = from.x + ((y - from.y) / (to.y - from.y)) * (to.x - from.x)
    return [{ x, direction: to.y > from.y ? 1 : -1 }]
  })
}
