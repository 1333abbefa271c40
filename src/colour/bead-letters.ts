import type { Argb } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { perObject } from '../basics/per-object'
import { legendColors } from './colour-order'

const capital = (index: number) => String.fromCharCode(65 + index)

/** A to Z, AA to AZ, then X1, X2 ... */
function beadLetter(index: number): string {
  if (index < 26) return capital(index)
  return index < 52 ? `A${capital(index - 26)}` : `X${index - 51}`
}

const lettersOfColours = perObject(
  (colours: readonly Argb[]): ReadonlyMap<Argb, string> =>
    new Map(colours.map((colour, index) => [colour, beadLetter(index)])),
)

/** The letter of each colour of the grid, as the legend shows it. */
export function letterTable(grid: Grid, order?: readonly Argb[]): ReadonlyMap<Argb, string> {
  return lettersOfColours(legendColors(grid, order))
}
