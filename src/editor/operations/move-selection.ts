import type { Grid, GridCell } from '../../model/grid'
import type { CellMask } from '../../stitch/cell-mask'
import { type PlacedBead, withBeads } from './paint-cells'
import { moveCells } from './paste-cells'
import type { SewnGrid } from './sewn-grid'

/** The selected cells with their colours. */
export function selectedCells(grid: Grid, selection: CellMask): PlacedBead[] {
  const cells: PlacedBead[] = []
  selection.forEach((row, column) => {
    const colour = grid[row]?.[column]
    if (colour !== undefined) cells.push({ row, column, colour })
  })
  return cells
}

/**
 * The selected beads once more, some rows and columns further. When they are cut, their old cells take the
 * fill colour.
 */
export function withSelectionMoved(
  grid: Grid,
  sewn: SewnGrid,
  selection: CellMask,
  by: { readonly rows: number; readonly columns: number },
  cutFill: GridCell | null,
): Grid {
  if (by.rows === 0 && by.columns === 0) return grid
  const cells = selectedCells(grid, selection)
  const left =
    cutFill === null
      ? grid
      : withBeads(
          grid,
          cells.map((cell) => ({ ...cell, colour: cutFill })),
        )
  return withBeads(left, moveCells({ cells, from: sewn }, sewn, by.rows, by.columns))
}
