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
  const isShrunk = rows < rowCount(old) || columns < columnCount(old)
  if (!isShrunk || (templateSize(outline).rows <= rows && templateSize(outline).columns <= columns))
    return applyGridTemplate(grid, outline)
  // A folded leaf changes by two lines at a time: it would grow back to what it was.
  const smaller = layoutOutline(layout, { rows: rows - 1, columns: columns - 1, sideRows })
  return smaller && !hasSizeOf(old, smaller) ? applyGridTemplate(grid, smaller) : old
}

function hasSizeOf(grid: Grid, template: GridTemplate): boolean {
  const { rows, columns } = templateSize(template)
  return rows === rowCount(grid) && columns === columnCount(grid)
}
