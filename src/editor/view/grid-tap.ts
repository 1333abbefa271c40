/*
 * Decides what a touch of the bead grid means under the editor's current modes. A tap and a drag
 * both turn their point into a GridTap and take the first matching entry of one ordered table, so
 * they agree on the meaning. An entry either runs once with the tap or supplies a stroke that
 * follows the finger. The modes are read from the stores at each lookup, so a change of mode
 * counts from the next touch.
 */
import type { Argb } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import { selectionTick } from '../../platform/device/haptics'
import { translateKey } from '../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { legendColorAt } from '../painters/colour-legend'
import { handleTapToPaste } from '../state/clipboard-content'
import { layoutEditProvider, togglePhase } from '../state/layout-edit-store'
import { runLocationOperation } from '../state/location-operation'
import { mirrorAxisProvider, setMirrorAxis } from '../state/mirror-state'
import { repeatToolProvider, selectRepeatRow } from '../state/repeat-tool'
import { clearSelection, mainSelection } from '../state/selection-store'
import {
  eyeDropperModeProvider,
  fillModeProvider,
  gridLocationOperationProvider,
  tapToPasteMode,
} from '../state/tool-modes'
import '../state/touch-tools'
import { tutorialModeProvider } from '../state/tutorial-mode'
import { pickLegendColour } from './colour-pick'
import { fillStroke } from './fill-stroke'
import type { Interaction } from './interaction'
import { cellUnder, openCanvas, shownGrid } from './open-canvas'
import { paintStroke } from './paint-stroke'
import { pickStroke } from './pick-stroke'

interface GridTap {
  /** From the middle of the view. */
  readonly at: Point
  /**
   * Null where the geometry finds no bead. Entries wrapped in onCell then do nothing, but they
   * still claim the touch, so no later entry gets it.
   */
  readonly cell: CellReference | null
}

interface TapAction {
  /**
   * Must not change state: strokeAt also asks this for touches whose action it never runs.
   */
  readonly isMeant: (tap: GridTap) => boolean
  readonly run: (tap: GridTap) => void
}

/** A tool that works where the finger goes. */
interface StrokeTool {
  readonly isMeant: () => boolean
  readonly stroke: Interaction
}

/** For an action that needs a bead. */
const onCell = (run: (cell: CellReference) => void) => (tap: GridTap) => {
  if (tap.cell) run(tap.cell)
}

/** What a touch of the grid can mean. The first that applies has it. */
const touchActions: readonly (TapAction | StrokeTool)[] = [
  // While the piece is woven, the design stays as it is.
  { isMeant: () => tutorialModeProvider.getState().isActive, run: () => {} },
  {
    // Stands before paste and selection, so a legend colour can be picked while those are active,
    // but after weaving, which ignores it. The test is against null, so a colour value of 0 would
    // still count.
    isMeant: ({ at }) => legendColourUnder(at) !== null,
    run: ({ at }) => pickLegendColour(legendColourUnder(at)!),
  },
  { isMeant: tapToPasteMode.getState, run: ({ at }) => pasteAround(at) },
  { isMeant: () => mainSelection.getState().selectedCells.size > 0, run: leaveSelection },
  { isMeant: () => layoutEditProvider.getState().isActive, run: onCell(moveLine) },
  {
    // Not wrapped in onCell: the operation is also told about a tap that hit no bead, as null.
    isMeant: () => gridLocationOperationProvider.getState() !== null,
    run: ({ cell }) => runLocationOperation(cell),
  },
  { isMeant: () => mirrorAxisProvider.getState().awaitsTap, run: onCell(chooseMirrorAxis) },
  { isMeant: eyeDropperModeProvider.getState, stroke: pickStroke },
  { isMeant: fillModeProvider.getState, stroke: fillStroke },
  { isMeant: () => repeatToolProvider.getState().repeatSelecting, run: onCell(chooseRepeatedRow) },
  { isMeant: () => true, stroke: paintStroke },
]

/**
 * The last entry applies to everything, so the search cannot come back empty. An entry added below
 * it would never be reached.
 */
const actionFor = (tap: GridTap) => touchActions.find(({ isMeant }) => isMeant(tap))!

/** What a finger can go on with that touches the grid there, or null when only a tap has a meaning. */
export function strokeAt(at: Point): Interaction | null {
  const action = actionFor({ at, cell: cellUnder(at) })
  return 'stroke' in action ? action.stroke : null
}

export function handleGridTap(at: Point): void {
  const tap = { at, cell: cellUnder(at) }
  const action = actionFor(tap)
  if ('run' in action) {
    action.run(tap)
  } else {
    // A tap with a stroke tool is a stroke without movement. With paintStroke, start opens the
    // undo step and paints one bead, and end closes the step.
    action.stroke.start(at)
    action.stroke.end()
  }
}

/** The legend stands right of the grid. */
function legendColourUnder(at: Point): Argb | null {
  const canvas = openCanvas()
  const shown = canvas.screenToShown(at)
  // With a piece 31 units wide, a touch at x = 30 gives null and one at x = 33 is looked up in the
  // legend.
  return shown.x > canvas.shownSize.width ? legendColorAt(shownGrid(), shown) : null
}

/**
 * Works from the point and not from the cell, so a tap beside the beads is passed on as well.
 */
function pasteAround(at: Point): void {
  const canvas = openCanvas()
  const { point, cells } = canvas.pointAmongCells(canvas.screenToGrid(at))
  handleTapToPaste(point, cells)
}

function leaveSelection({ cell }: GridTap): void {
  // Without a cell this is null, so a tap outside the beads clears the selection too. A tap on a
  // selected bead leaves it as it is, and neither case paints.
  const isSelected = cell && mainSelection.getState().selectedCells.has(cell.row, cell.column)
  if (!isSelected) clearSelection()
}

function moveLine({ row, column }: CellReference): void {
  // A tap on row 3, column 7 toggles phase 3 when the axis is rows, otherwise phase 7.
  togglePhase(layoutEditProvider.getState().axis === 'rows' ? row : column)
}

function chooseMirrorAxis({ row, column }: CellReference): void {
  setMirrorAxis(row, column)
  showSuccessMessage(translateKey('mirror.axis_set'))
}

function chooseRepeatedRow({ row }: CellReference): void {
  const result = selectRepeatRow(row)
  if (result === 'needsLastRow') {
    showMessage('Now select the last row of the pattern', { tone: 'blue' })
  } else if (result === 'applied') {
    selectionTick()
    showSuccessMessage('Pattern applied!')
  }
}
