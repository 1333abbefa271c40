/*
 * Rotates the hues of a design and finds a bead for each result. Two colours can land on the same
 * bead, so the finished mapping goes through resolveColorCollisions.
 */
import { type Argb, alphaOf } from '../../basics/argb'
import type { BeadColorData } from '../bead-colour'
import { colourFromHsl, hslOf } from '../colour-spaces'
import { closestBeadColor } from '../nearest-bead'
import { resolveColorCollisions } from './distinct-beads'

/** Maps each colour to its bead when all hues are rotated by this many degrees. */
export function hueShiftedBeads(
  colours: Iterable<Argb>,
  degrees: number,
  candidates: readonly BeadColorData[],
): ReadonlyMap<Argb, Argb> {
  const shifted = new Map<Argb, Argb>()
  for (const colour of colours) {
    const { hue, saturation, lightness } = hslOf(colour)
    // The sum may leave the range from 0 to 360, as colourFromHsl wraps it. Greys have saturation
    // 0 and stay as they are.
    const shiftedColour = colourFromHsl(hue + degrees, saturation, lightness, alphaOf(colour))
    shifted.set(colour, closestBeadColor(shiftedColour, candidates).colour)
  }
  return resolveColorCollisions(shifted, candidates)
}
