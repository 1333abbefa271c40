import { isEmptyBeadColor, noBead, opaqueWhite } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { paletteProvider } from '../../colour/palette/palette-state'
import { selectionToClipboardContent } from '../state/clipboard-content'
import { openGrid } from '../state/grid-store'
import { panModeProvider, selectModeProvider } from '../state/tool-modes'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { abandonStroke } from '../state/undo-steps'
import { finishTap, type MeantTouch, meaningOf } from '../tools/tools'
import { liftDelay, startBeadDrag } from './bead-drag'
import { glowing } from './bead-glow'
import { pickColourAt } from './colour-pick'
import type { Interaction } from './interaction'
import { cellUnder } from './open-canvas'
import { isOnSelection, selectionDragAt } from './selection-drag'

/** What a touch can become. */
export interface TouchPlan {
  /** Begins with the touch. For what can be taken back when the finger turns out to mean something else. */
  readonly atOnce?: Interaction
  /** Begins once the finger moves. Without it, the view moves. */
  readonly drag?: Interaction
  /** Begins when the finger rests for so many milliseconds. No interaction: the finger is followed elsewhere. */
  readonly hold?: { readonly delay: number; readonly begin: () => Interaction | null }
  /** The finger left where it came. */
  readonly tap: () => void
}

/** Long enough for a finger that is only about to move the view. */
const strokeDelay = 400

export function planTouch(at: Point, press: PointerEvent): TouchPlan {
  const touch = meaningOf(at)
  const tap = () => finishTap(touch)
  if (selectModeProvider.getState() && !tutorialModeProvider.getState().isActive) {
    const lift = { delay: liftDelay, begin: () => liftSelection(press) }
    return { drag: selectionDragAt(at), hold: isOnSelection(at) ? lift : undefined, tap }
  }
  const { stroke } = touch
  if (!stroke) return { tap }

  const beginsAtOnce = press.pointerType === 'pen' || !panModeProvider.getState()
  const drag = beginsAtOnce ? stroke : undefined
  const hold = beginsAtOnce ? undefined : { delay: strokeDelay, begin: () => glowing(stroke) }
  const isSecond = isSecondTouch(at, press)
  firstTap = null
  if (isSecond) return { drag, hold, tap: () => takeColourBelow(touch) }

  const remember = () => {
    firstTap = { at, time: performance.now() }
  }
  if (beginsAtOnce) return { atOnce: stroke, tap: remember }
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

/** Two quick taps on one bead, or so near to each other that even on the smallest beads no two are meant. */
function isSecondTouch(at: Point, { timeStamp }: PointerEvent): boolean {
  if (!firstTap || timeStamp - firstTap.time > 300) return false
  if (Math.hypot(at.x - firstTap.at.x, at.y - firstTap.at.y) < 6) return true
  const [first, second] = [cellUnder(firstTap.at), cellUnder(at)]
  return first !== null && first.row === second?.row && first.column === second.column
}

/** The first tap has painted, which was not meant: unless nothing lies there that could be taken. */
function takeColourBelow(touch: MeantTouch): void {
  abandonStroke()
  if (isBlank(touch)) finishTap(touch)
  else pickColourAt(touch.at)
}

/** Shaped pieces begin white. For who does not paint with white, such beads are blank. */
function isBlank({ cell }: MeantTouch): boolean {
  const colour = (cell && openGrid()[cell.row]?.[cell.column]) ?? noBead
  const isUnusedWhite = colour === opaqueWhite && !paletteProvider.getState().colours.includes(colour)
  return isEmptyBeadColor(colour) || isUnusedWhite
}
