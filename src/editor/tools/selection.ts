/*
 * Connects select mode and the selected cells to the tool list as a parent and its child, so that
 * ending the mode also drops the selection.
 */
import { clearSelection, mainSelection } from '../state/selection-store'
import { selectModeProvider, setSelectMode } from '../state/tool-modes'
import type { GridTouch, Tool } from './tool'

/** Dragging selects beads or moves the selection. */
export const selection: Tool = {
  isOn: selectModeProvider.getState,
  turnOff: () => setSelectMode(false),
  needs: ['panel', 'touch'],
}

/** A tap outside the selection clears it. */
export const selectedBeads: Tool = {
  isOn: () => mainSelection.getState().selectedCells.size > 0,
  turnOff: clearSelection,
  needs: [],
  parent: 'selection',
  tap: leaveSelection,
}

function leaveSelection({ cell }: GridTouch): void {
  // A touch between beads has a null cell and so clears the selection as well.
  const isSelected = cell && mainSelection.getState().selectedCells.has(cell.row, cell.column)
  if (!isSelected) clearSelection()
}
