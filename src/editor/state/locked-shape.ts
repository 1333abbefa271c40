/*
 * Restores the outline after an edit, falling back to the empty cells of a locked shape.
 */
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import { withOutline } from '../operations/apply-template'
import { preserveLockedEmptyCells } from '../operations/empty-cell-lock'
import { isShapeLocked, staggerLayoutProvider } from './stitch-state'

/** Returns the edited grid with the outline of a locked piece restored. */
export function withShapeKept(
  old: Grid,
  grid: Grid,
  keeps: 'cells' | 'outline',
  sideRows: number | null,
): Grid {
  const layout = staggerLayoutProvider.getState()
  // A missing layout or an empty result from withOutline leads on to the lock check.
  const outlined = keeps === 'outline' && layout && withOutline(old, grid, layout, sideRows)
  if (outlined) return outlined
  // After a resize, old and new cells no longer correspond one to one.
  const isSameSize = rowCount(old) === rowCount(grid) && columnCount(old) === columnCount(grid)
  return isShapeLocked() && isSameSize ? preserveLockedEmptyCells(old, grid) : grid
}
