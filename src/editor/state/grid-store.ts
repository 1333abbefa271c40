import { createStore } from 'zustand/vanilla'
import { opaqueWhite } from '../../colour/argb'
import { columnCount, filledGrid, type Grid, rowCount } from '../../model/grid'
import type { DesignBeadSize } from '../../stitch/bead_size/bead-sizes'
import { createHistory, type History } from './undo-history'

/** What an undo step brings back. Rows that did not change are shared between snapshots. */
export interface GridSnapshot {
  readonly grid: Grid
  readonly columnPhaseShift: number
  readonly rowPhaseShift: number
  readonly triangleSideRowCount: number | null
  readonly warpedSquareSideRowCount: number | null
}

/** The open grid and what belongs to it. */
export interface GridNotifier extends GridSnapshot {
  readonly history: History<GridSnapshot>
  readonly beadSize: DesignBeadSize | null
  /** Recorded reading instructions that no stored design holds yet. */
  readonly customInstructionsJson: string | null
  readonly selectedColorIndex: number | null
}

export const gridHistory = createHistory<GridSnapshot>(50)

export const gridProvider = createStore<GridNotifier>(() => ({
  grid: filledGrid(10, 10, opaqueWhite),
  columnPhaseShift: 0,
  rowPhaseShift: 0,
  triangleSideRowCount: null,
  warpedSquareSideRowCount: null,
  history: gridHistory.empty,
  beadSize: null,
  customInstructionsJson: null,
  selectedColorIndex: null,
}))

export const openGrid = (): Grid => gridProvider.getState().grid
export const openGridSize = () => ({ rows: rowCount(openGrid()), columns: columnCount(openGrid()) })

export function gridSnapshot(): GridSnapshot {
  const { grid, columnPhaseShift, rowPhaseShift, triangleSideRowCount, warpedSquareSideRowCount } =
    gridProvider.getState()
  return { grid, columnPhaseShift, rowPhaseShift, triangleSideRowCount, warpedSquareSideRowCount }
}

const gridChangedListeners = new Set<() => void>()

/** Hears of edits that may change more than single beads: new sizes, other shapes, undo. */
export function onGridChanged(listener: () => void): () => void {
  gridChangedListeners.add(listener)
  return () => gridChangedListeners.delete(listener)
}

export function gridChanged(): void {
  for (const listener of gridChangedListeners) listener()
}
