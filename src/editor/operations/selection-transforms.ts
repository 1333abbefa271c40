/*
 * All three edits take the same path: the beads under the mask are listed with their colours, each
 * gets a new place or colour, and the list is written back in one go. Because the colours are
 * collected first, a bead can move onto another selected one without losing the colour of either.
 */
import { noBead } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { roundAway } from '../../basics/rounding'
import type { CellMask } from '../../stitch/cell-mask'
import type { SewnGrid } from '../../stitch/stagger-remap'
import { mirroredCell } from './mirror-cells'
import { selectedCells } from './move-selection'
import { withBeads } from './paint-cells'
import { boxAround } from './paste-cells'
import { beadPosition } from './sewn-grid'

/** Mirrors the selected beads within their bounding box. Cells that receive no bead keep theirs. */
export function withSelectionMirrored(
  grid: Grid,
  sewn: SewnGrid,
  selection: CellMask,
  sideways: boolean,
): Grid {
  const cells = selectedCells(grid, selection)
  const [min, max] = [
    { x: Infinity, y: Infinity },
    { x: -Infinity, y: -Infinity },
  ]
  // The box spans true positions rather than indices, so the half-bead shifts of staggered lines
  // count. With nothing selected the centre becomes NaN, but then no cell is mapped either.
  for (const { row, column } of cells) {
    const { x, y } = beadPosition(sewn, row, column)
    min.x = Math.min(min.x, x)
    min.y = Math.min(min.y, y)
    max.x = Math.max(max.x, x)
    max.y = Math.max(max.y, y)
  }
  const centre = { x: (min.x + max.x) / 2, y: (min.y + max.y) / 2 }
  return withBeads(
    grid,
    cells.map((cell) => ({ ...mirroredCell(sewn, cell, sideways, centre), colour: cell.colour })),
  )
}

/** Rotates the selected beads by 90 degrees about the centre of their bounding box. */
export function withSelectionRotated(grid: Grid, selection: CellMask): Grid {
  const cells = selectedCells(grid, selection)
  const box = boxAround(cells)
  // Indices stand for bead centres, hence the minus one: rows 2 to 4 have height 3 and centre 3.
  const centre = { row: box.row + (box.height - 1) / 2, column: box.column + (box.width - 1) / 2 }
  // This turns clockwise by indices, ignoring the stagger. In a single row with columns 0 to 2,
  // the bead at column 2 goes one row below the middle one. Sides of odd and even length together
  // give halves, which need rounding.
  return withBeads(
    grid,
    cells.map(({ row, column, colour }) => ({
      row: roundAway(centre.row + column - centre.column),
      column: roundAway(centre.column - (row - centre.row)),
      colour,
    })),
  )
}

export function withSelectionDeleted(grid: Grid, selection: CellMask): Grid {
  return withBeads(
    grid,
    selectedCells(grid, selection).map((cell) => ({ ...cell, colour: noBead })),
  )
}
