/*
 * Fills an area with a stack of cells still to be expanded, working on a copy of the grid.
 */
import { columnCount, type Grid, type GridCell } from '../../basics/grid'

/** Recolours a cell and all connected cells of the same colour. Diagonal neighbours do not count as connected. */
export function withAreaFilled(grid: Grid, row: number, column: number, colour: GridCell): Grid {
  const columns = columnCount(grid)
  const old = grid[row]?.[column]
  // Without the check for an equal colour, painted cells would still match `old` and be pushed
  // again without end.
  if (old === undefined || old === colour) return grid
  const next = grid.map((cells) => cells.slice())
  const waiting = [row * columns + column]
  next[row][column] = colour
  const visit = (nearRow: number, nearColumn: number) => {
    // Outside the grid this reads undefined, which never equals `old`, so the edges need no check
    // of their own.
    if (next[nearRow]?.[nearColumn] !== old) return
    next[nearRow][nearColumn] = colour
    waiting.push(nearRow * columns + nearColumn)
  }
  for (let place = waiting.pop(); place !== undefined; place = waiting.pop()) {
    const [atRow, atColumn] = [Math.floor(place / columns), place % columns]
    visit(atRow - 1, atColumn)
    visit(atRow + 1, atColumn)
    visit(atRow, atColumn - 1)
    visit(atRow, atColumn + 1)
  }
  return next
}
