import { type Argb, isEmptyBeadColor, noBead } from '../basics/argb'
import { perGrid } from '../basics/grid'
import { perObject } from '../basics/per-object'

export type ColorCounts = ReadonlyMap<Argb, number>

/** Every colour gets a number when it is first counted, so that counting needs an array instead of a map. */
const colours: Argb[] = []
const numbers = new Map<Argb, number>()
/** Counts by colour number while a row is counted; all zero otherwise. */
const tally: number[] = []

function numberOf(colour: Argb): number {
  let number = numbers.get(colour)
  if (number === undefined) {
    number = colours.push(colour) - 1
    numbers.set(colour, number)
    tally.push(0)
  }
  return number
}

/** Pairs of colour number and count. Grids share unchanged rows, so painting a bead recounts a single row. */
const countsOfRow = perObject((row: Uint32Array): Uint32Array => {
  const seen: number[] = []
  let last = noBead
  let number = 0
  for (const colour of row) {
    if (isEmptyBeadColor(colour)) continue
    if (colour !== last) number = numberOf(colour)
    last = colour
    if (tally[number]++ === 0) seen.push(number)
  }
  const counts = new Uint32Array(2 * seen.length)
  seen.forEach((number, index) => {
    counts.set([number, tally[number]], 2 * index)
    tally[number] = 0
  })
  return counts
})

/** The number of beads of each colour, in reading order. */
export const colorCounts = perGrid((grid): ColorCounts => {
  const rows = grid.map(countsOfRow)
  const totals = new Uint32Array(colours.length)
  const seen: number[] = []
  for (const counts of rows) {
    for (let i = 0; i < counts.length; i += 2) {
      if (totals[counts[i]] === 0) seen.push(counts[i])
      totals[counts[i]] += counts[i + 1]
    }
  }
  return new Map(seen.map((number) => [colours[number], totals[number]]))
})

/** The distinct bead colours in reading order. */
export const usedGridColours = perGrid((grid): readonly Argb[] => [...colorCounts(grid).keys()])
