/*
 * Turns any colour into a bead. An exact match wins even if it is not among the candidates;
 * otherwise the tree search decides, and its answer is kept for the next time. An empty list of
 * candidates gives a placeholder.
 */
import type { Argb } from '../basics/argb'
import { perObject } from '../basics/per-object'
import type { BeadColorData } from './bead-colour'
import { delicaColorList, exactBeadColor } from './colour-database'
import { nearestColourFinder } from './nearest-colour'

const maxCachedColours = 100_000

const nearestBeadFinder = perObject((beads: readonly BeadColorData[]) => {
  const find = nearestColourFinder(beads.map((bead) => bead.colour))
  const cache = new Map<Argb, BeadColorData | undefined>()
  return (colour: Argb) => {
    // Asks for the key and not the value, because undefined is a valid answer to keep: an empty
    // list gives the index −1.
    if (!cache.has(colour)) {
      if (cache.size >= maxCachedColours) cache.clear()
      cache.set(colour, beads[find(colour)])
    }
    return cache.get(colour)
  }
})

/** The bead of exactly this colour, else the candidate that looks most like it. */
export function closestBeadColor(
  colour: Argb,
  candidates: readonly BeadColorData[] = delicaColorList(),
): BeadColorData {
  return (
    exactBeadColor(colour) ??
    nearestBeadFinder(candidates)(colour) ?? {
      colour,
      code: 'UNKNOWN',
      name: 'Unknown',
      brand: 'Unknown',
      finish: 'Opaque',
    }
  )
}
