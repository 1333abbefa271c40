import type { Argb } from '../../basics/argb'
import { type Grid, mapCells, mapColours } from '../../basics/grid'
import { hslOf } from '../colour-spaces'
import { usedGridColours } from '../used-colours'

/** The grid when recolouring began, and the current replacement of each of its colours. */
export interface ColourSnapshot {
  readonly grid: Grid
  /** From each colour of the original grid to its current replacement. */
  readonly colorMapping: ReadonlyMap<Argb, Argb>
}

export function captureColorSnapshot(grid: Grid): ColourSnapshot {
  return { grid, colorMapping: new Map(usedGridColours(grid).map((colour) => [colour, colour])) }
}

/** The hue of the most saturated colour, from which a hue shift is measured. 180 when all colours are greys. */
export function referenceHueOf(snapshot: ColourSnapshot): number {
  let purest = { hue: 180, saturation: 0 }
  for (const colour of snapshot.colorMapping.keys()) {
    const hsl = hslOf(colour)
    if (hsl.saturation > purest.saturation) purest = hsl
  }
  return purest.saturation < 0.1 ? 180 : purest.hue
}

/**
 * The current grid with the snapshot's colours replaced. Where two colours have become equal, the original grid tells
 * which one a bead had.
 */
export function recolouredGrid(
  grid: Grid,
  { grid: captured, colorMapping }: ColourSnapshot,
  newColours: ReadonlyMap<Argb, Argb>,
): Grid {
  // When several colours have become equal, the first one decides for beads that were added later.
  const replacements = new Map(
    [...colorMapping].reverse().map(([original, current]) => [current, newColours.get(original)]),
  )
  const hasEqualColours = replacements.size < colorMapping.size
  if (!hasEqualColours) return mapColours(grid, (colour) => replacements.get(colour) ?? colour)
  return mapCells(grid, (colour, row, column) => {
    const originalColour = captured[row]?.[column]
    const isFromSnapshot = originalColour !== undefined && colorMapping.get(originalColour) === colour
    return (isFromSnapshot ? newColours.get(originalColour) : replacements.get(colour)) ?? colour
  })
}
