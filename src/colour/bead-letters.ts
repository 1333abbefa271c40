import type { Argb } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { perObject } from '../basics/per-object'
import { legendColors } from './colour-order'

const capital = (place: number) => String.fromCharCode(65 + place)

/** A to Z, AA to AZ, then X1, X2 ... */
function beadLetter(place: number): string {
  if (place < 26) return capital(place)
  return place < 52 ? `A${capital(place - 26)}` : `X${place - 51}`
}

const lettersOfColours = perObject(
  (colours: readonly Argb[]): ReadonlyMap<Argb, string> =>
    new Map(colours.map((colour, place) => [colour, beadLetter(place)])),
)

/** The letter of each colour of the grid, as the legend shows it. */
export function letterTable(grid: Grid, order?: readonly Argb[]): ReadonlyMap<Argb, string> {
  return lettersOfColours(legendColors(grid, order))
}
