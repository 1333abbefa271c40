import type { Argb } from '../../basics/argb'
import { createStore, type Store } from '../../basics/store'
import { clearSelection } from './selection-store'

const modeSwitch = () => createStore<boolean>(false)

/** One finger moves the view. */
export const panModeProvider = createStore<boolean>(true)
/** Dragging selects cells or moves the selection. */
export const selectModeProvider = modeSwitch()
/** A touch fills an area. */
export const fillModeProvider = modeSwitch()
/** A touch selects the colour of a bead for painting. */
export const eyeDropperModeProvider = modeSwitch()
/** The eye dropper stays active and searches for beads that are similar to the touched one. */
export const huefindModeProvider = modeSwitch()

type SelectionToolMode = 'rectangle' | 'lasso'
export const selectionToolMode = createStore<SelectionToolMode>('rectangle')
/** Moved beads are removed from their old place. */
export const cutModeProvider = modeSwitch()
/** The next touch on the grid pastes the copied beads. */
export const tapToPasteMode = modeSwitch()

export const gridControlsOpenProvider = modeSwitch()
export const beadSizePanelOpenProvider = modeSwitch()
export const mirrorToolbarOpenProvider = modeSwitch()

export type GridLocationOperation = 'insertRow' | 'insertColumn' | 'removeRow' | 'removeColumn'

/** The operation that the next touch on the grid applies to its row or column. */
export const gridLocationOperationProvider = createStore<GridLocationOperation | null>(null)

/** The last sample of the eye dropper. An object, so that the same colour again counts as a new sample. */
interface SampledColour {
  readonly colour: Argb
  readonly time: Date
}

export const lastSampledColour = createStore<SampledColour | null>(null)

export function recordSampledColour(colour: Argb): void {
  lastSampledColour.setState({ colour, time: new Date() }, true)
}

const setModes = (isOn: boolean, ...modes: readonly Store<boolean>[]) => {
  for (const mode of modes) mode.setState(isOn, true)
}

export function setEyeDropperMode(isOn: boolean): void {
  setModes(false, huefindModeProvider)
  setModes(isOn, eyeDropperModeProvider)
}

export function setHuefindMode(isOn: boolean): void {
  setModes(isOn, huefindModeProvider, eyeDropperModeProvider)
}

export function setPanMode(isOn: boolean): void {
  if (isOn) setSelectMode(false)
  setModes(isOn, panModeProvider)
}

let pansAfterSelecting = false

/** Selecting disables panning with one finger; afterwards the previous mode is restored. */
export function setSelectMode(isOn: boolean): void {
  if (isOn === selectModeProvider.getState()) return
  if (isOn) {
    pansAfterSelecting = panModeProvider.getState()
    setModes(false, panModeProvider)
  } else {
    clearSelection()
    setModes(false, cutModeProvider)
    if (pansAfterSelecting) setModes(true, panModeProvider)
  }
  setModes(isOn, selectModeProvider)
}
