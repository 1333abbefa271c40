import { type Argb, opaqueWhite } from '../../basics/argb'
import { columnCount, filledGrid, type Grid, rowCount } from '../../basics/grid'
import { perObject } from '../../basics/per-object'
import { createStore } from '../../basics/store'
import { type ColorOrderState, colorOrderHolder } from '../../colour/colour-order'
import { recolouredBeads } from '../../colour/colour-overrides'
import { type PaletteState, recolouredPalette } from '../../colour/palette/palette-state'
import type { DesignBeadSize } from '../../stitch/bead-size/bead-sizes'
import type { Stitch } from './stitch-state'
import { createHistory, type History } from './undo-history'

/** Values that belong to a grid and change with it. */
export interface GridDetails {
  readonly columnPhaseShift: number
  readonly rowPhaseShift: number
  readonly triangleSideRowCount: number | null
  readonly warpedSquareSideRowCount: number | null
}

/** The content of an undo step. Snapshots share unchanged rows. */
export interface GridSnapshot extends GridDetails {
  readonly grid: Grid
  /** Restores the letters of colours that reappear after an undo. */
  readonly colourOrder: ColorOrderState
  /** Only set when the step also changed the stitch; layouts that were chosen later survive other undo steps. */
  readonly stitch: Stitch | null
  /** Only set when the step recoloured the design: the palette before it. */
  readonly palette: PaletteState | null
}

/** The open grid with its details and undo history. */
export interface GridNotifier extends GridDetails {
  readonly grid: Grid
  readonly history: History<GridSnapshot>
  /** True once a design was opened or a bead painted since the page was loaded. */
  readonly holdsWork: boolean
  readonly beadSize: DesignBeadSize | null
  /** Recorded reading instructions that are not yet saved with a design. */
  readonly customInstructionsJson: string | null
}

export const gridHistory = createHistory<GridSnapshot>(50)

/** The defaults for a design that only consists of a grid. */
export const freshDesign: Omit<GridNotifier, 'grid'> = {
  columnPhaseShift: 0,
  rowPhaseShift: 0,
  triangleSideRowCount: null,
  warpedSquareSideRowCount: null,
  history: gridHistory.empty,
  holdsWork: false,
  beadSize: null,
  customInstructionsJson: null,
}

/** Can be read anywhere, but must only be changed through the edit pipeline. */
export const gridProvider = createStore<GridNotifier>({
  ...freshDesign,
  grid: filledGrid(10, 10, opaqueWhite),
})

export const openGrid = (): Grid => gridProvider.getState().grid
export const openGridSize = () => ({ rows: rowCount(openGrid()), columns: columnCount(openGrid()) })

/** A snapshot of the open grid, taken before a change. */
export function gridSnapshot(
  stitch: Stitch | null = null,
  palette: PaletteState | null = null,
): GridSnapshot {
  const { grid, columnPhaseShift, rowPhaseShift, triangleSideRowCount, warpedSquareSideRowCount } =
    gridProvider.getState()
  return {
    grid,
    columnPhaseShift,
    rowPhaseShift,
    triangleSideRowCount,
    warpedSquareSideRowCount,
    colourOrder: colorOrderHolder.getState(),
    stitch,
    palette,
  }
}

const gridChangedListeners = new Set<() => void>()

/**
 * Calls the listener after edits whose rules notify it, after undo and redo, and when another design is opened. Returns
 * the function that stops it.
 */
export function onGridChanged(listener: () => void): () => void {
  gridChangedListeners.add(listener)
  return () => gridChangedListeners.delete(listener)
}

export function notifyGridChanged(): void {
  for (const listener of gridChangedListeners) listener()
}

/** When the user gives a bead another colour, the grid and all undo steps are updated. */
recolouredBeads.subscribe((newColours) => {
  const recoloured = (colour: Argb) => newColours.get(colour) ?? colour
  const recolouredRow = perObject((row: Uint32Array) =>
    row.some((colour) => newColours.has(colour)) ? row.map(recoloured) : row,
  )
  const recolouredStep = ({ grid, colourOrder, palette, ...step }: GridSnapshot): GridSnapshot => ({
    ...step,
    grid: grid.map(recolouredRow),
    colourOrder: { ...colourOrder, colorOrder: colourOrder.colorOrder.map(recoloured) },
    palette: palette && recolouredPalette(palette, newColours),
  })
  gridProvider.setState(({ grid, history: { undo, redo } }) => ({
    grid: grid.map(recolouredRow),
    history: { undo: undo.map(recolouredStep), redo: redo.map(recolouredStep) },
  }))
})
