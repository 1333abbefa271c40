import { clamp } from '../basics/rounding'

/** The number of beads in each line of one side of a triangle or warped square. */
export interface SideProfile {
  readonly sideRows: number
  /** From one corner of the side to the next. The corner bead is a line of its own. */
  readonly counts: readonly number[]
  /** The index of each line's first bead within the side. */
  readonly starts: readonly number[]
  /** The beads of one side, which is the number of columns in the design. */
  readonly beads: number
  readonly middleIndex: number
}

const maxSideRows = 40

/** Every second line has one bead more up to the middle, then they shrink again: 1 2 2 3 3 3 2 2 1, corner 1. */
export function sideProfile(wantedSideRows: number): SideProfile {
  const sideRows = clamp(wantedSideRows, 1, maxSideRows)
  const middleIndex = sideRows - 1
  const longest = Math.floor(sideRows / 2) + 1
  const counts: number[] = []
  for (let line = 0; line < 2 * sideRows - 1; line++) {
    const fromEdge = Math.min(line, 2 * middleIndex - line)
    counts.push(Math.min(Math.floor((fromEdge + 1) / 2) + 1, longest))
  }
  counts.push(1)
  let beads = 0
  const starts = counts.map((count) => {
    beads += count
    return beads - count
  })
  return { sideRows, counts, starts, beads, middleIndex }
}

const beadsOfSide = (sideRows: number) => (sideRows * (sideRows + 3)) / 2

/** The number of side rows for a design with this many beads per side. */
function sideRowsForCellCount(beads: number, fallback: number): number {
  for (let sideRows = 1; sideRows <= maxSideRows; sideRows++) {
    if (beadsOfSide(sideRows) === beads) return sideRows
  }
  // Older designs have no corner bead, and either one side row or an even number of them.
  for (let sideRows = 1; sideRows < maxSideRows; sideRows += sideRows === 1 ? 1 : 2) {
    if (beadsOfSide(sideRows) === beads + 1) return sideRows
  }
  return fallback
}

export const triangleSideRows = (columns: number) => sideRowsForCellCount(columns, 7)
export const warpedSquareSideRows = (columns: number) => sideRowsForCellCount(columns, 5)
