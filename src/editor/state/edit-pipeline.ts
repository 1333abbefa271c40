import {
  columnCount,
  type Grid,
  isOpenableGridSize,
  isValidGridSize,
  largestGridSide,
  reuseEqualRows,
  rowCount,
  smallestGridSide,
} from '../../basics/grid'
import { recolourOrder } from '../../colour/colour-order'
import { paletteProvider, recolourPalette } from '../../colour/palette/palette-state'
import { log } from '../../platform/log'
import type { StaggerLayout } from '../../stitch/stagger-layout'
import { duplicateWhiteReplacement } from '../operations/duplicate-white'
import { withColoursReplaced } from '../operations/replace-colours'
import { type EditName, type EditRules, editRules } from './edit-rules'
import {
  freshDesign,
  type GridDetails,
  type GridNotifier,
  gridProvider,
  gridSnapshot,
  notifyGridChanged,
  openGrid,
} from './grid-store'
import { withMirrorImages } from './live-mirror'
import { withShapeKept } from './locked-shape'
import { endUnfinishedTools } from './open-design'
import { currentStitch, restoreStitch, type Stitch } from './stitch-state'
import { publishDesign, publishEdit } from './undo-steps'

/** Other values that change in the same undo step. */
interface EditDetails extends Partial<GridDetails> {
  /** The new stitch, when a design is converted. */
  readonly stitch?: Stitch
  /** The adjusted layout, when rows or columns were inserted or removed. */
  readonly layout?: StaggerLayout
}

/**
 * Edits the open grid with the rules for this kind of edit. `change` receives the current grid and returns the new one,
 * or the same grid to change nothing. Returns whether anything changed; if not, no undo step is recorded.
 */
export function runEdit(name: EditName, change: (grid: Grid) => Grid, details?: EditDetails): boolean {
  return edit(editRules[name], change(openGrid()), details)
}

function edit(
  rules: EditRules,
  proposed: Grid,
  { stitch: converted, layout, ...givenDetails }: EditDetails = {},
): boolean {
  const state = gridProvider.getState()
  const details = converted ? { ...noSideRows, ...givenDetails } : givenDetails
  if (!isAllowedSize(state.grid, proposed, details)) return false

  if (converted) endUnfinishedTools()
  const stitch = converted ?? (layout && { ...currentStitch(), layout })
  const before = gridSnapshot(
    stitch ? currentStitch() : null,
    rules.changesPalette ? paletteProvider.getState() : null,
  )
  if (stitch) restoreStitch(stitch)
  let grid = rules.mirror ? withMirrorImages(state.grid, proposed, rules.mirror) : proposed
  const { warpedSquareSideRowCount: sideRows } = { ...state, ...details }
  if (rules.keeps) grid = withShapeKept(state.grid, grid, rules.keeps, sideRows)
  grid = reuseEqualRows(state.grid, grid)
  const whiteReplacement = grid === state.grid ? null : duplicateWhiteReplacement(grid)
  if (whiteReplacement) grid = reuseEqualRows(state.grid, withColoursReplaced(grid, whiteReplacement))
  if (grid === state.grid && !converted) {
    if (before.stitch) restoreStitch(before.stitch)
    return false
  }

  if (whiteReplacement) {
    recolourOrder(whiteReplacement)
    recolourPalette(whiteReplacement)
  }
  publishEdit({ ...details, grid }, rules.undo ? before : null)
  if (rules.notifies) notifyGridChanged()
  return true
}

/** The stored number of side rows belongs to the previous piece. */
const noSideRows = { triangleSideRowCount: null, warpedSquareSideRowCount: null }

/**
 * Imported designs may be smaller or larger than the editor allows. They may still be resized towards the allowed
 * range.
 */
function isAllowedSize(old: Grid, grid: Grid, details: Partial<GridDetails>): boolean {
  const [rows, columns] = [rowCount(grid), columnCount(grid)]
  const [oldRows, oldColumns] = [rowCount(old), columnCount(old)]
  if (rows === oldRows && columns === oldColumns) return true
  const followsSideRows = details.triangleSideRowCount || details.warpedSquareSideRowCount
  if (followsSideRows) return isOpenableGridSize(rows, columns)
  const onlyShrinks = rows <= oldRows && columns <= oldColumns
  const sideToCheck = (side: number, oldSide: number) => {
    const length = onlyShrinks ? Math.min(side, largestGridSide) : side
    return side < oldSide ? length : Math.max(length, smallestGridSide)
  }
  return isWithinLimits(sideToCheck(rows, oldRows), sideToCheck(columns, oldColumns))
}

export function isWithinLimits(rows: number, columns: number): boolean {
  if (isValidGridSize(rows, columns)) return true
  log(`Invalid dimensions: ${rows}x${columns}. Exceeds limits.`)
  return false
}

/** Replaces the open grid. Ignores grids with fewer than three rows or columns, or with rows of different lengths. */
export function setGrid(grid: Grid, { pushUndo = true, applyLock = true } = {}): void {
  const columns = columnCount(grid)
  const isWhole = rowCount(grid) >= smallestGridSide && columns >= smallestGridSide
  if (!isWhole || grid.some((row) => row.length !== columns)) return
  edit({ ...editRules.replaceGrid, undo: pushUndo, keeps: applyLock ? 'cells' : null }, grid, {
    columnPhaseShift: 0,
    rowPhaseShift: 0,
  })
}

/** Opens another design with an empty undo history. Missing values get their defaults. */
export function beginWithGrid(design: Partial<GridNotifier> & { readonly grid: Grid }): void {
  publishDesign({ ...freshDesign, ...design })
  notifyGridChanged()
}

/** Makes all views repaint the same grid. */
export function refreshGrid(): void {
  notifyGridChanged()
  gridProvider.setState({ grid: openGrid().slice() })
}
