import {
  columnCount,
  type Grid,
  isOpenableGridSize,
  isValidGridSize,
  largestGridSide,
  rowCount,
  sharingRows,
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

/** What else an edit changes in the same undo step. */
interface EditDetails extends Partial<GridDetails> {
  /** For a design that is converted: how its beads are sewn from now on. */
  readonly stitch?: Stitch
  /** The same stitch, counted from another line. */
  readonly layout?: StaggerLayout
}

/**
 * The one way to write the open grid. The change gets the grid as it is and returns it as it should be, or
 * the same grid to leave it alone. Tells whether anything changed; if not, there is nothing to undo either.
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
  grid = sharingRows(state.grid, grid)
  const oneWhite = grid === state.grid ? null : doubledWhite(grid)
  if (oneWhite) grid = sharingRows(state.grid, withColoursReplaced(grid, oneWhite))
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

/** Side rows belong to the piece that was sewn before. */
const noSideRows = { triangleSideRowCount: null, warpedSquareSideRowCount: null }

/** Designs from elsewhere may be too small or too large for the editor. They can still come nearer to its limits. */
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

/** Another grid in place of the open one. One without three full rows and columns is ignored. */
export function setGrid(grid: Grid, { pushUndo = true, applyLock = true } = {}): void {
  const columns = columnCount(grid)
  const isWhole = rowCount(grid) >= smallestGridSide && columns >= smallestGridSide
  if (!isWhole || grid.some((row) => row.length !== columns)) return
  edit({ ...editRules.replaceGrid, undo: pushUndo, keeps: applyLock ? 'cells' : null }, grid, {
    columnPhaseShift: 0,
    rowPhaseShift: 0,
  })
}

/** Another design, with nothing to undo. What it does not bring has its first value. */
export function beginWithGrid(design: Partial<GridNotifier> & { readonly grid: Grid }): void {
  publishAnew({ ...freshDesign, ...design })
  gridChanged()
}

/** Lets everybody draw the same grid anew. */
export function refreshGrid(): void {
  gridChanged()
  gridProvider.setState({ grid: openGrid().slice() })
}
