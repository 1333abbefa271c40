import { columnCount, type Grid, rowCount } from '../../basics/grid'
import type { StaggerLayout } from '../../stitch/stagger-layout'
import { applyGridTemplate, type GridTemplate, templateSize } from '../../stitch/templates/grid-template'
import { layoutOutline } from '../../stitch/templates/layout-outline'

/**
 * Applies the outline of the layout to an edited grid. Returns the old grid if the piece cannot get smaller, and null
 * if the layout has no outline.
 */
export function withOutline(
  old: Grid,
  grid: Grid,
  layout: StaggerLayout,
  sideRows: number | null,
): Grid | null {
  const [rows, columns] = [rowCount(grid), columnCount(grid)]
  const outline = layoutOutline(layout, { rows, columns, sideRows })
  if (!outline) return null
  const inShape = (shape: GridTemplate) =>
    applyGridTemplate(layout.variant === 'leafEarring' ? leafRows(old, grid, layout, shape) : grid, shape)
  const isShrunk = rows < rowCount(old) || columns < columnCount(old)
  if (!isShrunk || (templateSize(outline).rows <= rows && templateSize(outline).columns <= columns))
    return inShape(outline)
  // A folded leaf changes by two rows or columns at a time; with one less it would grow back to its old size.
  const smaller = layoutOutline(layout, { rows: rows - 1, columns: columns - 1, sideRows })
  return smaller && !hasSizeOf(old, smaller) ? inShape(smaller) : old
}

/**
 * Adapts the rows of a folded leaf to another length. The band then turns at another row: rows are inserted or removed
 * there, and all others keep their beads.
 */
function leafRows(old: Grid, grid: Grid, layout: StaggerLayout, shape: GridTemplate): Grid {
  const before = layoutOutline(layout, { rows: rowCount(old), columns: columnCount(old) })
  if (!before || !hasSizeOf(old, before) || templateSize(shape).rows === rowCount(old)) return grid
  const rowOfBand = new Map(bandsOfLeaf(before).map((band, row) => [band, old[row]]))
  return bandsOfLeaf(shape).map((band) => rowOfBand.get(band) ?? new Uint32Array())
}

/** The half and the first column of each row. The fold has neither. */
function bandsOfLeaf({ cells, separatorRow }: GridTemplate): string[] {
  const fold = separatorRow ?? cells.rows
  const bands = Array.from({ length: cells.rows }, (_, row) => {
    let start = 0
    while (start < cells.columns && !cells.has(row, start)) start++
    return `${row < fold ? 'front' : 'back'} ${start}`
  })
  return bands.toSpliced(fold, 0, 'fold')
}

function hasSizeOf(grid: Grid, template: GridTemplate): boolean {
  const { rows, columns } = templateSize(template)
  return rows === rowCount(grid) && columns === columnCount(grid)
}
