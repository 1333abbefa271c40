import { isEmptyBeadColor, noBead } from '../../basics/argb'
import { columnCount, filledGrid, type Grid, rowCount } from '../../basics/grid'
import { clamp } from '../../basics/rounding'
import { createStore } from '../../basics/store'
import { recolouredBeads } from '../../colour/colour-overrides'
import { gridAsColors } from '../../model/compact-pattern'
import { type DesignDocument, designStaggerLayout } from '../../model/design-document'
import { CellMask } from '../../stitch/cell-mask'
import { isShapedPiece } from '../../stitch/piece'
import { defaultStaggerLayout, type StaggerLayout } from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'
import type { StitchStyle } from '../../stitch/stitch-style'
import { type PlacedBead, withBeads } from '../operations/paint-cells'
import { withColoursReplaced } from '../operations/replace-colours'
import { resizedGrid } from '../operations/resize-grid'
import { createHistory, type History } from '../state/undo-history'

/** A small second grid for collecting parts of a pattern. */
export interface ScratchGridState {
  readonly grid: Grid
  readonly stitchStyle: StitchStyle
  readonly staggerLayout: StaggerLayout | null
  /** The stored design that it was loaded from or last saved to. */
  readonly sourceDesignId: string | null
  readonly sourceDesignName: string | null
  /** True when it has unsaved changes. */
  readonly isDirty: boolean
  /** True when the stored design has been deleted. */
  readonly sourceOrphaned: boolean
  /** Increases with every paste. */
  readonly pasteCount: number
}

export type ScratchGridNotifier = ScratchGridState | null

export const scratchGridProvider = createStore<ScratchGridNotifier>(null)

/** The stitch of the scratch grid. Parts of a triangle, warped square or star are shown as a plain grid. */
export function sewnScratch({ grid, stitchStyle: style, staggerLayout }: ScratchGridState): SewnGrid {
  const size = { rows: rowCount(grid), columns: columnCount(grid) }
  const sewn = { ...size, style, layout: staggerLayout ?? defaultStaggerLayout(style) }
  return isShapedPiece(sewn) ? { ...size, style: 'loom', layout: defaultStaggerLayout('loom') } : sewn
}

export const scratchPaneVisible = createStore<boolean>(false)
/** Dragging selects cells instead of moving the view. */
export const scratchSelectMode = createStore<boolean>(false)

const noCells = new CellMask(0, 0)

export const scratchSelectionProvider = createStore<CellMask>(noCells)

export function clearScratchSelection(): void {
  scratchSelectionProvider.setState(noCells, true)
}

export const largestScratchSide = 200

const scratchHistory = createHistory<ScratchGridState>(20)
let history: History<ScratchGridState> = scratchHistory.empty

/** Shows another piece with an empty undo history. Null closes the scratch grid. */
export function showScratch(state: ScratchGridNotifier): void {
  history = scratchHistory.empty
  clearScratchSelection()
  scratchGridProvider.setState(state, true)
}

export function createBlankScratch(
  rows: number,
  columns: number,
  stitchStyle: StitchStyle,
  staggerLayout: StaggerLayout | null,
): void {
  const side = (count: number) => clamp(count, 1, largestScratchSide)
  showScratch({ ...unsaved, grid: filledGrid(side(rows), side(columns)), stitchStyle, staggerLayout })
}

const unsaved = {
  sourceDesignId: null,
  sourceDesignName: null,
  isDirty: false,
  sourceOrphaned: false,
  pasteCount: 0,
}

/** Loads the beads of a stored design. If it has no layout, the layout of the open design is used. */
export function loadScratchFromDesign(design: DesignDocument, openLayout: StaggerLayout | null): void {
  showScratch({
    ...unsaved,
    grid: gridAsColors(design, { unreadable: noBead, missing: noBead }),
    stitchStyle: design.stitchStyle,
    staggerLayout: designStaggerLayout(design) ?? openLayout,
    sourceDesignId: design.id,
    sourceDesignName: design.name,
  })
}

/** Returns false when the maximum size is reached. */
export const addScratchRowBottom = () => grow(1, 0)
export const addScratchColumnRight = () => grow(0, 1)

function grow(rows: number, columns: number): boolean {
  return edit(({ grid }) => {
    const [newRows, newColumns] = [rowCount(grid) + rows, columnCount(grid) + columns]
    const hasRoom = rows ? newRows <= largestScratchSide : newColumns <= largestScratchSide
    return hasRoom ? { grid: resizedGrid(grid, newRows, newColumns) } : null
  })
}

export function clearScratchCells(): void {
  edit(({ grid }) => ({ grid: filledGrid(rowCount(grid), columnCount(grid)) }))
}

/** Returns the number of pasted beads. */
export function pasteIntoScratch(beads: readonly PlacedBead[]): number {
  const state = scratchGridProvider.getState()
  const placed = beads.filter(
    ({ row, column, colour }) => !isEmptyBeadColor(colour) && state?.grid[row]?.[column] !== undefined,
  )
  if (placed.length > 0) {
    edit(({ grid, pasteCount }) => ({ grid: withBeads(grid, placed), pasteCount: pasteCount + 1 }))
  }
  return placed.length
}

function edit(change: (state: ScratchGridState) => Partial<ScratchGridState> | null): boolean {
  const state = scratchGridProvider.getState()
  const changes = state && change(state)
  if (!changes) return false
  history = scratchHistory.record(history, state)
  scratchGridProvider.setState({ ...state, ...changes, isDirty: true }, true)
  return true
}

export function undoScratch(): void {
  const state = scratchGridProvider.getState()
  const step = state && scratchHistory.undo(history, state)
  if (!step) return
  history = step.history
  scratchGridProvider.setState(step.state, true)
}

/** Called after the scratch grid was saved to this design. */
export function setScratchSource(id: string, name: string): void {
  change({ sourceDesignId: id, sourceDesignName: name, isDirty: false, sourceOrphaned: false })
}

export function markScratchOrphaned(): void {
  change({ sourceDesignId: null, sourceDesignName: null, sourceOrphaned: true })
}

function change(changes: Partial<ScratchGridState>): void {
  scratchGridProvider.setState((state) => state && { ...state, ...changes }, true)
}

recolouredBeads.subscribe((newColours) => {
  scratchGridProvider.setState(
    (state) => state && { ...state, grid: withColoursReplaced(state.grid, newColours) },
    true,
  )
})
