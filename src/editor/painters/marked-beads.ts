import { cssColour } from '../../basics/argb'
import { perObject } from '../../basics/per-object'
import type { CellMask } from '../../stitch/cell-mask'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import { scheme } from '../../ui/colour-scheme'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { type PatternPlaces, visitCells } from './pattern-places'

/** Line widths of the ring around highlighted beads, in pixels. */
const ring = { blue: 3, white: 1.5 }
const paleness = 0.32

/**
 * Fades everything except the highlighted beads and draws a ring around them. The empty canvas must have the
 * coordinates of the unrotated drawing.
 */
export function paintMarked(canvas: Canvas2d, places: PatternPlaces, cells: CellMask, scale: number): void {
  const outline = outlineOf(cells)(places)
  const { width, height } = places.size
  const margin = Math.max(width, height)
  canvas.save()
  canvas.globalAlpha = paleness
  canvas.fillStyle = scheme.light.surface
  canvas.fillRect(-margin, -margin, width + 2 * margin, height + 2 * margin)
  canvas.globalAlpha = 1
  canvas.lineJoin = 'miter'
  const draw = (colour: string, thickness: number) => {
    canvas.strokeStyle = colour
    canvas.lineWidth = (2 * thickness) / scale
    canvas.stroke(outline)
  }
  draw('white', ring.blue + ring.white)
  draw(cssColour(0xff1565c0), ring.blue)
  canvas.globalCompositeOperation = 'destination-out'
  canvas.fill(outline)
  canvas.restore()
}

/** Adjacent beads are merged into one shape: thousands of single ones would take longer than a frame. */
const outlineOf = perObject((cells: CellMask) =>
  perObject((places: PatternPlaces): Path2D => {
    const outline = new Path2D()
    const { geometry, star } = places
    if (star || geometry.placedBounds || geometry.style === 'herringbone') {
      const { cellWidth, cellHeight } = star ?? geometry
      visitCells(places, cells, (_row, _column, x, y, tilt) => {
        traceTilted(outline, x, y, cellWidth / 2, cellHeight / 2, tilt)
      })
    } else {
      traceRuns(outline, cells, geometry)
    }
    return outline
  }),
)

function traceTilted(path: Path2D, x: number, y: number, across: number, along: number, tilt: number): void {
  const [cos, sin] = [Math.cos(tilt), Math.sin(tilt)]
  const corner = (a: number, b: number) => [x + a * cos - b * sin, y + a * sin + b * cos] as const
  path.moveTo(...corner(-across, -along))
  path.lineTo(...corner(across, -along))
  path.lineTo(...corner(across, along))
  path.lineTo(...corner(-across, along))
  path.closePath()
}

/** Adds one rectangle for each run of adjacent beads in a row, or in a column where columns are shifted. */
function traceRuns(path: Path2D, cells: CellMask, geometry: StitchGeometry): void {
  const { rows, columns, cellWidth, cellHeight } = geometry
  const isAlongRows = Array.from({ length: columns }, (_, column) => geometry.cellOffset(0, column).y).every(
    (drop) => drop === 0,
  )
  const [lines, length] = isAlongRows ? [rows, columns] : [columns, rows]
  const has = (line: number, at: number) => {
    if (at >= length) return false
    return isAlongRows ? cells.has(line, at) : cells.has(at, line)
  }
  for (let line = 0; line < lines; line++) {
    for (let at = 0; at < length; at++) {
      if (!has(line, at)) continue
      const start = at
      while (has(line, at + 1)) at++
      const [row, column] = isAlongRows ? [line, start] : [start, line]
      const [lastRow, lastColumn] = isAlongRows ? [line, at] : [at, line]
      const [left, top] = [geometry.cellLeft(row, column), geometry.cellTop(row, column)]
      path.rect(
        left,
        top,
        geometry.cellLeft(lastRow, lastColumn) + cellWidth - left,
        geometry.cellTop(lastRow, lastColumn) + cellHeight - top,
      )
    }
  }
}
