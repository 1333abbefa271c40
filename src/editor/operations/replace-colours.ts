import type { Argb } from '../../basics/argb'
import { type Grid, mapColours } from '../../basics/grid'

/** Replaces several colours at once, so that two colours can be swapped. */
export function withColoursReplaced(grid: Grid, newColours: ReadonlyMap<Argb, Argb>): Grid {
  return mapColours(grid, (colour) => newColours.get(colour) ?? colour)
}
