import type { Argb } from '../basics/argb'
import { type Lab, labOf } from './colour-spaces'

/**
 * Finds the colour that looks most like another: its position in the list, −1 in an empty one.
 *
 * The colours stand in a tree: the middle one of a stretch divides it by lightness, the middle ones of its halves
 * divide them by a, the next by b, and so on. A half that lies farther away than the best find is not looked at.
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

/** The places of a stretch, so that each middle one divides the rest by its axis. */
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

/** For each colour the candidate that looks most like it; the colour itself when there is none. */
export function nearestColours({ colours, candidates }: NearestColoursRequest): Uint32Array {
  const find = nearestColourFinder(candidates)
  return colours.map((colour) => candidates[find(colour)] ?? colour)
}
