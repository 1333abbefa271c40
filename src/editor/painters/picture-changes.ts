import { columnCount, rowCount } from '../../basics/grid'
import type { Rect } from '../../basics/rect'
import { CellMask } from '../../stitch/cell-mask'
import { focusGrowth } from './bead-painter'
import type { GridPainterConfig } from './grid-painter-config'
import type { PatternGridPainter } from './pattern-grid-painter'
import { visitCells } from './pattern-places'

/** With more changed beads than this, repainting everything is faster. */
const maxRepairs = 500

/** A change of these fields affects the whole picture. The grid is compared row by row. */
const wholePicture: readonly (keyof GridPainterConfig)[] = [
  'quarterTurns',
  'showsGuides',
  'weaving',
  'weavingVisibility',
  'recording',
]

/**
 * The areas that differ between two painters, in drawing units of the rotated view. Null when everything has to be
 * painted again.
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
  const radius = (focusGrowth * Math.hypot(cellWidth, cellHeight)) / 2
  const parts: Rect[] = []
  visitCells(places, cells, (_row, _column, x, y) => {
    const middle = turns.rotate({ x, y })
    parts.push({ left: middle.x - radius, top: middle.y - radius, width: 2 * radius, height: 2 * radius })
  })
  return parts
}

/** Rows that both grids share are skipped. Null when too many cells have changed. */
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
      if (cells.size === maxRepairs) return null
      cells.add(row, column)
    }
  }
  return cells
}
