import type { CellReference } from '../../basics/grid'
import type { CellMask } from '../../stitch/cell-mask'
import { withSelectionMoved } from '../operations/move-selection'
import { withBeads } from '../operations/paint-cells'
import { type CopiedCells, placeClipboardContent } from '../operations/paste-cells'
import {
  withSelectionDeleted,
  withSelectionMirrored,
  withSelectionRotated,
} from '../operations/selection-transforms'
import { runEdit } from './edit-pipeline'
import { openSewnGrid } from './open-piece'
import { drawColorProvider } from './stitch-state'

/** Copies or moves the selected beads by this number of rows and columns. */
export function moveSelection(selection: CellMask, rows: number, columns: number, isCut: boolean): boolean {
  const cutFill = isCut ? drawColorProvider.getState() : null
  return runEdit('moveSelection', (grid) =>
    withSelectionMoved(grid, openSewnGrid(), selection, { rows, columns }, cutFill),
  )
}

export function mirrorSelectionHorizontally(selection: CellMask): boolean {
  return runEdit('transformSelection', (grid) => withSelectionMirrored(grid, openSewnGrid(), selection, true))
}

export function mirrorSelectionVertically(selection: CellMask): boolean {
  return runEdit('transformSelection', (grid) =>
    withSelectionMirrored(grid, openSewnGrid(), selection, false),
  )
}

export function rotateSelectionClockwise(selection: CellMask): boolean {
  return runEdit('transformSelection', (grid) => withSelectionRotated(grid, selection))
}

export function deleteSelectedBeads(selection: CellMask): boolean {
  return runEdit('transformSelection', (grid) => withSelectionDeleted(grid, selection))
}

/**
 * Pastes copied beads with the top left corner of their bounding box on a cell. With `removesOriginals`, also removes
 * them from their old place. Returns the number of pasted beads.
 */
export function pasteClipboardContent(
  content: CopiedCells,
  anchor: CellReference,
  removesOriginals = false,
): number {
  const beads = placeClipboardContent(content, openSewnGrid(), anchor)
  const colour = drawColorProvider.getState()
  const vacated =
    removesOriginals && beads.length > 0 ? content.cells.map((cell) => ({ ...cell, colour })) : []
  runEdit('paste', (grid) => withBeads(withBeads(grid, vacated), beads))
  return beads.length
}
