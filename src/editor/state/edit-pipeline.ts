import { followGridColors } from '../../colour/colour-order'
import {
  columnCount,
  type Grid,
  isOpenableGridSize,
  isValidGridSize,
  rowCount,
  sharingRows,
  smallestGridSide,
} from '../../model/grid'
import { log } from '../../platform/log'
import { type EditName, type EditRules, editRules } from './edit-rules'
import {
  freshDesign,
  type GridDetails,
  type GridNotifier,
  type GridSnapshot,
  gridChanged,
  gridHistory,
  gridProvider,
  openGrid,
  snapshotOf,
} from './grid-store'
import { withMirrorImages } from './live-mirror'
import { withShapeKept } from './locked-shape'
import { currentStitch, restoreStitch, type Stitch } from './stitch-state'
import type { History } from './undo-history'

/** What else an edit changes in the same undo step. */
export interface EditDetails extends Partial<GridDetails> {
  /** For a design that is converted: how its beads are sewn from now on. */
  readonly stitch?: Stitch
}

/**
 * The one way to write the open grid. The change gets the grid as it is and returns it as it should be, or the
 * same grid to leave it alone. Tells whether anything changed; if not, there is nothing to undo either.
 */
export function runEdit(name: EditName, change: (grid: Grid) => Grid, details?: EditDetails): boolean {
  return edit(editRules[name], change(openGrid()), details)
}

function edit(rules: EditRules, proposed: Grid, { stitch, ...details }: EditDetails = {}): boolean {
  const state = gridProvider.getState()
  if (!isAllowedSize(state.grid, proposed, details)) return false

  const before = { ...snapshotOf(state), stitch: stitch ? currentStitch() : null }
  if (stitch) restoreStitch(stitch)
  let grid = rules.mirror ? withMirrorImages(state.grid, proposed, rules.mirror) : proposed
  const { warpedSquareSideRowCount: sideRows } = { ...state, ...details }
  if (rules.keeps) grid = withShapeKept(state.grid, grid, rules.keeps, sideRows)
  grid = sharingRows(state.grid, grid)
  if (grid === state.grid && !stitch) return false

  if (!stroke?.isRunning) stroke = null
  publish({ ...details, grid, history: rules.undo ? historyWith(before) : state.history })
  if (rules.tells) gridChanged()
  return true
}

/** A side that does not shrink is never too short: designs from elsewhere may have a single row, and grow. */
function isAllowedSize(old: Grid, grid: Grid, details: Partial<GridDetails>): boolean {
  const [rows, columns] = [rowCount(grid), columnCount(grid)]
  const [oldRows, oldColumns] = [rowCount(old), columnCount(old)]
  if (rows === oldRows && columns === oldColumns) return true
  const followsSideRows = details.triangleSideRowCount || details.warpedSquareSideRowCount
  if (followsSideRows) return isOpenableGridSize(rows, columns)
  const grown = (side: number, oldSide: number) => (side < oldSide ? side : Math.max(side, smallestGridSide))
  return isWithinLimits(grown(rows, oldRows), grown(columns, oldColumns))
}

export function isWithinLimits(rows: number, columns: number): boolean {
  if (isValidGridSize(rows, columns)) return true
  log(`Invalid dimensions: ${rows}x${columns}. Exceeds limits.`)
  return false
}

function publish(next: Partial<GridNotifier> & { readonly grid: Grid }): void {
  gridProvider.setState(next)
  followGridColors(next.grid)
}

/** Puts another grid in place of the open one. A grid without at least three full rows and columns is ignored. */
export function setGrid(grid: Grid, { pushUndo = true, applyLock = true } = {}): void {
  const columns = columnCount(grid)
  const isWhole = rowCount(grid) >= smallestGridSide && columns >= smallestGridSide
  if (!isWhole || grid.some((row) => row.length !== columns)) return
  edit({ ...editRules.replaceGrid, undo: pushUndo, keeps: applyLock ? 'cells' : null }, grid, {
    columnPhaseShift: 0,
    rowPhaseShift: 0,
  })
}

/** Another design comes in, or a new one begins: what it does not bring has its first value, and nothing can be undone. */
export function beginWithGrid(design: Partial<GridNotifier> & { readonly grid: Grid }): void {
  stroke = null
  publish({ ...freshDesign, ...design })
  gridChanged()
}

export function clearHistory(): void {
  stroke = null
  gridProvider.setState({ history: gridHistory.empty })
}

/** Lets everybody draw the same grid anew. */
export function refreshGrid(): void {
  gridChanged()
  gridProvider.setState({ grid: openGrid().slice() })
}

/** A finger on its way over the grid, or the last one that left it. */
interface Stroke {
  readonly before: GridNotifier
  readonly isRunning: boolean
  readonly hasStep: boolean
}

let stroke: Stroke | null = null

/** From here to the end of the stroke, all edits are one undo step. */
export function beginStroke(): void {
  stroke = { before: gridProvider.getState(), isRunning: true, hasStep: false }
}

export function endStroke(): void {
  if (stroke) stroke = { ...stroke, isRunning: false }
}

/**
 * Takes the stroke back as if the finger had never touched the grid, with nothing to undo or redo. Also right
 * after it has ended: the second touch of a double tap does not mean to paint.
 */
export function abandonStroke(): void {
  if (stroke?.hasStep) restore(snapshotOf(stroke.before), stroke.before.history)
  stroke = null
}

export const undo = () => travel('undo')
export const redo = () => travel('redo')

function travel(direction: 'undo' | 'redo'): void {
  const state = gridProvider.getState()
  const stitch = state.history[direction].at(-1)?.stitch && currentStitch()
  const step = gridHistory[direction](state.history, { ...snapshotOf(state), stitch: stitch ?? null })
  if (!step) return
  restore(step.state, step.history)
  // A finger that is still painting goes on with a step of its own.
  if (stroke?.isRunning) beginStroke()
  else stroke = null
}

function restore({ stitch, ...gridState }: GridSnapshot, history: History<GridSnapshot>): void {
  if (stitch) restoreStitch(stitch)
  publish({ ...gridState, history })
  gridChanged()
}

function historyWith(before: GridSnapshot): History<GridSnapshot> {
  const { history } = gridProvider.getState()
  if (stroke?.hasStep) return history
  if (stroke) stroke = { ...stroke, hasStep: true }
  return gridHistory.record(history, before)
}
