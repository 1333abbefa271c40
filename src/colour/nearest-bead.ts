import type { Argb } from '../basics/argb'
import { perObject } from '../basics/per-object'
import type { BeadColorData } from './bead-colour'
import { delicaColorList, exactBeadColor } from './colour-database'
import { nearestColourFinder } from './nearest-colour'

const mostRemembered = 100_000

const finderAmong = perObject((beads: readonly BeadColorData[]) => {
  const find = nearestColourFinder(beads.map((bead) => bead.colour))
  const found = new Map<Argb, BeadColorData | undefined>()
  return (colour: Argb) => {
    if (!found.has(colour)) {
      if (found.size >= mostRemembered) found.clear()
      found.set(colour, beads[find(colour)])
    }
    return found.get(colour)
  }
})

/** The bead of exactly this colour, else the candidate that looks most like it. */
export function closestBeadColor(
  colour: Argb,
  candidates: readonly BeadColorData[] = delicaColorList(),
): BeadColorData {
  return (
    exactBeadColor(colour) ??
    finderAmong(candidates)(colour) ?? {
      colour,
      code: 'UNKNOWN',
      name: 'Unknown',
      brand: 'Unknown',
      finish: 'Opaque',
    }
  )
}
