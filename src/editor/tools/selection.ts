import { clearSelection, mainSelection } from '../state/selection-store'
import { selectModeProvider, setSelectMode } from '../state/tool-modes'
import type { GridTouch, Tool } from './tool'

/** Drags select beads and move them. */
export const selection: Tool = {
  isOn: selectModeProvider.getState,
  putAway: () => setSelectMode(false),
  needs: ['panel', 'touch'],
}

/** A tap beside them lets go. */
export const selectedBeads: Tool = {
  isOn: () => mainSelection.getState().selectedCells.size > 0,
  putAway: clearSelection,
  needs: [],
  within: 'selection',
  tap: leaveSelection,
}

function leaveSelection({ cell }: GridTouch): void {
  const isSelected = cell && mainSelection.getState().selectedCells.has(cell.row, cell.column)
  if (!isSelected) clearSelection()
}
