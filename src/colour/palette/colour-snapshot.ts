import type { Argb } from '../../basics/argb'
import { type Grid, mapCells, mapColours } from '../../basics/grid'
import { hslOf } from '../colour-spaces'
import { usedGridColours } from '../used-colours'

/** A design as it was when the user began to recolour it, and what became of its colours. */
export interface ColourSnapshot {
  readonly grid: Grid
  /** From each colour of that grid to the one that stands for it now. */
  readonly colorMapping: ReadonlyMap<Argb, Argb>
}

export function captureColorSnapshot(grid: Grid): ColourSnapshot {
  return { grid, colorMapping: new Map(usedGridColours(grid).map((colour) => [colour, colour])) }
}

/** The hue of the purest colour, from which a shift is measured. 180 when all of them are greys. */
export function referenceHueOf(snapshot: ColourSnapshot): number {
  let purest = { hue: 180, saturation: 0 }
  for (const colour of snapshot.colorMapping.keys()) {
    const hsl = hslOf(colour)
    if (hsl.saturation > purest.saturation) purest = hsl
  }
  return purest.saturation < 0.1 ? 180 : purest.hue
}

/**
 * The grid as it stands, with new colours for those of the snapshot. Where two of them look the same by now,
 * the captured grid tells them apart.
 */
export function recolouredGrid(
  grid: Grid,
  { grid: captured, colorMapping }: ColourSnapshot,
  newColours: ReadonlyMap<Argb, Argb>,
): Grid {
  // Of colours that fell together the first decides for beads that came later.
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
