import type { Argb } from '../basics/argb'
import { type Lab, labOf } from './colour-spaces'

/**
 * Finds the most similar colour: returns its index in the list, −1 for an empty list. The colours are kept in a k-d
 * tree over L*, a and b: each node divides its part by the next axis, and a branch that lies farther away than the best
 * match is skipped.
 */
export function nearestColourFinder(colours: ArrayLike<Argb>): (colour: Argb) => number {
  const labs = Array.from(colours, labOf)
  const order = divided([...labs.keys()], labs, 0)
  const axes = [0, 1, 2].map((axis) => Float64Array.from(order, (index) => labs[index][axis]))
  const [lightness, a, b] = axes
  let sought: Lab = [0, 0, 0]
  let nearest = -1
  let least = 0

  function search(first: number, end: number, axis: number): void {
    if (first >= end) return
    const middle = (first + end) >>> 1
    const distance =
      (lightness[middle] - sought[0]) ** 2 + (a[middle] - sought[1]) ** 2 + (b[middle] - sought[2]) ** 2
    if (distance < least || (distance === least && order[middle] < nearest)) {
      least = distance
      nearest = order[middle]
    }
    const beyond = sought[axis] - axes[axis][middle]
    const nextAxis = (axis + 1) % 3
    if (beyond < 0) search(first, middle, nextAxis)
    else search(middle + 1, end, nextAxis)
    if (beyond * beyond > least) return
    if (beyond < 0) search(middle + 1, end, nextAxis)
    else search(first, middle, nextAxis)
  }

  return (colour) => {
    sought = labOf(colour)
    nearest = -1
    least = Number.POSITIVE_INFINITY
    search(0, order.length, 0)
    return nearest
  }
}

/** The indices of a part, ordered so that each middle element divides the rest by its axis. */
function divided(places: readonly number[], labs: readonly Lab[], axis: number): readonly number[] {
  if (places.length < 2) return places
  const sorted = places.toSorted((one, other) => labs[one][axis] - labs[other][axis])
  const middle = sorted.length >>> 1
  const nextAxis = (axis + 1) % 3
  return [
    ...divided(sorted.slice(0, middle), labs, nextAxis),
    sorted[middle],
    ...divided(sorted.slice(middle + 1), labs, nextAxis),
  ]
}

export interface NearestColoursRequest {
  readonly colours: Uint32Array
  readonly candidates: Uint32Array
}

/** For each colour the most similar candidate, or the colour itself when there are no candidates. */
export function nearestColours({ colours, candidates }: NearestColoursRequest): Uint32Array {
  const find = nearestColourFinder(candidates)
  return colours.map((colour) => candidates[find(colour)] ?? colour)
}
