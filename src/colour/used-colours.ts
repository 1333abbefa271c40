import { perGrid } from '../model/grid'
import { perObject } from '../model/per-object'
import { type Argb, isEmptyBeadColor } from './argb'

export type ColorCounts = ReadonlyMap<Argb, number>

/** Grids share the rows that an edit left alone, so that painting a bead counts one row anew. */
const countsOfRow = perObject((row: Uint32Array): ColorCounts => {
  const counts = new Map<Argb, number>()
  for (const colour of row) if (!isEmptyBeadColor(colour)) counts.set(colour, (counts.get(colour) ?? 0) + 1)
  return counts
})

/** How many beads of each colour there are, in reading order. */
export const colorCounts = perGrid((grid): ColorCounts => {
  const counts = new Map<Argb, number>()
  for (const row of grid) {
    for (const [colour, count] of countsOfRow(row)) counts.set(colour, (counts.get(colour) ?? 0) + count)
  }
  return counts
})

/** Distinct bead colours in reading order. */
export const usedGridColours = perGrid((grid): readonly Argb[] => [...colorCounts(grid).keys()])
