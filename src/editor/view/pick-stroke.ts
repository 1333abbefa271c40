import type { Point } from '../../basics/rect'
import { huefindModeProvider, setEyeDropperMode } from '../state/tool-modes'
import { beginStroke, endStroke } from '../state/undo-steps'
import { pickColourAt } from './colour-pick'
import type { Interaction } from './interaction'
import { cellUnder } from './open-canvas'

let reached: Point = { x: 0, y: 0 }

function reach(at: Point): void {
  reached = at
}

/** The eye dropper: a finger has the colour on which it leaves the grid. */
export const pickStroke: Interaction = {
  start: (at) => {
    beginStroke() // without a change: whoever takes the last stroke back finds nothing
    reach(at)
  },
  move: reach,
  end: () => {
    endStroke()
    if (!cellUnder(reached)) return
    pickColourAt(reached)
    if (!huefindModeProvider.getState()) setEyeDropperMode(false)
  },
  cancel: endStroke,
}
