import { cancelLayoutEditing, layoutEditProvider, togglePhase } from '../state/layout-edit-store'
import { onCell, type Tool } from './tool'

/** Edits the stagger of the design: a touch shifts a row or column. */
export const layoutEditing: Tool = {
  isOn: () => layoutEditProvider.getState().isActive,
  turnOff: cancelLayoutEditing,
  needs: ['panel'],
  tap: onCell(({ row, column }) => togglePhase(layoutEditProvider.getState().axis === 'rows' ? row : column)),
}
