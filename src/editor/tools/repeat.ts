import type { CellReference } from '../../basics/grid'
import { selectionTick } from '../../platform/device/haptics'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { repeatToolProvider, resetRepeatTool, selectRepeatRow } from '../state/repeat-tool'
import { onCell, type Tool } from './tool'

/** Two touches tell which rows fill the rest of the grid. */
export const repeat: Tool = {
  isOn: () => repeatToolProvider.getState().repeatSelecting,
  putAway: resetRepeatTool,
  needs: ['touch'],
  tap: onCell(chooseRow),
}

function chooseRow({ row }: CellReference): void {
  const result = selectRepeatRow(row)
  if (result === 'needsLastRow') {
    showMessage('Now select the last row of the pattern', { tone: 'blue' })
  } else if (result === 'applied') {
    selectionTick()
    showSuccessMessage('Pattern applied!')
  }
}
