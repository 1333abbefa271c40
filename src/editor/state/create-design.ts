import { isEmptyBeadColor, noBead, opaqueWhite } from '../../basics/argb'
import { filledGrid, type Grid, largestGridSide, mapColours } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import { defaultBeadSizeEntry } from '../../stitch/bead-size/bead-size-catalogue'
import { designBeadSizeFromEntry } from '../../stitch/bead-size/bead-sizes'
import { isShapedPiece, type Piece, pieceOf } from '../../stitch/piece'
import { newPiece } from '../../stitch/template-catalogue/new-piece'
import type { NewDesignChoice } from '../../stitch/template-catalogue/stitch-template'
import { applyGridTemplate } from '../../stitch/templates/grid-template'
import { layoutOutline } from '../../stitch/templates/layout-outline'
import { runEdit } from './edit-pipeline'
import { openInEditor } from './incoming-design'
import { startLayoutEditing } from './layout-edit-store'
import { openSewnGrid } from './open-piece'
import {
  currentStitch,
  drawColorProvider,
  type Stitch,
  staggerLayoutProvider,
  stitchOf,
} from './stitch-state'
import { clearHistory } from './undo-steps'
import { clearCurrentWork, restorePalette } from './working-state'

/** Opens a new, unsaved design. The last session is discarded, except for the palette. */
export async function beginNewDesign({ grid, style, layout, beadSize, sideRows }: Piece): Promise<void> {
  await restorePalette()
  void clearCurrentWork()
  await openInEditor({
    grid,
    stitch: stitchOf(style, layout),
    beadSize,
    triangleSideRowCount: sideRows,
    warpedSquareSideRowCount: sideRows,
  })
}

/** Creates the design that the user has chosen in the new-design dialog. */
export async function createDesignFromLayout(choice: NewDesignChoice): Promise<void> {
  await beginNewDesign(newPiece(choice))
  if (choice.template.id === 'custom_layout') startLayoutEditing()
}

/** Opens an empty grid with the stitch of the current design. */
export async function createNewGrid(wantedRows = 50, wantedColumns = 50): Promise<void> {
  const [rows, columns] = [wantedRows, wantedColumns].map((count) => clamp(count, 1, largestGridSide))
  const { style, layout } = stitchForAnySize()
  const outline = layout && layoutOutline(layout, { rows, columns })
  const grid: Grid = outline
    ? applyGridTemplate([], outline)
    : filledGrid(rows, columns, drawColorProvider.getState())
  await beginNewDesign(
    pieceOf(grid, { style, layout, beadSize: designBeadSizeFromEntry(defaultBeadSizeEntry()) }),
  )
}

/**
 * The current stitch, reduced to what works for a grid of any size: shaped pieces become loom, and a Russian leaf
 * earring loses its outline.
 */
function stitchForAnySize(): Stitch {
  if (isShapedPiece(openSewnGrid())) return stitchOf('loom', null)
  const { style, layout } = currentStitch()
  return stitchOf(style, layout?.variant === 'russianLeafEarring' ? null : layout)
}

/**
 * Removes all beads and the undo history. A locked outline is filled with white beads, because empty cells could not be
 * painted again.
 */
export function clearPattern(): void {
  const cleared = staggerLayoutProvider.getState()?.requiresEmptyCellLock ? opaqueWhite : noBead
  void clearCurrentWork()
  runEdit('clearPattern', (grid) =>
    mapColours(grid, (colour) => (isEmptyBeadColor(colour) ? noBead : cleared)),
  )
  clearHistory()
}
