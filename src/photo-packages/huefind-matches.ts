import type { Argb } from '../basics/argb'
import type { BeadColorData } from '../colour/bead-colour'
import { labDistance } from '../colour/colour-spaces'

export interface HuefindMatch {
  readonly bead: BeadColorData
  /** From 0 for a stranger to 100 for the very colour. */
  readonly score: number
}

/** The beads that look most like a colour, the best first. */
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
