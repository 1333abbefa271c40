import type { Argb } from '../basics/argb'
import { type Lab, labOf } from './colour-spaces'

/**
 * Returns a function that finds the most similar colour: its index in the list, or −1 for an empty list. The colours
 * are stored in a k-d tree over L*, a and b. Branches that are farther away than the best match are skipped.
 */
export function nearestColourFinder(colours: ArrayLike<Argb>): (colour: Argb) => number {
  const labs = Array.from(colours, labOf)
  const order = buildTree([...labs.keys()], labs, 0)
  const axes = [0, 1, 2].map((axis) => Float64Array.from(order, (index) => labs[index][axis]))
  const [lightness, a, b] = axes
  let target: Lab = [0, 0, 0]
  let nearest = -1
  let minDistance = 0

  function search(first: number, end: number, axis: number): void {
    if (first >= end) return
    const middle = (first + end) >>> 1
    const distance =
      (lightness[middle] - target[0]) ** 2 + (a[middle] - target[1]) ** 2 + (b[middle] - target[2]) ** 2
    if (distance < minDistance || (distance === minDistance && order[middle] < nearest)) {
      minDistance = distance
      nearest = order[middle]
    }
    const offset = target[axis] - axes[axis][middle]
    const nextAxis = (axis + 1) % 3
    if (offset < 0) search(first, middle, nextAxis)
    else search(middle + 1, end, nextAxis)
    if (offset * offset > minDistance) return
    if (offset < 0) search(middle + 1, end, nextAxis)
    else search(first, middle, nextAxis)
  }

  return (colour) => {
    target = labOf(colour)
    nearest = -1
    minDistance = Number.POSITIVE_INFINITY
    search(0, order.length, 0)
    return nearest
  }
}

/** The indices in tree order: the middle element divides the others by the given axis, and so on in each half. */
function buildTree(indices: readonly number[], labs: readonly Lab[], axis: number): readonly number[] {
  if (indices.length < 2) return indices
  const sorted = indices.toSorted((one, other) => labs[one][axis] - labs[other][axis])
  const middle = sorted.length >>> 1
  const nextAxis = (axis + 1) % 3
  return [
    ...buildTree(sorted.slice(0, middle), labs, nextAxis),
    sorted[middle],
    ...buildTree(sorted.slice(middle + 1), labs, nextAxis),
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
