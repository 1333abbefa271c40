import { runLocationOperation } from '../state/location-operation'
import { gridControlsOpenProvider, gridLocationOperationProvider } from '../state/tool-modes'
import type { Tool } from './tool'

/** Rows and columns come, go and move. */
export const gridControl: Tool = {
  isOn: gridControlsOpenProvider.getState,
  putAway: () => gridControlsOpenProvider.setState(false),
  needs: ['panel'],
}

/** A row or column is to come or go where the grid is touched. */
export const line: Tool = {
  isOn: () => gridLocationOperationProvider.getState() !== null,
  putAway: () => gridLocationOperationProvider.setState(null),
  needs: ['touch'],
  within: 'gridControl',
  tap: ({ cell }) => runLocationOperation(cell),
}
