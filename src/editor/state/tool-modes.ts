import type { Argb } from '../../basics/argb'
import { createStore, type Store } from '../../basics/store'
import { clearSelection } from './selection-store'

const off = () => createStore<boolean>(false)

/** One finger moves the view. */
export const panModeProvider = createStore<boolean>(true)
/** A drag selects cells or moves them. */
export const selectModeProvider = off()
/** A touch fills an area. */
export const fillModeProvider = off()
/** A touch takes the colour of a bead. */
export const eyeDropperModeProvider = off()
/** The eye dropper stays on, and looks for beads like the one that was touched. */
export const huefindModeProvider = off()

type SelectionToolMode = 'rectangle' | 'lasso'
export const selectionToolMode = createStore<SelectionToolMode>('rectangle')
/** Selected beads leave their old place when they are moved. */
export const cutModeProvider = off()
/** The next touch of the grid pastes what was copied. */
export const tapToPasteMode = off()

export const gridControlsOpenProvider = off()
export const beadSizePanelOpenProvider = off()
export const mirrorToolbarOpenProvider = off()

export type GridLocationOperation = 'insertRow' | 'insertColumn' | 'removeRow' | 'removeColumn'

/** What the next touch of the grid does to its row or column. */
export const gridLocationOperationProvider = createStore<GridLocationOperation | null>(null)

/** What the eye dropper took last. The same colour again is a new sample. */
interface SampledColour {
  readonly colour: Argb
  readonly time: Date
}

export const lastSampledColour = createStore<SampledColour | null>(null)

export function recordSampledColour(colour: Argb): void {
  lastSampledColour.setState({ colour, time: new Date() }, true)
}

const turn = (isOn: boolean, ...modes: readonly Store<boolean>[]) => {
  for (const mode of modes) mode.setState(isOn, true)
}

export function setEyeDropperMode(isOn: boolean): void {
  turn(false, huefindModeProvider)
  turn(isOn, eyeDropperModeProvider)
}

export function setHuefindMode(isOn: boolean): void {
  turn(isOn, huefindModeProvider, eyeDropperModeProvider)
}

export function setPanMode(isOn: boolean): void {
  if (isOn) setSelectMode(false)
  turn(isOn, panModeProvider)
}

let pansAfterSelecting = false

/** While the finger selects, it cannot move the view; afterwards it can again if it could before. */
export function setSelectMode(isOn: boolean): void {
  if (isOn === selectModeProvider.getState()) return
  if (isOn) {
    pansAfterSelecting = panModeProvider.getState()
    turn(false, panModeProvider)
  } else {
    clearSelection()
    turn(false, cutModeProvider)
    if (pansAfterSelecting) turn(true, panModeProvider)
  }
  turn(isOn, selectModeProvider)
}
