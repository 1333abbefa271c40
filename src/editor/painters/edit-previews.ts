/*
 * Paints what an edit in progress would touch: the outline of a selection, and the beads of a drag
 * or paste at their target. The selection is drawn directly in the canvas's current units. The
 * drop preview works in pixels of the rotated pattern: it finds the target beads once per preview
 * and painter, stamps the visible ones on a pixel sheet, lays that over the canvas and frames them
 * all.
 */
import { type Argb, cssColour } from '../../basics/argb'
import { columnCount, rowCount } from '../../basics/grid'
import { perObject } from '../../basics/per-object'
import type { Point, Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { boundsOf } from '../../stitch/previews/drawing-fit'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { placeClipboardContent } from '../operations/paste-cells'
import type { GridContentPreview } from '../state/clipboard-content'
import { enlarged, overlap, scaled, touchedPixels } from './areas'
import { floatingState } from './bead-states'
import type { GridOverlay } from './grid-painter-config'
import type { PatternGridPainter } from './pattern-grid-painter'
import { visitBeads } from './pattern-places'
import type { PixelSheet } from './pixel-sheet'

const blue = 0x2196f3
/**
 * Multiplying keeps the number positive, whereas shifting an alpha of 128 or more by 24 bits would
 * give a negative one.
 */
const shade = (alpha: number) => cssColour(alpha * 2 ** 24 + blue)

/** Paints the rectangle or freehand line that the user draws around beads. */
export function paintSelection(
  canvas: Canvas2d,
  { selectionRect, lassoPoints }: NonNullable<GridOverlay['selection']>,
  cellWidth: number,
): void {
  if (selectionRect) {
    const { left, top, width, height } = selectionRect
    canvas.fillStyle = shade(51)
    canvas.fillRect(left, top, width, height)
    canvas.strokeStyle = shade(204)
    canvas.lineWidth = 0.5
    canvas.strokeRect(left, top, width, height)
  }
  if (lassoPoints.length < 2) return
  const trace = (points: readonly Point[]) => {
    canvas.beginPath()
    // On an empty path, the first lineTo only sets the starting point, so no moveTo is needed.
    for (const { x, y } of points) canvas.lineTo(x, y)
  }
  // Two points are just a line; from three on, they enclose an area that can be filled.
  const isClosed = lassoPoints.length > 2
  trace(lassoPoints)
  if (isClosed) {
    canvas.fillStyle = shade(38)
    canvas.fill()
  }
  // The line grows with the beads within limits: a cell width of 20 gives 0.8, and one of 5 gives
  // 0.35 instead of 0.2.
  canvas.lineWidth = clamp(0.04 * cellWidth, 0.35, 1.1)
  canvas.lineCap = canvas.lineJoin = 'round'
  canvas.strokeStyle = shade(220)
  canvas.stroke()
  // Filling closes the outline by itself but stroking does not, so the edge from the last point
  // back to the first is drawn separately, and fainter.
  if (isClosed) {
    trace([lassoPoints[0], lassoPoints.at(-1)!])
    canvas.strokeStyle = shade(120)
    canvas.stroke()
  }
}

interface TargetBeads {
  /** By cell index, row by row. */
  readonly colours: ReadonlyMap<number, Argb>
  /** The bounding box of the beads in the unrotated drawing. */
  readonly bounds: Rect
}

/** The target cells of a preview. Computed when the preview changes, not for every frame. */
const targetBeadsOf = perObject((preview: GridContentPreview) =>
  perObject(({ config, places }: PatternGridPainter): TargetBeads | null => {
    const { grid, style, layout } = config
    const columns = columnCount(grid)
    const beads = placeClipboardContent(
      preview.content,
      { rows: rowCount(grid), columns, style, layout },
      preview.origin,
    )
    const colours = new Map(beads.map(({ row, column, colour }) => [row * columns + column, colour]))
    const { cellWidth, cellHeight } = places.geometry
    const middles: Point[] = []
    // The whole drawing is visited, because the bounds must also cover target beads that are now
    // off the screen. The visited points are bead centres, hence the half cell added on each side
    // below.
    visitBeads(places, { left: 0, top: 0, ...places.size }, (row, column, x, y) => {
      if (colours.has(row * columns + column)) middles.push({ x, y })
    })
    return middles.length > 0 ? { colours, bounds: boundsOf(middles, cellWidth / 2, cellHeight / 2) } : null
  }),
)

/**
 * Paints dragged or pasted beads at their target. `origin` is the position of the rotated pattern's top left corner on
 * the canvas.
 */
export function paintDropPreview(
  canvas: Canvas2d,
  painter: PatternGridPainter,
  preview: GridContentPreview,
  { scale, origin }: { readonly scale: number; readonly origin: Point },
  sheet: PixelSheet,
): void {
  // Null means that no target cell has a bead in this pattern, so there is no frame either.
  const target = targetBeadsOf(preview)(painter)
  if (!target) return
  const { places, turns, config } = painter
  const columns = columnCount(config.grid)
  const stamp = painter.stampOn(sheet, scale)
  const { width, height } = canvas.canvas
  // Moves the canvas's area into the pixels of the rotated pattern: with an origin of -300 and a
  // width of 800, pixels 300 to 1100 are visible.
  const visible = overlap(touchedPixels(scaled(turns.rotateRect(target.bounds), scale)), {
    left: -origin.x,
    top: -origin.y,
    width,
    height,
  })
  // Without a visible part, no bead is stamped, but the frame below is still stroked.
  for (const area of visible ? sheet.splitArea(visible) : []) {
    sheet.begin(area)
    // Bead places are in the unrotated drawing, so the area is scaled back first and then
    // unrotated. The stamp applies the turn and scale again.
    visitBeads(places, turns.unrotateRect(scaled(area, 1 / scale)), (row, column, x, y, tilt) => {
      const colour = target.colours.get(row * columns + column)
      if (colour !== undefined) stamp(colour, floatingState, x, y, tilt)
    })
    sheet.drawOver(canvas, -origin.x, -origin.y)
  }

  // The margin and line width are in drawing units and multiplied by the scale, so the frame keeps
  // its proportion to the beads at every zoom.
  const frame = enlarged(scaled(turns.rotateRect(target.bounds), scale), 0.2 * scale)
  canvas.strokeStyle = cssColour(0x30ffc107)
  canvas.lineWidth = scale * clamp(0.025 * places.geometry.cellWidth, 0.35, 0.8)
  canvas.strokeRect(origin.x + frame.left, origin.y + frame.top, frame.width, frame.height)
}
