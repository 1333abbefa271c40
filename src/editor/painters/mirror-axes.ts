/*
 * Draws the lines across which beads are mirrored, in the coordinates of the unrotated drawing.
 * The pattern's places decide the route: a star gets axes through its pins, a piece with placed
 * bounds gets one for each side, and any other grid gets a horizontal and a vertical line through
 * one centre. Each route produces plain from-to segments, which a shared helper strokes in several
 * translucent layers.
 */
import { type Argb, cssColour } from '../../basics/argb'
import type { Point } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { sideProfile, triangleSideRows, warpedSquareSideRows } from '../../stitch/side-profile'
import type { StarLayout } from '../../stitch/star-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { isSideways, mirrorCentre } from '../operations/mirror-cells'
import type { GridOverlay, GridPainterConfig } from './grid-painter-config'
import { patternPlaces } from './pattern-places'

type Mirrors = NonNullable<GridOverlay['mirrors']>

interface Axis {
  readonly from: Point
  readonly to: Point
}
/** `width` is relative to a bead, `min` and `max` are in drawing units. */
type Stroke = readonly [colour: Argb, width: number, min: number, max: number]

const resting: readonly Stroke[] = [[0x3a7c4dff, 0.012, 0.12, 0.28]]
/**
 * Layers are painted in this order, so the narrow, nearly opaque line lies on top of the wide,
 * faint one.
 */
const active: readonly Stroke[] = [...resting, [0x37e040fb, 0.04, 0.3, 0.8], [0xdc7c4dff, 0.018, 0.16, 0.45]]
const shaped: readonly Stroke[] = [
  [0x4b7c4dff, 0.025, 0.2, 0.55],
  [0x5ae040fb, 0.12, 0.8, 2.2],
  [0xdc7c4dff, 0.045, 0.35, 1],
]

/** Paints the mirror axes. Grids show both axes and emphasise active ones; shaped pieces only show active ones. */
export function paintMirrorAxes(canvas: Canvas2d, config: GridPainterConfig, mirrors: Mirrors): void {
  const { geometry, star } = patternPlaces(config)
  const stroke = ({ from, to }: Axis, strokes: readonly Stroke[]) => {
    canvas.beginPath()
    canvas.moveTo(from.x, from.y)
    canvas.lineTo(to.x, to.y)
    // Stroking keeps the current path, so one path serves all layers.
    for (const [colour, width, min, max] of strokes) {
      canvas.strokeStyle = cssColour(colour)
      // With a cell width of 10, a width of 0.04 gives 0.4; with 30 it would give 1.2 and is
      // limited to 0.8.
      canvas.lineWidth = clamp(width * geometry.cellWidth, min, max)
      canvas.stroke()
    }
  }
  if (star) {
    for (const axis of starAxes(star, mirrors)) stroke(axis, shaped)
    return
  }
  if (geometry.placedBounds) {
    // The kind of mode makes no difference here: any active mode shows the axes of all sides.
    if (mirrors.modes.size > 0) for (const axis of sideAxes(geometry, config.sideRows)) stroke(axis, shaped)
    return
  }

  const { width, height } = geometry.patternSize
  const { cellWidth, cellHeight } = geometry
  const centre = gridCentre(geometry, config, mirrors)
  const directions = [...mirrors.directions]
  const across = { from: { x: -cellWidth / 2, y: centre.y }, to: { x: width + cellWidth / 2, y: centre.y } }
  const down = { from: { x: centre.x, y: -cellHeight / 2 }, to: { x: centre.x, y: height + cellHeight / 2 } }
  // A direction that isn't sideways mirrors across the horizontal line, a sideways one across the
  // vertical line. Without directions both stay resting.
  stroke(across, directions.some((direction) => !isSideways(direction)) ? active : resting)
  stroke(down, directions.some(isSideways) ? active : resting)
  if (mirrors.axis) {
    canvas.beginPath()
    canvas.arc(centre.x, centre.y, clamp(0.12 * cellWidth, 0.6, 2), 0, 2 * Math.PI)
    canvas.fillStyle = cssColour(0xe67c4dff)
    canvas.fill()
  }
}

function gridCentre(
  geometry: StitchGeometry,
  { style, layout }: GridPainterConfig,
  { axis }: Mirrors,
): Point {
  if (axis) return { x: geometry.centreX(axis.row, axis.column), y: geometry.centreY(axis.row, axis.column) }
  const { rows, columns, columnPitch, rowPitch, cellWidth, cellHeight } = geometry
  const { x, y } = mirrorCentre({ rows, columns, style, layout }, null)
  // The centre is counted in cells and may lie between two: x = 4.5 with a pitch and width of 10
  // gives 50.
  return { x: x * columnPitch + cellWidth / 2, y: y * rowPitch + cellHeight / 2 }
}

/** The centre line of each side of a triangle or warped square. */
function sideAxes(geometry: StitchGeometry, sideRows: number | null): Axis[] {
  const { style, rows, columns, cellWidth, cellHeight } = geometry
  const fitting = style === 'triangle' ? triangleSideRows : warpedSquareSideRows
  const { starts, counts, middleIndex } = sideProfile(sideRows ?? fitting(columns))
  const first = starts[middleIndex]
  // A middle row that starts at column 3 and has 5 beads ends at column 7.
  const last = first + counts[middleIndex] - 1
  const middleOf = (side: number, column: number) => ({
    x: geometry.centreX(side, column),
    y: geometry.centreY(side, column),
  })
  // Each geometry row is one side. Sides without a position have NaN coordinates, which survive
  // the extension and are filtered out afterwards.
  return Array.from({ length: rows }, (_, side) =>
    extended(middleOf(side, first), middleOf(side, last), Math.max(cellWidth, cellHeight)),
  ).filter(({ from }) => !Number.isNaN(from.x))
}

/** A line from the tip of each pin to the centre of the star, and one across the pin at its widest point. */
function starAxes({ beads, cellWidth, cellHeight }: StarLayout, { modes }: Mirrors): Axis[] {
  // Pins are numbered from 0. Without beads the maximum is -Infinity, so the loop doesn't run.
  const pins = Math.max(...beads.pin) + 1
  const lastLine = Math.max(...beads.line)
  const middleOf = (index: number) => ({ x: beads.x[index], y: beads.y[index] })
  const axes: Axis[] = []
  for (let pin = 0; pin < pins; pin++) {
    const isIn = (line: number) => (_: number, index: number) =>
      beads.pin[index] === pin && beads.line[index] === line
    // Relies on the order of the beads: the axis runs from the first bead of one line to the last
    // bead of the other.
    const alongLine = (from: number, to: number, margin: number) =>
      extended(middleOf(beads.pin.findIndex(isIn(from))), middleOf(beads.pin.findLastIndex(isIn(to))), margin)
    if (modes.has('local') || modes.has('all')) axes.push(alongLine(0, lastLine, cellHeight))
    if (modes.has('pinHorizontal')) axes.push(alongLine(lastLine / 2, lastLine / 2, cellWidth))
  }
  return axes
}

function extended(from: Point, to: Point, by: number): Axis {
  // If both points coincide, 1 replaces the length 0. This avoids a division by zero, and the
  // points stay where they are.
  const length = Math.hypot(to.x - from.x, to.y - from.y) || 1
  const x = ((to.x - from.x) / length) * by
  const y = ((to.y - from.y) / length) * by
  // From (0, 0) to (30, 40) the length is 50, so extending by 10 gives (-6, -8) to (36, 48).
  return { from: { x: from.x - x, y: from.y - y }, to: { x: to.x + x, y: to.y + y } }
}
