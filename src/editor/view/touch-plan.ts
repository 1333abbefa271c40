import { isEmptyBeadColor, noBead, opaqueWhite } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { paletteProvider } from '../../colour/palette/palette-state'
import { selectionToClipboardContent } from '../state/clipboard-content'
import { openGrid } from '../state/grid-store'
import { panModeProvider, selectModeProvider } from '../state/tool-modes'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { abandonStroke } from '../state/undo-steps'
import { finishTap, type ToolTouch, toolTouchAt } from '../tools/tools'
import { liftDelayMs, startBeadDrag } from './bead-drag'
import { withGlow } from './bead-glow'
import { pickColourAt } from './colour-pick'
import type { Interaction } from './interaction'
import { cellUnder } from './open-canvas'
import { isOnSelection, selectionDragAt } from './selection-drag'

/** What a touch will do, depending on how it continues. */
export interface TouchPlan {
  /** Starts immediately. Only for strokes that can be cancelled when the touch becomes another gesture. */
  readonly immediate?: Interaction
  /** Starts when the finger moves. Without it, the finger moves the view. */
  readonly drag?: Interaction
  /**
   * Starts when the finger has rested for `delay` milliseconds. `begin` returns null when something else follows the
   * finger from then on.
   */
  readonly hold?: { readonly delay: number; readonly begin: () => Interaction | null }
  /** Runs when the finger is lifted without having moved. */
  readonly tap: () => void
}

/** In milliseconds: longer than a finger usually rests before it moves the view. */
const strokeDelay = 400

export function planTouch(at: Point, press: PointerEvent): TouchPlan {
  const touch = toolTouchAt(at)
  const tap = () => finishTap(touch)
  if (selectModeProvider.getState() && !tutorialModeProvider.getState().isActive) {
    const lift = { delay: liftDelayMs, begin: () => liftSelection(press) }
    return { drag: selectionDragAt(at), hold: isOnSelection(at) ? lift : undefined, tap }
  }
  const { stroke } = touch
  if (!stroke) return { tap }

  const beginsAtOnce = press.pointerType === 'pen' || !panModeProvider.getState()
  const drag = beginsAtOnce ? stroke : undefined
  const hold = beginsAtOnce ? undefined : { delay: strokeDelay, begin: () => withGlow(stroke) }
  const isSecond = isSecondTouch(at, press)
  firstTap = null
  if (isSecond) return { drag, hold, tap: () => pickColourBelow(touch) }

  const remember = () => {
    firstTap = { at, time: performance.now() }
  }
  if (beginsAtOnce) return { immediate: stroke, tap: remember }
  return {
    hold,
    tap: () => {
      tap()
      remember()
    },
  }
}

function liftSelection(press: PointerEvent): null {
  const content = selectionToClipboardContent()
  if (content) startBeadDrag(content, press)
  return null
}

let firstTap: { readonly at: Point; readonly time: number } | null = null

/** Detects a double tap: two quick taps on one bead, or so close together that they cannot mean two beads. */
function isSecondTouch(at: Point, { timeStamp }: PointerEvent): boolean {
  if (!firstTap || timeStamp - firstTap.time > 300) return false
  if (Math.hypot(at.x - firstTap.at.x, at.y - firstTap.at.y) < 6) return true
  const [first, second] = [cellUnder(firstTap.at), cellUnder(at)]
  return first !== null && first.row === second?.row && first.column === second.column
}

/**
 * Undoes the paint of the first tap and selects the colour below it. On a blank cell there is no such colour, so it is
 * painted again.
 */
function pickColourBelow(touch: ToolTouch): void {
  abandonStroke()
  if (isBlank(touch)) finishTap(touch)
  else pickColourAt(touch.at)
}

/** Shaped pieces start with white beads. Unless the user paints with white, these count as blank. */
function isBlank({ cell }: ToolTouch): boolean {
  const colour = (cell && openGrid()[cell.row]?.[cell.column]) ?? noBead
  const isUnusedWhite = colour === opaqueWhite && !paletteProvider.getState().colours.includes(colour)
  return isEmptyBeadColor(colour) || isUnusedWhite
}
