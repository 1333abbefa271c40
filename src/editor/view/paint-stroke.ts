import { isEmptyBeadColor, noBead } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import { openGrid } from '../state/grid-store'
import { paintCell, paintCells } from '../state/painting'
import { emptyCellLockProvider } from '../state/stitch-state'
import { abandonStroke, beginStroke, endStroke } from '../state/undo-steps'
import type { Interaction } from './interaction'
import { openCanvas } from './open-canvas'

let last: Point = { x: 0, y: 0 }

/** A stroke that paints: one undo step from touch to release, none when no bead changed. */
export const paintStroke: Interaction = {
  start: (at) => {
    beginStroke()
    last = at
    const canvas = openCanvas()
    const cell = canvas.cellAt(canvas.screenToGrid(at))
    if (cell && !isLockedCell(cell)) paintCell(cell.row, cell.column)
  },
  move: paintLineTo,
  end: endStroke,
  cancel: abandonStroke,
}

/** Fast strokes arrive as distant points, so all beads on the line between them are painted. */
function paintLineTo(at: Point): void {
  const canvas = openCanvas()
  const from = canvas.screenToGrid(last)
  const to = canvas.screenToGrid(at)
  last = at
  const { cellWidth, cellHeight } = canvas.places.star ?? canvas.places.geometry
  const steps = Math.ceil(Math.hypot(to.x - from.x, to.y - from.y) / (Math.min(cellWidth, cellHeight) / 2))
  const cells: CellReference[] = []
  for (let step = 0; step <= steps; step++) {
    const fraction = steps > 0 ? step / steps : 1
    const cell = canvas.cellAt({
      x: from.x + (to.x - from.x) * fraction,
      y: from.y + (to.y - from.y) * fraction,
    })
    if (cell && !isLockedCell(cell)) cells.push(cell)
  }
  paintCells(cells)
}

/** True for the empty cells of a locked outline, which must not be painted. */
export function isLockedCell({ row, column }: CellReference): boolean {
  return emptyCellLockProvider.getState() && isEmptyBeadColor(openGrid()[row]?.[column] ?? noBead)
}
