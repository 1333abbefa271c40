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

/** The eye dropper: takes the colour at the point where the finger is lifted. */
export const pickStroke: Interaction = {
  start: (at) => {
    beginStroke() // an empty stroke, so that cancelling this one undoes nothing else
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
