import type { Point } from '../../basics/rect'
import { huefindModeProvider, setEyeDropperMode } from '../state/tool-modes'
import { beginStroke, endStroke } from '../state/undo-steps'
import { pickColourAt } from './colour-pick'
import type { Interaction } from './interaction'
import { cellUnder } from './open-canvas'

let lastPoint: Point = { x: 0, y: 0 }

function rememberPoint(at: Point): void {
  lastPoint = at
}

/** The eye dropper: takes the colour at the point where the finger is lifted. */
export const pickStroke: Interaction = {
  start: (at) => {
    beginStroke() // an empty stroke, so that cancelling this one undoes nothing else
    rememberPoint(at)
  },
  move: rememberPoint,
  end: () => {
    endStroke()
    if (!cellUnder(lastPoint)) return
    pickColourAt(lastPoint)
    if (!huefindModeProvider.getState()) setEyeDropperMode(false)
  },
  cancel: endStroke,
}
