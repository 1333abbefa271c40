import { columnCount, rowCount } from '../../basics/grid'
import type { Rect, Size } from '../../basics/rect'
import { beadProportionsFor } from '../../stitch/bead-proportions'
import type { CellMask } from '../../stitch/cell-mask'
import { isStarVariant } from '../../stitch/stagger-layout'
import { layoutStarBeads, type StarLayout, starOf } from '../../stitch/star-layout'
import { StitchGeometry } from '../../stitch/stitch-geometry'
import type { ShownPiece } from './grid-painter-config'

/** The positions of the visible beads before the view is rotated. */
export interface PatternPlaces {
  readonly size: Size
  /** For a star, the geometry of one of its squares lying flat. */
  readonly geometry: StitchGeometry
  /** The grid row that corresponds to the geometry's first row. */
  readonly firstRow: number
  /** Set when a whole face of a star is shown, which has its own bead positions. */
  readonly star: StarLayout | null
}

/** Enough for the open grid and the scratch grid beside it, each with its previous version. */
const maxCached = 4
const cache: { readonly key: string; readonly places: PatternPlaces }[] = []

/** Returns the same object as long as only colours change. */
export function patternPlaces(pattern: ShownPiece): PatternPlaces {
  const { grid, style, layout, beadSize, sideRows, starLens } = pattern
  const { widthMm, heightMm } = beadSize
  const key = JSON.stringify([
    rowCount(grid),
    columnCount(grid),
    style,
    layout,
    widthMm,
    heightMm,
    sideRows,
    isStarVariant(layout.variant) && starLens,
  ])
  const found = cache.find((entry) => entry.key === key)
  if (found) return found.places
  const places = placeBeads(pattern)
  cache.unshift({ key, places })
  cache.splice(maxCached)
  return places
}

function placeBeads({ grid, style, layout, beadSize, sideRows, starLens }: ShownPiece): PatternPlaces {
  const bead = beadProportionsFor(beadSize)
  const rows = rowCount(grid)
  const columns = columnCount(grid)
  const lens = isStarVariant(layout.variant) ? starLens : null
  const isSquare = lens?.shows === 'warpedSquare'
  const star =
    lens && lens.shows !== 'warpedSquare'
      ? layoutStarBeads(starOf(layout.variant, { rows, columns, sideRows }), lens.shows, bead)
      : null
  const geometry = new StitchGeometry({
    rows: isSquare ? Math.min(4, rows) : rows,
    columns,
    style,
    bead,
    layout,
    sideRows,
  })
  return {
    size: star?.patternSize ?? geometry.patternSize,
    geometry,
    firstRow: isSquare ? 4 * lens.square : 0,
    star,
  }
}

/** Receives the grid cell, the bead's centre and its rotation in radians. */
export type VisitBead = (row: number, column: number, x: number, y: number, tilt: number) => void

/** Visits every bead that overlaps the area, and possibly some next to it, always in the same order. */
export function visitBeads({ geometry, firstRow, star }: PatternPlaces, area: Rect, visit: VisitBead): void {
  const margin = Math.max(geometry.cellWidth, geometry.cellHeight)
  const left = area.left - margin
  const top = area.top - margin
  const right = area.left + area.width + margin
  const bottom = area.top + area.height + margin
  const isNear = (x: number, y: number) => x > left && x < right && y > top && y < bottom

  if (star) {
    const { count, row, column, x, y, turn } = star.beads
    for (let i = 0; i < count; i++) if (isNear(x[i], y[i])) visit(row[i], column[i], x[i], y[i], turn[i])
    return
  }
  const { rows, columns, columnPitch, rowPitch, placedBounds } = geometry
  const firstColumn = placedBounds ? 0 : Math.max(0, Math.floor(left / columnPitch) - 1)
  const lastColumn = placedBounds ? columns - 1 : Math.min(columns - 1, Math.ceil(right / columnPitch))
  for (let column = firstColumn; column <= lastColumn; column++) {
    const columnTop = placedBounds ? 0 : geometry.cellTop(0, column)
    const firstVisible = placedBounds ? 0 : Math.max(0, Math.floor((top - columnTop) / rowPitch))
    const lastVisible = placedBounds
      ? rows - 1
      : Math.min(rows - 1, Math.ceil((bottom - columnTop) / rowPitch))
    for (let row = firstVisible; row <= lastVisible; row++) {
      const x = geometry.centreX(row, column)
      const y = geometry.centreY(row, column)
      // Cells without a position have NaN coordinates, for which `isNear` is false.
      if (isNear(x, y)) visit(firstRow + row, column, x, y, geometry.cellTurn(row, column))
    }
  }
}

/** Visits the beads of the given cells. A star may show one cell on each of its pins. */
export function visitCells(places: PatternPlaces, cells: CellMask, visit: VisitBead): void {
  const { geometry, firstRow, star } = places
  if (star) {
    visitBeads(places, { left: 0, top: 0, ...places.size }, (row, column, x, y, tilt) => {
      if (cells.has(row, column)) visit(row, column, x, y, tilt)
    })
    return
  }
  cells.forEach((cellRow, column) => {
    const row = cellRow - firstRow
    if (row < 0 || row >= geometry.rows || !geometry.hasCell(row, column)) return
    const x = geometry.centreX(row, column)
    const y = geometry.centreY(row, column)
    visit(cellRow, column, x, y, geometry.cellTurn(row, column))
  })
}
