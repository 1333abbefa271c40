import { runLocationOperation } from '../state/location-operation'
import { gridControlsOpenProvider, gridLocationOperationProvider } from '../state/tool-modes'
import type { Tool } from './tool'

/** Inserts, removes and shifts rows and columns. */
export const gridControl: Tool = {
  isOn: gridControlsOpenProvider.getState,
  turnOff: () => gridControlsOpenProvider.setState(false),
  needs: ['panel'],
}

/** Inserts or removes a row or column at the touched cell. */
export const line: Tool = {
  isOn: () => gridLocationOperationProvider.getState() !== null,
  turnOff: () => gridLocationOperationProvider.setState(null),
  needs: ['touch'],
  parent: 'gridControl',
  tap: ({ cell }) => runLocationOperation(cell),
}
