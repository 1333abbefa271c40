import { type Argb, isEmptyBeadColor } from '../basics/argb'
import { type Grid, perGrid } from '../basics/grid'
import { perObject } from '../basics/per-object'
import { createStore } from '../basics/store'
import { colorCounts } from './used-colours'

/** The order that letters, legends and reading charts use. */
export interface ColorOrderState {
  readonly colorOrder: readonly Argb[]
  /** While true, the order is updated after every edit of the grid. */
  readonly isSet: boolean
  /** The order as the user last set it, before later edits changed it. */
  readonly chosen: readonly Argb[]
}

const unset: ColorOrderState = { colorOrder: [], isSet: false, chosen: [] }

export const colorOrderHolder = createStore<ColorOrderState>(unset)

export function resetColorOrder(): void {
  colorOrderHolder.setState(unset)
}

export function setColorOrderFromList(colours: readonly Argb[]): void {
  const chosen = colours.filter((colour) => !isEmptyBeadColor(colour))
  colorOrderHolder.setState({ colorOrder: chosen, isSet: true, chosen })
}

/** Called after an edit: removes colours that are no longer in the grid, and adds new ones at the end. */
export function followGridColors(grid: Grid): void {
  const { colorOrder, isSet } = colorOrderHolder.getState()
  if (!isSet) return
  const next = legendColors(grid, colorOrder)
  const changed =
    next.length !== colorOrder.length || next.some((colour, index) => colour !== colorOrder[index])
  if (changed) colorOrderHolder.setState({ colorOrder: next })
}

/** Called after an undo: restores the earlier order, unless the user has reordered the colours since. */
export function restoreColorOrder(earlier: ColorOrderState): void {
  if (earlier.chosen === colorOrderHolder.getState().chosen) colorOrderHolder.setState(earlier)
}

/** Replaces the colours of recoloured beads, and keeps their places. */
export function recolourOrder(newColours: ReadonlyMap<Argb, Argb>): void {
  colorOrderHolder.setState(({ colorOrder }) => ({
    colorOrder: colorOrder.map((colour) => newColours.get(colour) ?? colour),
  }))
}

const legendOfGrid = perGrid((grid) =>
  perObject((order: readonly Argb[]): readonly Argb[] => {
    const counts = colorCounts(grid)
    return [...new Set([...order.filter((colour) => counts.has(colour)), ...counts.keys()])]
  }),
)

/** The colours of the grid: first in the user's order, then the rest in reading order. */
export function legendColors(grid: Grid, order = colorOrderHolder.getState().colorOrder): readonly Argb[] {
  return legendOfGrid(grid)(order)
}
