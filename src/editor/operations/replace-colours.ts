import type { Argb } from '../../basics/argb'
import { type Grid, mapColours } from '../../basics/grid'

/** All beads of some colours in new ones, at once: two colours can change places. */
export function withColoursReplaced(grid: Grid, newColours: ReadonlyMap<Argb, Argb>): Grid {
  return mapColours(grid, (colour) => newColours.get(colour) ?? colour)
}
