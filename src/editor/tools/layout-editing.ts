import { cancelLayoutEditing, layoutEditProvider, togglePhase } from '../state/layout-edit-store'
import { onCell, type Tool } from './tool'

/** The stagger of the design, drawn by hand: a touch moves a row or column. */
export const layoutEditing: Tool = {
  isOn: () => layoutEditProvider.getState().isActive,
  putAway: cancelLayoutEditing,
  needs: ['panel'],
  tap: onCell(({ row, column }) => togglePhase(layoutEditProvider.getState().axis === 'rows' ? row : column)),
}
