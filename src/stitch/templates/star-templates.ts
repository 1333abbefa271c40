import { cellsWhere } from '../cell-mask'
import { sideProfile } from '../side-profile'
import type { GridTemplate } from './grid-template'

/** A single warped square of a star. */
export const warpedSquareStarTemplate = (sideRows: number) => pinStarTemplate(sideRows, 1)

/**
 * A star with one warped square for each pin. Neighbouring squares share beads: the first side of each square lacks the
 * last bead of every second line, and the last side also lacks the corner bead.
 */
export function pinStarTemplate(sideRows: number, pins: number): GridTemplate {
  const { starts, counts, beads } = sideProfile(sideRows)
  const shared = new Set(starts.map((start, line) => start + counts[line] - 1).filter((_, line) => line % 2))
  const cells = cellsWhere(4 * pins, beads, (row, column) => {
    const side = row % 4
    if (side === 1 || side === 2 || !shared.has(column)) return true
    return side === 0 && column === beads - 1
  })
  return { cells, separatorRow: null }
}
