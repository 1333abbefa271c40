import type { CellReference } from '../../basics/grid'
import { selectionTick } from '../../platform/device/haptics'
import { showSuccessMessage } from '../../ui/messages/messages'
import { repeatToolProvider, resetRepeatTool, selectRepeatRow } from '../state/repeat-tool'
import { onCell, type Tool } from './tool'

/** Two touches choose the rows that are repeated over the rest of the grid. */
export const repeat: Tool = {
  isOn: () => repeatToolProvider.getState().repeatSelecting,
  turnOff: resetRepeatTool,
  needs: ['panel', 'touch'],
  tap: onCell(chooseRow),
}

function chooseRow({ row }: CellReference): void {
  if (selectRepeatRow(row) !== 'applied') return
  selectionTick()
  showSuccessMessage('Pattern applied!')
}
