/*
 * Mirrors the open grid as one edit, choosing the method by the kind of piece: shaped pieces use
 * the symmetry modes, others the mirror directions and the axis.
 */
import { isShapedPiece } from '../../stitch/piece'
import { bulkMirror } from '../operations/bulk-mirror'
import { ShapeSymmetry } from '../operations/shape-symmetry'
import { runEdit } from './edit-pipeline'
import { mirrorDirectionsProvider, mirrorModesProvider, openMirrorAxis } from './mirror-state'
import { openSewnGrid, openShapedPiece } from './open-piece'

/** Mirrors the whole grid in all chosen ways. Returns false when none is chosen. */
export function applyMirror(): boolean {
  const sewn = openSewnGrid()
  if (isShapedPiece(sewn)) {
    const modes = mirrorModesProvider.getState()
    // Leaves before runEdit, so an empty choice makes no edit.
    if (modes.size === 0) return false
    runEdit('mirrorGrid', (grid) => new ShapeSymmetry(openShapedPiece(), modes).applyTo(grid))
  } else {
    const directions = mirrorDirectionsProvider.getState()
    if (directions.size === 0) return false
    // The chosen directions are read once, before the edit starts.
    runEdit('mirrorGrid', (grid) => bulkMirror(grid, sewn, directions, openMirrorAxis()))
  }
  return true
}
