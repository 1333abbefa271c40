import { type Argb, blueOf, greenOf, linearLight, redOf } from '../basics/argb'
import { type GlassFinish, glassFinishes, glassFinishOf } from './bead-finish'
import type { PieceInSpace } from './piece-in-space'

/** Beads that are drawn at once: sixteen numbers of place and three of colour for each. */
export interface BeadBatch {
  readonly finish: GlassFinish
  readonly count: number
  readonly places: Float32Array
  readonly colours: Float32Array
}

interface BeadBatches {
  readonly glass: readonly BeadBatch[]
  /** Where something bright shines out of the holes. */
  readonly lining: Float32Array
}

const lined: readonly GlassFinish[] = ['Silver-Lined', 'Silk']
const linedWithin: readonly GlassFinish[] = ['Silver-Lined']

interface Glass {
  readonly finish: number
  readonly light: readonly [number, number, number]
}

function glassOf(colour: Argb): Glass {
  const light = [redOf(colour), greenOf(colour), blueOf(colour)].map((channel) => linearLight[channel])
  return {
    finish: glassFinishes.indexOf(glassFinishOf(colour)),
    light: light as [number, number, number],
  }
}

export function beadsByFinish({ beads, innerFrom }: PieceInSpace): BeadBatches {
  const { count, colours, places } = beads
  const known = new Map<Argb, Glass>()
  const glassOfBead: Glass[] = new Array(count)
  const counts = new Array<number>(glassFinishes.length).fill(0)
  let lastColour = 0
  let last: Glass | undefined
  for (let bead = 0; bead < count; bead++) {
    if (colours[bead] !== lastColour || !last) {
      lastColour = colours[bead]
      last = known.get(lastColour) ?? glassOf(lastColour)
      known.set(lastColour, last)
    }
    glassOfBead[bead] = last
    counts[last.finish]++
  }

  const batches = counts.map((beadsOfFinish, finish) => ({
    finish: glassFinishes[finish],
    count: beadsOfFinish,
    places: new Float32Array(16 * beadsOfFinish),
    colours: new Float32Array(3 * beadsOfFinish),
  }))
  const filled = counts.map(() => 0)
  const lining: number[] = []
  for (let bead = 0; bead < count; bead++) {
    const { finish, light } = glassOfBead[bead]
    const batch = batches[finish]
    const at = filled[finish]++
    const place = places.subarray(16 * bead, 16 * bead + 16)
    batch.places.set(place, 16 * at)
    const handMade = 1 + 0.04 * (2 * chance(bead) - 1)
    for (let channel = 0; channel < 3; channel++) {
      batch.colours[3 * at + channel] = light[channel] * handMade
    }
    if (batch.finish === 'Iris') playOfColours(batch.colours, at, bead >= innerFrom ? 54321 : 12345)
    if ((bead < innerFrom ? lined : linedWithin).includes(batch.finish)) lining.push(bead)
  }
  const liningPlaces = new Float32Array(16 * lining.length)
  for (const [at, bead] of lining.entries()) {
    liningPlaces.set(places.subarray(16 * bead, 16 * bead + 16), 16 * at)
  }
  return { glass: batches.filter((batch) => batch.count > 0), lining: liningPlaces }
}

const iridescence = [
  0x8b00ff, 0x00ced1, 0x00ff7f, 0xffd700, 0xff1493, 0x1e90ff, 0x32cd32, 0xff8c00, 0x4169e1, 0xda70d6,
].map((colour) => glassOf(colour).light)

/** No two beads of an iris string are alike. The same bead has the same colour each time. */
function playOfColours(colours: Float32Array, bead: number, seed: number): void {
  const towards = iridescence[Math.floor(10 * chance(bead * seed))]
  const share = 0.3 + 0.25 * chance(bead * seed + 1)
  for (let channel = 0; channel < 3; channel++) {
    colours[3 * bead + channel] += share * (towards[channel] - colours[3 * bead + channel])
  }
}

/** From 0 to 1, without any order, but always the same for one number. */
function chance(number: number): number {
  let mixed = Math.imul(number ^ 0x9e3779b9, 0x85ebca6b)
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35)
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32
}
