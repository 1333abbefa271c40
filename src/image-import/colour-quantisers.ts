import { type Argb, alphaOf, argbOf, blueOf, greenOf, redOf } from '../basics/argb'
import { labOf } from '../colour/colour-spaces'
import { nearestColourFinder } from '../colour/nearest-colour'

/** Ways to reduce the colours of a photograph, with the names that users see. */
export const quantizationAlgorithms = {
  fast: 'Fast (Grid Patterns)',
  balanced: 'Balanced (General)',
  accurate: 'Accurate (Photos)',
} as const

export type QuantizationAlgorithm = keyof typeof quantizationAlgorithms

/**
 * Returns at most `count` colours that represent all samples. When the samples have no more colours than that, returns
 * those.
 */
type ColourMixer = (count: number) => Uint32Array

/**
 * Each call continues from the previous result, so asking for a few more colours is fast. The count must not decrease.
 */
export function colourMixer(samples: Uint32Array, algorithm: QuantizationAlgorithm): ColourMixer {
  let mix: ColourMixer | undefined
  return (count) => {
    if (count < 1) return new Uint32Array()
    const distinct = new Set<Argb>()
    for (const colour of samples) if (distinct.add(colour).size > count) break
    if (distinct.size <= count) return Uint32Array.from(distinct)
    mix ??=
      algorithm === 'fast'
        ? medianCut(samples)
        : kMeans(similarColours(samples, count), colourSpaces[algorithm])
    return mix(count)
  }
}

/**
 * Returns a function that finds the index of the nearest colour. Distances are measured in Lab for "accurate", else in
 * RGB.
 */
export function nearestFinder(
  colours: Uint32Array,
  algorithm: QuantizationAlgorithm,
): (colour: Argb) => number {
  return algorithm === 'accurate' ? nearestColourFinder(colours) : (colour) => nearestRgb(colours, colour)
}

function nearestRgb(colours: Uint32Array, colour: Argb): number {
  const [red, green, blue] = [redOf(colour), greenOf(colour), blueOf(colour)]
  let nearest = -1
  let least = Infinity
  for (let index = 0; index < colours.length; index++) {
    const other = colours[index]
    const distance = (redOf(other) - red) ** 2 + (greenOf(other) - green) ** 2 + (blueOf(other) - blue) ** 2
    if (distance >= least) continue
    least = distance
    nearest = index
  }
  return nearest
}

/** Converts a colour to a point in a space where distances match how different colours look. */
type ToPoint = (colour: Argb) => readonly [number, number, number]

const colourSpaces: Readonly<Record<'balanced' | 'accurate', ToPoint>> = {
  balanced: (colour) => [
    Math.sqrt(0.3) * redOf(colour),
    Math.sqrt(0.59) * greenOf(colour),
    Math.sqrt(0.11) * blueOf(colour),
  ],
  accurate: labOf,
}

/** Adds up colours to calculate their mean. */
class ColourSum {
  count = 0
  private alpha = 0
  private red = 0
  private green = 0
  private blue = 0

  add(colour: Argb): void {
    this.count += 1
    this.alpha += alphaOf(colour)
    this.red += redOf(colour)
    this.green += greenOf(colour)
    this.blue += blueOf(colour)
  }

  addAll(other: ColourSum): void {
    this.count += other.count
    this.alpha += other.alpha
    this.red += other.red
    this.green += other.green
    this.blue += other.blue
  }

  get mean(): Argb {
    const { count, alpha, red, green, blue } = this
    return argbOf(alpha / count, red / count, green / count, blue / count)
  }
}

/**
 * Groups similar colours to make clustering faster. Pictures with few shades, such as dark ones, are grouped more
 * finely.
 */
function similarColours(samples: Uint32Array, target: number): readonly ColourSum[] {
  for (const mask of [0xf8f8f8, 0xfcfcfc, 0xfefefe]) {
    const groups = groupColours(samples, mask)
    if (groups.length >= 16 * target) return groups
  }
  return groupColours(samples, 0xffffff)
}

function groupColours(samples: Uint32Array, mask: number): readonly ColourSum[] {
  const groups = new Map<number, ColourSum>()
  for (const colour of samples) {
    const key = colour & mask
    const group = groups.get(key) ?? new ColourSum()
    if (group.count === 0) groups.set(key, group)
    group.add(colour)
  }
  return [...groups.values()]
}

const maxRounds = 30

/**
 * K-means clustering. It starts with the most frequent colour and then adds the colours that are represented worst. No
 * random numbers are used, so that a photograph always gives the same pattern.
 */
function kMeans(groups: readonly ColourSum[], toPoint: ToPoint): ColourMixer {
  const weights = Float64Array.from(groups, ({ count }) => count)
  const points = new Float64Array(3 * groups.length)
  for (const [index, { mean }] of groups.entries()) points.set(toPoint(mean), 3 * index)
  const centres = [groups[weights.indexOf(Math.max(...weights))].mean]
  const nearestCentres = new Uint16Array(groups.length)

  return (count) => {
    addMissedColours(Math.min(count, groups.length))
    for (let round = 0; round < maxRounds; round++) if (!moveCentres()) break
    return Uint32Array.from(centres)
  }

  function addMissedColours(count: number): void {
    const distances = new Float64Array(groups.length).fill(Infinity)
    for (let next = 0; next < count; next++) {
      const centre = Float64Array.from(toPoint(centres[next]))
      let farthest = 0
      let most = -1
      for (let index = 0; index < distances.length; index++) {
        distances[index] = Math.min(distances[index], distanceBetween(points, 3 * index, centre, 0))
        const missed = weights[index] * distances[index]
        if (missed <= most) continue
        most = missed
        farthest = index
      }
      if (next + 1 === centres.length && next + 1 < count) centres.push(groups[farthest].mean)
    }
  }

  function moveCentres(): boolean {
    findNearest(nearestCentres, points, Float64Array.from(centres.flatMap(toPoint)))
    const sums = centres.map(() => new ColourSum())
    for (const [index, group] of groups.entries()) sums[nearestCentres[index]].addAll(group)
    let hasMoved = false
    sums.forEach((sum, index) => {
      if (sum.count === 0 || sum.mean === centres[index]) return
      centres[index] = sum.mean
      hasMoved = true
    })
    return hasMoved
  }
}

/** Finds the nearest centre of each point, starting with its previous one. */
function findNearest(nearest: Uint16Array, points: Float64Array, centres: Float64Array): void {
  const reach = reachOf(centres)
  for (let index = 0; index < nearest.length; index++) {
    const point = 3 * index
    let least = distanceBetween(points, point, centres, 3 * nearest[index])
    if (least < reach[nearest[index]]) continue // most points keep their centre
    for (let at = 0; at < centres.length; at += 3) {
      const distance = distanceBetween(points, point, centres, at)
      if (distance >= least) continue
      least = distance
      nearest[index] = at / 3
    }
  }
}

/**
 * For each centre, a quarter of the squared distance to the next one. Within it, no other centre can be nearer to a
 * point.
 */
function reachOf(centres: Float64Array): Float64Array {
  const reach = new Float64Array(centres.length / 3).fill(Infinity)
  for (let one = 0; one < centres.length; one += 3) {
    for (let other = 0; other < one; other += 3) {
      const quarter = distanceBetween(centres, one, centres, other) / 4
      if (quarter < reach[one / 3]) reach[one / 3] = quarter
      if (quarter < reach[other / 3]) reach[other / 3] = quarter
    }
  }
  return reach
}

/** The squared distance between two points. */
function distanceBetween(points: Float64Array, point: number, others: Float64Array, other: number): number {
  const x = points[point] - others[other]
  const y = points[point + 1] - others[other + 1]
  const z = points[point + 2] - others[other + 2]
  return x * x + y * y + z * z
}

/** A group of colours, and the channel in which they differ most. */
interface Bucket {
  readonly colours: Uint32Array
  /** The number of bits that move the channel to the highest byte. */
  readonly shift: number
  readonly range: number
}

/** Median cut: splits the group with the widest range in the middle until there are enough. */
function medianCut(samples: Uint32Array): ColourMixer {
  const buckets = [bucketOf(samples)]
  return (count) => {
    while (buckets.length < count) {
      const widest = buckets.reduce((one, other) => (other.range > one.range ? other : one))
      if (widest.range === 0) break
      const sorted = sortedByChannel(widest)
      const middle = sorted.length >>> 1
      buckets.splice(buckets.indexOf(widest), 1)
      buckets.push(bucketOf(sorted.subarray(0, middle)), bucketOf(sorted.subarray(middle)))
    }
    return Uint32Array.from(buckets, ({ colours }) => meanColour(colours))
  }
}

function bucketOf(colours: Uint32Array): Bucket {
  let widest: Bucket = { colours, shift: 8, range: 0 }
  for (const shift of [8, 16, 24]) {
    let least = 255
    let most = 0
    for (const colour of colours) {
      const channel = (colour << shift) >>> 24
      if (channel < least) least = channel
      if (channel > most) most = channel
    }
    if (most - least > widest.range) widest = { colours, shift, range: most - least }
  }
  return widest
}

/** Rotates the channel into the highest byte, so that a plain numeric sort orders by channel. */
function sortedByChannel({ colours, shift }: Bucket): Uint32Array {
  return colours
    .map((colour) => (colour << shift) | (colour >>> (32 - shift)))
    .sort()
    .map((colour) => (colour >>> shift) | (colour << (32 - shift)))
}

function meanColour(colours: Uint32Array): Argb {
  const sum = new ColourSum()
  for (const colour of colours) sum.add(colour)
  return sum.mean
}
