import { columnCount, rowCount } from '../../basics/grid'
import type { Rect } from '../../basics/rect'
import { CellMask } from '../../stitch/cell-mask'
import { focusGrowth } from './bead-painter'
import type { GridPainterConfig } from './grid-painter-config'
import type { PatternGridPainter } from './pattern-grid-painter'
import { visitCells } from './pattern-places'

/** With more changed beads than this, painting everything anew is quicker. */
const mostRepairs = 500

/** What changes all of the picture. Rows of beads are looked at one by one. */
const wholePicture: readonly (keyof GridPainterConfig)[] = [
  'quarterTurns',
  'showsGuides',
  'weaving',
  'weavingVisibility',
  'recording',
]

/**
 * The parts of the picture that the next painter paints otherwise, in drawing units of the turned view. Null when
 * that is all of it.
 */
export function changedParts(before: PatternGridPainter, next: PatternGridPainter): Rect[] | null {
  const isOther =
    before.places !== next.places ||
    before.pictures !== next.pictures ||
    wholePicture.some((key) => before.config[key] !== next.config[key])
  const cells = isOther ? null : changedCells(before, next)
  if (!cells) return null

  const { places, turns } = next
  const { cellWidth, cellHeight } = places.star ?? places.geometry
  const reach = (focusGrowth * Math.hypot(cellWidth, cellHeight)) / 2
  const parts: Rect[] = []
  visitCells(places, cells, (_row, _column, x, y) => {
    const middle = turns.turned({ x, y })
    parts.push({ left: middle.x - reach, top: middle.y - reach, width: 2 * reach, height: 2 * reach })
  })
  return parts
}

/** Rows that both grids share did not change. Null when too many cells did. */
function changedCells(before: PatternGridPainter, next: PatternGridPainter): CellMask | null {
  const { grid } = next.config
  const columns = columnCount(grid)
  const cells = new CellMask(rowCount(grid), columns)
  for (let row = 0; row < grid.length; row++) {
    const beads = grid[row]
    const beadsBefore = before.config.grid[row]
    if (beads === beadsBefore && before.states === next.states) continue
    for (let column = 0; column < columns; column++) {
      const index = row * columns + column
      const isSame =
        beads[column] === beadsBefore[column] && (before.states?.[index] ?? 0) === (next.states?.[index] ?? 0)
      if (isSame) continue
      if (cells.size === mostRepairs) return null
      cells.add(row, column)
    }
  }
  return cells
}
