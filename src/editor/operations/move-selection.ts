import type { Grid, GridCell } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import { roundAway } from '../../basics/rounding'
import type { CellMask } from '../../stitch/cell-mask'
import type { SewnGrid } from '../../stitch/stagger-remap'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import { type PlacedBead, withBeads } from './paint-cells'
import { moveCells } from './paste-cells'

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
 * Copies the selected beads by this number of rows and columns. Unless `cutFill` is null, their old cells get that
 * colour.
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
  const vacated =
    cutFill === null
      ? grid
      : withBeads(
          grid,
          cells.map((cell) => ({ ...cell, colour: cutFill })),
        )
  return withBeads(vacated, moveCells({ cells, from: sewn }, sewn, by.rows, by.columns))
}

/** Converts a drag on the screen to the number of rows and columns that the beads move. */
export function moveDeltaInCells(
  drag: Point,
  view: { readonly zoom: number; readonly quarterTurns: number },
  { columnPitch, rowPitch }: StitchGeometry,
): { rows: number; columns: number } {
  const [x, y] = [drag.x / view.zoom, drag.y / view.zoom]
  const unrotated = [
    [x, y],
    [y, 0 - x],
    [0 - x, 0 - y],
    [0 - y, x],
  ][view.quarterTurns % 4]
  return { columns: roundAway(unrotated[0] / columnPitch), rows: roundAway(unrotated[1] / rowPitch) }
}
