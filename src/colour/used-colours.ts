import { perGrid } from '../model/grid'
import { perObject } from '../model/per-object'
import { type Argb, isEmptyBeadColor } from './argb'

export type ColorCounts = ReadonlyMap<Argb, number>

/** Every colour that was ever counted has a number, so that adding up rows takes no look-ups. */
const colours: Argb[] = []
const numbers = new Map<Argb, number>()

function numberOf(colour: Argb): number {
  let number = numbers.get(colour)
  if (number === undefined) {
    number = colours.push(colour) - 1
    numbers.set(colour, number)
  }
  return number
}

/**
 * Each colour's number followed by its count. Grids share the rows that an edit left alone, so that painting a
 * bead counts one row anew, and all the rows of the undo history fit into little memory.
 */
const countsOfRow = perObject((row: Uint32Array): Uint32Array => {
  const counts = new Map<Argb, number>()
  for (const colour of row) if (!isEmptyBeadColor(colour)) counts.set(colour, (counts.get(colour) ?? 0) + 1)
  return Uint32Array.from([...counts].flatMap(([colour, count]) => [numberOf(colour), count]))
})

/** How many beads of each colour there are, in reading order. */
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

/** Distinct bead colours in reading order. */
export const usedGridColours = perGrid((grid): readonly Argb[] => [...colorCounts(grid).keys()])
