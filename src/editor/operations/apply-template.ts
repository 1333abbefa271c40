import { columnCount, type Grid, rowCount } from '../../basics/grid'
import type { StaggerLayout } from '../../stitch/stagger-layout'
import { applyGridTemplate, type GridTemplate, templateSize } from '../../stitch/templates/grid-template'
import { layoutOutline } from '../../stitch/templates/layout-outline'

/**
 * An edited grid in the outline that its layout keeps, or null when the layout has none. The old grid stays
 * where its piece cannot become any smaller.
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
  // A folded leaf changes by two lines at a time: it would grow back to what it was.
  const smaller = layoutOutline(layout, { rows: rows - 1, columns: columns - 1, sideRows })
  return smaller && !hasSizeOf(old, smaller) ? inShape(smaller) : old
}

/**
 * The rows of a folded leaf as another length needs them. Its band wanders to and fro as before and turns later or
 * sooner: there rows come and go, and all others keep their beads.
 */
function leafRows(old: Grid, grid: Grid, layout: StaggerLayout, shape: GridTemplate): Grid {
  const before = layoutOutline(layout, { rows: rowCount(old), columns: columnCount(old) })
  if (!before || !hasSizeOf(old, before) || templateSize(shape).rows === rowCount(old)) return grid
  const rowOfBand = new Map(bandsOfLeaf(before).map((band, row) => [band, old[row]]))
  return bandsOfLeaf(shape).map((band) => rowOfBand.get(band) ?? new Uint32Array())
}

/** The layer of each row and the column in which it begins. The fold has neither. */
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
