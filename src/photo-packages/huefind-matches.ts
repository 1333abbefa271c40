import type { Argb } from '../basics/argb'
import type { BeadColorData } from '../colour/bead-colour'
import { labDistance } from '../colour/colour-spaces'

export interface HuefindMatch {
  readonly bead: BeadColorData
  /** From 0 for an entirely different colour to 100 for the same one. */
  readonly score: number
}

/** The beads that are closest to a colour, best match first. */
export function huefindMatches(
  colour: Argb,
  beads: readonly BeadColorData[],
  count: number,
): readonly HuefindMatch[] {
  return beads
    .map((bead) => ({ bead, distance: labDistance(colour, bead.colour) }))
    .sort((one, other) => one.distance - other.distance)
    .slice(0, count)
    .map(({ bead, distance }) => ({ bead, score: Math.round(100 * Math.exp(-distance / 25)) }))
}
