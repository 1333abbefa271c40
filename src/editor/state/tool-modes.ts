import type { Argb } from '../../basics/argb'
import { createStore, type Store } from '../../basics/store'
import { clearSelection } from './selection-store'

const off = () => createStore<boolean>(false)

/** One finger moves the view. */
export const panModeProvider = createStore<boolean>(true)
/** Dragging selects cells or moves the selection. */
export const selectModeProvider = off()
/** A touch fills an area. */
export const fillModeProvider = off()
/** A touch selects the colour of a bead for painting. */
export const eyeDropperModeProvider = off()
/** The eye dropper stays active and searches for beads that are similar to the touched one. */
export const huefindModeProvider = off()

type SelectionToolMode = 'rectangle' | 'lasso'
export const selectionToolMode = createStore<SelectionToolMode>('rectangle')
/** Moved beads are removed from their old place. */
export const cutModeProvider = off()
/** The next touch on the grid pastes the copied beads. */
export const tapToPasteMode = off()

export const gridControlsOpenProvider = off()
export const beadSizePanelOpenProvider = off()
export const mirrorToolbarOpenProvider = off()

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

/** Selecting disables panning with one finger; afterwards the previous mode is restored. */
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
