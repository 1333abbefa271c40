import { isEmptyBeadColor, noBead, opaqueWhite } from '../../colour/argb'
import { mapCells } from '../../model/grid'
import { runEdit } from './edit-pipeline'
import { staggerLayoutProvider } from './stitch-state'
import { clearHistory } from './undo-steps'

/** Takes all beads away for good. A locked shape keeps white ones, or nobody could paint it again. */
export function clearPattern(): void {
  const cleared = staggerLayoutProvider.getState()?.requiresEmptyCellLock ? opaqueWhite : noBead
  runEdit('clearPattern', (grid) => mapCells(grid, (colour) => (isEmptyBeadColor(colour) ? noBead : cleared)))
  clearHistory()
}
