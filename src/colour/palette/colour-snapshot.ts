import type { Argb } from '../../basics/argb'
import { type Grid, mapCells, mapColours } from '../../basics/grid'
import { hslOf } from '../colour-spaces'
import { usedGridColours } from '../used-colours'

/** The design as it was when recolouring began, and the new colour of each old one. */
export interface ColourSnapshot {
  readonly grid: Grid
  /** From each colour of the original grid to its present replacement. */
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
 * The present grid with the snapshot's colours replaced. Where two colours have become equal, the original grid tells
 * them apart.
 */
export function recolouredGrid(
  grid: Grid,
  { grid: captured, colorMapping }: ColourSnapshot,
  newColours: ReadonlyMap<Argb, Argb>,
): Grid {
  // When several colours have become equal, the first one decides for beads that were added later.
  const now = new Map(
    [...colorMapping].reverse().map(([original, current]) => [current, newColours.get(original)]),
  )
  const hasFallenTogether = now.size < colorMapping.size
  if (!hasFallenTogether) return mapColours(grid, (colour) => now.get(colour) ?? colour)
  return mapCells(grid, (colour, row, column) => {
    const held = captured[row]?.[column]
    const isHeld = held !== undefined && colorMapping.get(held) === colour
    return (isHeld ? newColours.get(held) : now.get(colour)) ?? colour
  })
}
