import { isEmptyBeadColor, noBead, opaqueWhite } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import type { CellMask } from '../cell-mask'
import type { GridSize } from './shaped-grids'

/** The outline of a piece that fills only part of its grid. */
export interface GridTemplate {
  readonly cells: CellMask
  /** An empty row between the two halves of a folded piece, not counted in `cells`. */
  readonly separatorRow: number | null
}

export function templateSize({ cells, separatorRow }: GridTemplate): GridSize {
  return { rows: cells.rows + (separatorRow === null ? 0 : 1), columns: cells.columns }
}

/**
 * Resizes the grid to the template's size and outline: beads inside keep their colour, empty cells inside become white
 * beads, everything outside is cleared.
 */
export function applyGridTemplate(grid: Grid, template: GridTemplate): Grid {
  const { rows, columns } = templateSize(template)
  const { cells, separatorRow } = template
  let changed = grid.length !== rows
  const shaped = Array.from({ length: rows }, (_, row) => {
    const old = grid[row]
    const next = new Uint32Array(columns)
    if (row !== separatorRow) {
      const templateRow = separatorRow !== null && row > separatorRow ? row - 1 : row
      for (let column = 0; column < columns; column++) {
        if (!cells.has(templateRow, column)) continue
        const colour = old?.[column] ?? noBead
        next[column] = isEmptyBeadColor(colour) ? opaqueWhite : colour
      }
    }
    if (old?.length === columns && next.every((colour, column) => colour === old[column])) return old
    changed = true
    return next
  })
  return changed ? shaped : grid
}
