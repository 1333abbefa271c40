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

/** What belongs to a grid and changes with it. */
export interface GridDetails {
  readonly columnPhaseShift: number
  readonly rowPhaseShift: number
  readonly triangleSideRowCount: number | null
  readonly warpedSquareSideRowCount: number | null
}

/** What an undo step brings back. Rows that did not change are shared between snapshots. */
export interface GridSnapshot extends GridDetails {
  readonly grid: Grid
  /** Colours that come back with their beads come back to their places. */
  readonly colourOrder: ColorOrderState
  /** Only of a step that also changed how the beads are sewn; a layout chosen later survives all others. */
  readonly stitch: Stitch | null
  /** Only of a step that gave the design other colours: the beads that were at hand. */
  readonly palette: PaletteState | null
}

/** The open grid and what belongs to it. */
export interface GridNotifier extends GridDetails {
  readonly grid: Grid
  readonly history: History<GridSnapshot>
  /** A design was opened or a bead painted since the page was loaded. */
  readonly holdsWork: boolean
  readonly beadSize: DesignBeadSize | null
  /** Recorded reading instructions that no stored design holds yet. */
  readonly customInstructionsJson: string | null
}

export const gridHistory = createHistory<GridSnapshot>(50)

/** What a design begins with that brings nothing but its grid. */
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

/** Read it anywhere; write the grid through the edit pipeline only. */
export const gridProvider = createStore<GridNotifier>({
  ...freshDesign,
  grid: filledGrid(10, 10, opaqueWhite),
})

export const openGrid = (): Grid => gridProvider.getState().grid
export const openGridSize = () => ({ rows: rowCount(openGrid()), columns: columnCount(openGrid()) })

/** The open grid as it is, for a step that will change it. */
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

/** Hears of edits that may change more than single beads: new sizes, other shapes, undo. */
export function onGridChanged(listener: () => void): () => void {
  gridChangedListeners.add(listener)
  return () => gridChangedListeners.delete(listener)
}

export function gridChanged(): void {
  for (const listener of gridChangedListeners) listener()
}

/** A bead that the user gave another colour has it everywhere, also where undo leads back to. */
recolouredBeads.subscribe((newColours) => {
  const now = (colour: Argb) => newColours.get(colour) ?? colour
  const rowNow = perObject((row: Uint32Array) =>
    row.some((colour) => newColours.has(colour)) ? row.map(now) : row,
  )
  const stepNow = ({ grid, colourOrder, palette, ...step }: GridSnapshot): GridSnapshot => ({
    ...step,
    grid: grid.map(rowNow),
    colourOrder: { ...colourOrder, colorOrder: colourOrder.colorOrder.map(now) },
    palette: palette && recolouredPalette(palette, newColours),
  })
  gridProvider.setState(({ grid, history: { undo, redo } }) => ({
    grid: grid.map(rowNow),
    history: { undo: undo.map(stepNow), redo: redo.map(stepNow) },
  }))
})
