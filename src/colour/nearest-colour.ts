import type { Argb } from './argb'
import { labOf } from './colour-spaces'

/**
 * Finds the colour that looks most like another: its position in the list, −1 in an empty one.
 * The colours are sorted by lightness, so that a search ends where lightness alone is too different.
 */
export function nearestColourFinder(colours: ArrayLike<Argb>): (colour: Argb) => number {
  const labs = Array.from(colours, labOf)
  const order = Uint32Array.from(labs.keys()).sort((one, other) => labs[one][0] - labs[other][0])
  const count = order.length
  const lightness = Float64Array.from(order, (index) => labs[index][0])
  const greenRed = Float64Array.from(order, (index) => labs[index][1])
  const blueYellow = Float64Array.from(order, (index) => labs[index][2])

  return (colour) => {
    const [l, a, b] = labOf(colour)
    let middle = 0
    for (let end = count; middle < end; ) {
      const half = (middle + end) >>> 1
      if (lightness[half] < l) middle = half + 1
      else end = half
    }
    let nearest = -1
    let least = Number.POSITIVE_INFINITY
    for (const step of [1, -1]) {
      for (let at = step > 0 ? middle : middle - 1; at >= 0 && at < count; at += step) {
        const lighter = lightness[at] - l
        if (lighter * lighter > least) break
        const redder = greenRed[at] - a
        const yellower = blueYellow[at] - b
        const distance = lighter * lighter + redder * redder + yellower * yellower
        if (distance < least || (distance === least && order[at] < nearest)) {
          least = distance
          nearest = order[at]
        }
      }
    }
    return nearest
  }
}

export interface NearestColoursRequest {
  readonly colours: Uint32Array
  readonly candidates: Uint32Array
}

/** For each colour the candidate that looks most like it; the colour itself when there is none. */
export function nearestColours({ colours, candidates }: NearestColoursRequest): Uint32Array {
  const find = nearestColourFinder(candidates)
  return colours.map((colour) => candidates[find(colour)] ?? colour)
}
