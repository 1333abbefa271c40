import type { Point } from '../../basics/rect'
import { floodFill } from '../state/painting'
import { abandonStroke, beginStroke, endStroke } from '../state/undo-steps'
import type { Interaction } from './interaction'
import { cellUnder } from './open-canvas'
import { isLockedCell } from './paint-stroke'

/** A stroke that fills every area that it touches, as one undo step. */
export const fillStroke: Interaction = {
  start: (at) => {
    beginStroke()
    fillAt(at)
  },
  move: fillAt,
  end: endStroke,
  cancel: abandonStroke,
}

function fillAt(at: Point): void {
  const cell = cellUnder(at)
  if (cell && !isLockedCell(cell)) floodFill(cell.row, cell.column)
}
