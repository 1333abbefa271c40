import type { CellReference } from '../../basics/grid'
import { translateKey } from '../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { insertColumnAt, insertRowAt, removeColumnAt, removeRowAt } from './grid-controls'
import { gridGenerationProvider } from './open-design'
import { type GridLocationOperation, gridLocationOperationProvider } from './tool-modes'

const operations: Record<GridLocationOperation, (cell: CellReference) => boolean> = {
  insertRow: ({ row }) => insertRowAt(row),
  insertColumn: ({ column }) => insertColumnAt(column),
  removeRow: ({ row }) => removeRowAt(row),
  removeColumn: ({ column }) => removeColumnAt(column),
}

/** Asks the user to touch the place for the operation. Choosing the same operation again cancels it. */
export function toggleLocationOperation(operation: GridLocationOperation): void {
  const isCancelled = gridLocationOperationProvider.getState() === operation
  gridLocationOperationProvider.setState(isCancelled ? null : operation, true)
  if (!isCancelled) showMessage(translateKey(prompts[operation]), { tone: 'primary' })
}

const prompts: Record<GridLocationOperation, string> = {
  insertRow: 'grid_controls.tap_row_to_insert',
  insertColumn: 'grid_controls.tap_column_to_insert',
  removeRow: 'grid_controls.tap_row_to_remove',
  removeColumn: 'grid_controls.tap_column_to_remove',
}

/**
 * Inserts or removes a row or column at the touched cell while such an operation is active. Returns true when the touch
 * was used. The operation stays active until it succeeds.
 */
export function runLocationOperation(cell: CellReference | null): boolean {
  const operation = gridLocationOperationProvider.getState()
  if (!operation) return false
  if (!cell) {
    showMessage(translateKey('grid_controls.tap_inside_grid'), { seconds: 2 })
  } else if (operations[operation](cell)) {
    gridLocationOperationProvider.setState(null, true)
    showSuccessMessage(translateKey('grid_controls.location_operation_complete'))
  } else {
    showMessage(translateKey('grid_controls.location_operation_failed'), { seconds: 2 })
  }
  return true
}

gridGenerationProvider.subscribe(() => gridLocationOperationProvider.setState(null, true))
