/*
 * Gives repeated beads in a colour mapping a free replacement. The first loop marks all wanted
 * beads as used and notes the repeats, and the second finds a substitute for each. The order of
 * the map decides which colour keeps its bead.
 */
import { type Argb, blueOf, greenOf, redOf } from '../../basics/argb'
import type { BeadColorData } from '../bead-colour'

/** Keeps two colours of a design from becoming the same bead: the later one gets the nearest unused bead. */
export function resolveColorCollisions(
  newColours: ReadonlyMap<Argb, Argb>,
  candidates: readonly BeadColorData[],
): ReadonlyMap<Argb, Argb> {
  const resolved = new Map(newColours)
  const used = new Set<Argb>()
  const collided: [original: Argb, bead: Argb][] = []
  for (const [original, bead] of newColours) {
    if (used.has(bead)) collided.push([original, bead])
    used.add(bead)
  }
  // Must wait until the first loop is done, or a substitute could take a bead that a later colour
  // wants.
  for (const [original, bead] of collided) {
    const other = nearestUnusedBeadColor(bead, used, candidates)
    // With no free candidate left, the colour keeps the shared bead.
    if (other === undefined) continue
    resolved.set(original, other)
    used.add(other)
  }
  return resolved
}

function nearestUnusedBeadColor(
  colour: Argb,
  used: ReadonlySet<Argb>,
  candidates: readonly BeadColorData[],
): Argb | undefined {
  let nearest: Argb | undefined
  let minDistance = Number.POSITIVE_INFINITY
  for (const { colour: other } of candidates) {
    const distance =
      (redOf(other) - redOf(colour)) ** 2 +
      (greenOf(other) - greenOf(colour)) ** 2 +
      (blueOf(other) - blueOf(colour)) ** 2
    if (distance < minDistance && !used.has(other)) {
      minDistance = distance
      nearest = other
    }
  }
  return nearest
}
