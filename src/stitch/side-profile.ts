import { clamp } from '../basics/rounding'

/** How many beads stand in each line of one side of a triangle or warped square. */
export interface SideProfile {
  readonly sideRows: number
  /** From the outer edge to the corner bead, which is a line of its own. */
  readonly counts: readonly number[]
  /** The first bead of each line, counted along the whole side. */
  readonly starts: readonly number[]
  /** Beads of one side: the columns of its design. */
  readonly beads: number
  readonly middleIndex: number
}

const mostSideRows = 40

/** Lines grow by a bead on every second row up to the middle, then shrink again: 1 2 2 3 3 3 2 2 1, corner 1. */
export function sideProfile(wantedSideRows: number): SideProfile {
  const sideRows = clamp(wantedSideRows, 1, mostSideRows)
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

/** The side rows of a design with so many beads a side. */
function sideRowsForCellCount(beads: number, fallback: number): number {
  for (let sideRows = 1; sideRows <= mostSideRows; sideRows++) {
    if (beadsOfSide(sideRows) === beads) return sideRows
  }
  // Older designs lack the corner bead. They had one side row, or an even number of them.
  for (let sideRows = 1; sideRows < mostSideRows; sideRows += sideRows === 1 ? 1 : 2) {
    if (beadsOfSide(sideRows) === beads + 1) return sideRows
  }
  return fallback
}

export const triangleSideRows = (columns: number) => sideRowsForCellCount(columns, 7)
export const warpedSquareSideRows = (columns: number) => sideRowsForCellCount(columns, 5)
