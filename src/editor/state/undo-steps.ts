import { type Argb, opaqueWhite } from '../../basics/argb'
import { type Grid, reuseEqualRows } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { followGridColors, restoreColorOrder } from '../../colour/colour-order'
import { paletteProvider, restorePalette, setPaletteColours } from '../../colour/palette/palette-state'
import { colorCounts, usedGridColours } from '../../colour/used-colours'
import {
  type GridNotifier,
  type GridSnapshot,
  gridHistory,
  gridProvider,
  gridSnapshot,
  notifyGridChanged,
  openGrid,
} from './grid-store'
import { endUnfinishedTools } from './open-design'
import { currentStitch, restoreStitch } from './stitch-state'
import type { History } from './undo-history'

/** The current stroke on the grid, or the last one. */
interface Stroke {
  readonly before: GridSnapshot
  readonly history: History<GridSnapshot>
  readonly isRunning: boolean
  readonly hasStep: boolean
}

let stroke: Stroke | null = null

/** Groups all edits up to the end of the stroke into one undo step. */
export function beginStroke(): void {
  const { history } = gridProvider.getState()
  stroke = { before: gridSnapshot(), history, isRunning: true, hasStep: false }
}

/** Drops the undo step if the stroke has not changed anything in the end. */
export function endStroke(): void {
  if (!stroke) return
  const { hasStep, before } = stroke
  if (hasStep && reuseEqualRows(before.grid, openGrid()) === before.grid) abandonStroke()
  else stroke = { ...stroke, isRunning: false }
}

/**
 * Reverts the stroke without leaving an undo or redo step. Also works right after the stroke has ended, because the
 * first tap of a double tap must not paint.
 */
export function abandonStroke(): void {
  if (stroke?.hasStep) restore(stroke.before, stroke.history)
  stroke = null
}

/**
 * Only for the edit pipeline: shows an edited grid and records the previous state if it can be undone. During a stroke
 * only the first edit is recorded.
 */
export function publishEdit(
  edited: Partial<GridNotifier> & { readonly grid: Grid },
  before: GridSnapshot | null,
) {
  if (!stroke?.isRunning) stroke = null
  const { history } = gridProvider.getState()
  const isNewStep = before !== null && !stroke?.hasStep
  if (isNewStep && stroke) stroke = { ...stroke, hasStep: true }
  publish({ ...edited, history: isNewStep ? gridHistory.record(history, before) : history })
}

/** Only for the edit pipeline: shows a grid without a history. */
export function publishDesign(design: GridNotifier): void {
  stroke = null
  publish(design)
}

export function clearHistory(): void {
  stroke = null
  gridProvider.setState({ history: gridHistory.empty })
}

/** Counts undo and redo operations, for tools that have to restart after them. */
export const undoRedoCount = createStore<number>(0)

export const undo = () => undoOrRedo('undo')
export const redo = () => undoOrRedo('redo')

function undoOrRedo(direction: 'undo' | 'redo'): void {
  const { history } = gridProvider.getState()
  const { stitch: changesStitch, palette: changesPalette } = history[direction].at(-1) ?? {}
  if (changesStitch) endUnfinishedTools()
  const present = gridSnapshot(
    changesStitch ? currentStitch() : null,
    changesPalette ? paletteProvider.getState() : null,
  )
  const step = gridHistory[direction](history, present)
  if (!step) return
  restore(step.state, step.history)
  // If a stroke is still in progress, its further edits become a new undo step.
  if (stroke?.isRunning) beginStroke()
  else stroke = null
  undoRedoCount.setState((count) => count + 1)
}

function restore(
  { stitch, colourOrder, palette, ...snapshot }: GridSnapshot,
  history: History<GridSnapshot>,
): void {
  const present = colorCounts(openGrid())
  if (stitch) restoreStitch(stitch)
  restoreColorOrder(colourOrder)
  publish({ ...snapshot, history })
  if (palette) restorePalette(palette, (colour) => present.has(colour))
  else addToPalette(usedGridColours(snapshot.grid).filter((colour) => !present.has(colour)))
  notifyGridChanged()
}

function publish(next: Partial<GridNotifier> & { readonly grid: Grid }): void {
  gridProvider.setState({ ...next, holdsWork: true })
  followGridColors(next.grid)
}

/**
 * Adds colours that an undo has brought back to the palette, which may have lost them. The white of blank beads is
 * never added.
 */
function addToPalette(returned: readonly Argb[]): void {
  const { colours } = paletteProvider.getState()
  const missing = returned.filter((colour) => colour !== opaqueWhite && !colours.includes(colour))
  if (missing.length > 0) setPaletteColours([...colours, ...missing])
}
