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
import { doubledWhite } from '../operations/doubled-white'
import { withColoursReplaced } from '../operations/replace-colours'
import { type EditName, type EditRules, editRules } from './edit-rules'
import {
  freshDesign,
  type GridDetails,
  type GridNotifier,
  gridChanged,
  gridProvider,
  gridSnapshot,
  openGrid,
} from './grid-store'
import { withMirrorImages } from './live-mirror'
import { withShapeKept } from './locked-shape'
import { endUnfinishedTools } from './open-design'
import { currentStitch, restoreStitch, type Stitch } from './stitch-state'
import { publishAnew, publishEdit } from './undo-steps'

/** Other values that change in the same undo step. */
interface EditDetails extends Partial<GridDetails> {
  /** The new stitch, when a design is converted. */
  readonly stitch?: Stitch
  /** The adjusted layout, when rows or columns were inserted or removed. */
  readonly layout?: StaggerLayout
}

/**
 * All changes of the open grid go through this function. `change` receives the current grid and returns the new one, or
 * the same grid to change nothing. Returns whether anything changed; if not, no undo step is recorded.
 */
export function runEdit(name: EditName, change: (grid: Grid) => Grid, details?: EditDetails): boolean {
  return edit(editRules[name], change(openGrid()), details)
}

function edit(
  rules: EditRules,
  proposed: Grid,
  { stitch: converted, layout, ...given }: EditDetails = {},
): boolean {
  const state = gridProvider.getState()
  const details = converted ? { ...noSideRows, ...given } : given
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
  const oneWhite = grid === state.grid ? null : doubledWhite(grid)
  if (oneWhite) grid = reuseEqualRows(state.grid, withColoursReplaced(grid, oneWhite))
  if (grid === state.grid && !converted) {
    if (before.stitch) restoreStitch(before.stitch)
    return false
  }

  if (oneWhite) {
    recolourOrder(oneWhite)
    recolourPalette(oneWhite)
  }
  publishEdit({ ...details, grid }, rules.undo ? before : null)
  if (rules.tells) gridChanged()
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
  const judged = (side: number, oldSide: number) => {
    const length = onlyShrinks ? Math.min(side, largestGridSide) : side
    return side < oldSide ? length : Math.max(length, smallestGridSide)
  }
  return isWithinLimits(judged(rows, oldRows), judged(columns, oldColumns))
}

export function isWithinLimits(rows: number, columns: number): boolean {
  if (isValidGridSize(rows, columns)) return true
  log(`Invalid dimensions: ${rows}x${columns}. Exceeds limits.`)
  return false
}

/** Replaces the open grid. Ignored for grids with fewer than three complete rows or columns. */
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
  publishAnew({ ...freshDesign, ...design })
  gridChanged()
}

/** Makes all views repaint the same grid. */
export function refreshGrid(): void {
  gridChanged()
  gridProvider.setState({ grid: openGrid().slice() })
}
