/*
 * Chooses the outline builder for a layout's variant and passes it the size of the resized grid.
 * The result can differ from the requested size, because stars and leaves derive their own
 * dimensions.
 */
import { warpedSquareSideRows } from '../side-profile'
import type { StaggerLayout } from '../stagger-layout'
import {
  alternateRowTemplate,
  leafEarringSize,
  leafEarringTemplate,
  loomVTemplate,
} from './earring-templates'
import type { GridTemplate } from './grid-template'
import { pinStarTemplate, warpedSquareStarTemplate } from './star-templates'

/** The outline that a resized grid must keep, or null when the layout has none. */
export function layoutOutline(
  layout: StaggerLayout,
  { rows, columns, sideRows }: { rows: number; columns: number; sideRows?: number | null },
): GridTemplate | null {
  if (!layout.requiresEmptyCellLock) return null
  // A function, so that the side rows are derived from the columns just for stars, and then only
  // when none are stored.
  const starRows = () => sideRows ?? warpedSquareSideRows(columns)
  switch (layout.variant) {
    case 'leafEarring': {
      // A grid of 53 rows and 35 columns gives length 25 and width 5, whose outline, with its
      // separator row, is again 53 by 35.
      const { width, length } = leafEarringSize(rows, columns)
      return leafEarringTemplate(width, length)
    }
    case 'custom':
    case 'rope':
      return alternateRowTemplate(rows, columns, layout)
    case 'warpedSquareStar':
      return warpedSquareStarTemplate(starRows())
    case 'warpedSquareStar5Pin':
      return pinStarTemplate(starRows(), 5)
    case 'warpedSquareStar6Pin':
      return pinStarTemplate(starRows(), 6)
    case 'loomV':
      return loomVTemplate(rows, columns)
    default:
      return null
  }
}
