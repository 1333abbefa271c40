/*
 * Sorts the beads of a piece into one batch per finish, with arrays that can be rendered together,
 * and collects the matrices of beads with a bright lining. A first pass looks up each bead's glass
 * and counts the finishes, which gives the arrays their exact size. A second pass copies the
 * matrices and varies the colours slightly. The variation is computed from bead numbers, so the
 * same piece always looks the same.
 */
import { type Argb, blueOf, greenOf, linearLight, redOf } from '../basics/argb'
import { type GlassFinish, glassFinishes, glassFinishOf } from './bead-finish'
import type { PieceInSpace } from './piece-in-space'

/** Beads that are rendered together: a 4 × 4 matrix and an RGB colour per bead. */
export interface BeadBatch {
  readonly finish: GlassFinish
  readonly count: number
  readonly matrices: Float32Array
  readonly colours: Float32Array
}

interface BeadBatches {
  readonly glass: readonly BeadBatch[]
  /** The matrices of the beads with a bright lining in their hole. */
  readonly lining: Float32Array
}

const linedFinishes: readonly GlassFinish[] = ['Silver-Lined', 'Silk']
const linedInnerFinishes: readonly GlassFinish[] = ['Silver-Lined']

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
  const { count, colours, matrices } = beads
  const known = new Map<Argb, Glass>()
  const glassOfBead: Glass[] = new Array(count)
  const counts = new Array<number>(glassFinishes.length).fill(0)
  let lastColour = 0
  let last: Glass | undefined
  for (let bead = 0; bead < count; bead++) {
    // Neighbours often share a colour, so a run of equal beads skips the map. `!last` is needed
    // for a first bead of colour 0, which equals the initial `lastColour`.
    if (colours[bead] !== lastColour || !last) {
      lastColour = colours[bead]
      last = known.get(lastColour) ?? glassOf(lastColour)
      known.set(lastColour, last)
    }
    glassOfBead[bead] = last
    counts[last.finish]++
  }

  // Batches keep the order of `glassFinishes`, because the second pass finds them by that index.
  // Empty ones are therefore removed only at the end.
  const batches = counts.map((beadsOfFinish, finish) => ({
    finish: glassFinishes[finish],
    count: beadsOfFinish,
    matrices: new Float32Array(16 * beadsOfFinish),
    colours: new Float32Array(3 * beadsOfFinish),
  }))
  const filled = counts.map(() => 0)
  const lining: number[] = []
  for (let bead = 0; bead < count; bead++) {
    const { finish, light } = glassOfBead[bead]
    const batch = batches[finish]
    const at = filled[finish]++
    const matrix = matrices.subarray(16 * bead, 16 * bead + 16)
    batch.matrices.set(matrix, 16 * at)
    // Between 0.96 and 1.04, the same for all three channels, so the hue stays.
    const brightness = 1 + 0.04 * (2 * pseudoRandom(bead) - 1)
    for (let channel = 0; channel < 3; channel++) {
      batch.colours[3 * at + channel] = light[channel] * brightness
    }
    // `at` counts iris beads only, so the tint of a bead depends on how many iris beads come
    // before it.
    if (batch.finish === 'Iris') addIridescence(batch.colours, at, bead >= innerFrom ? 54321 : 12345)
    // Beads from `innerFrom` on get a lining only when silver-lined, the others also when silk.
    if ((bead < innerFrom ? linedFinishes : linedInnerFinishes).includes(batch.finish)) lining.push(bead)
  }
  const liningMatrices = new Float32Array(16 * lining.length)
  for (const [at, bead] of lining.entries()) {
    liningMatrices.set(matrices.subarray(16 * bead, 16 * bead + 16), 16 * at)
  }
  return { glass: batches.filter((batch) => batch.count > 0), lining: liningMatrices }
}

const iridescence = [
  0x8b00ff, 0x00ced1, 0x00ff7f, 0xffd700, 0xff1493, 0x1e90ff, 0x32cd32, 0xff8c00, 0x4169e1, 0xda70d6,
].map((colour) => glassOf(colour).light)

/**
 * Mixes a random rainbow colour into a bead, because no two iris beads look alike. A bead always gets the same colour.
 */
function addIridescence(colours: Float32Array, bead: number, seed: number): void {
  // The random number stays below 1, so the index is at most 9, the last of the ten colours.
  const towards = iridescence[Math.floor(10 * pseudoRandom(bead * seed))]
  // From 0.3 to just under 0.55. With a share of 0.5, a channel of 0.2 moves to 0.6 when the
  // rainbow colour has 1.
  const share = 0.3 + 0.25 * pseudoRandom(bead * seed + 1)
  for (let channel = 0; channel < 3; channel++) {
    colours[3 * bead + channel] += share * (towards[channel] - colours[3 * bead + channel])
  }
}

/** A pseudo-random number from 0 to 1. The same input always gives the same result. */
function pseudoRandom(number: number): number {
  let mixed = Math.imul(number ^ 0x9e3779b9, 0x85ebca6b)
  mixed = Math.imul(mixed ^ (mixed >>> 13), 0xc2b2ae35)
  // `>>> 0` makes the signed 32-bit result non-negative. Without it, half of the range would be
  // negative and give invalid indices.
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32
}
