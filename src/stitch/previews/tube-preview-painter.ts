/*
 * Draws a bead grid as a tube or rope. A roll function first turns the piece into unrotated
 * positions around an axis, together with the radius, cell size and seam ends; paintTube then
 * rotates them by the pose and draws seams, shadows and beads in that order. After the rotation, a
 * z above zero means that a bead faces the viewer and casts a shadow, while beads below zero fade
 * out. Everything is computed anew for each paint.
 */
import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import type { Rect, Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { rotateInSpace, type SpacePoint } from '../../basics/space'
import { usedGridColours } from '../../colour/used-colours'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { Piece } from '../piece'
import { beadBrush, drawAtBead } from './bead-brush'
import { castShadow } from './bead-shadow'
import { boundsOf, fitDrawing, type Painter } from './drawing-fit'
import { mapBeads, previewGeometry } from './preview-piece'
import { drawGhostBead } from './shaded-bead'

/** The rotation of the tube, and the gap between its first and last line, in radians. */
interface TubePose {
  readonly tilt: number
  readonly turn: number
  /**
   * Taken off the full circle before it is divided into steps, so a larger gap moves the lines
   * closer together without changing the radius.
   */
  readonly gap: number
  /** The fraction of the canvas to fill. Without it, the tube has the same size on every canvas. */
  readonly fillFraction?: number
}

/** Beads around an axis through the centre of the canvas, before rotation. */
interface Tube {
  readonly radius: number
  /**
   * Rolled tubes keep their empty cells here, because paintTube draws those as ghost beads.
   */
  readonly cells: readonly { readonly at: SpacePoint; readonly colour: Argb }[]
  readonly cell: Size
  /** The tilt of each bead. */
  readonly beadTilt: number
  /** The end points of the first and the last line, where the tube is closed. */
  readonly seams: readonly (readonly [SpacePoint, SpacePoint])[]
}

type Axis = 'horizontal' | 'vertical'

/** A horizontal tube: each row of the grid runs along it, each column around it. */
export function horizontalTubePainter(piece: Piece, pose: TubePose): Painter {
  return (canvas, size) => paintTube(canvas, size, piece, rollRows(piece, pose.gap), pose, 'horizontal')
}

/**
 * A vertical tube: each column of the grid runs down along it, each row around it. A rope winds all beads in one helix.
 */
export function verticalTubePainter(piece: Piece, pose: TubePose, isRope = false): Painter {
  const roll = isRope ? windRope : rollColumns
  return (canvas, size) => paintTube(canvas, size, piece, roll(piece, pose.gap), pose, 'vertical')
}

/**
 * The callers use the pair as the two coordinates perpendicular to the tube's axis, the second
 * being z. Before rotation, a quarter turn therefore points at the viewer.
 */
function pointOnCircle(radius: number, angle: number) {
  return [radius * Math.cos(angle), radius * Math.sin(angle)] as const
}

function rollRows(piece: Piece, gap: number): Tube {
  const geometry = previewGeometry(piece)
  const { rows, columns, cellWidth, cellHeight, columnPitch, rowPitch, patternSize } = geometry
  // The rows laid side by side make up the circumference. With 12 rows and no gap, each step is 30
  // degrees.
  const radius = (rows * rowPitch) / (2 * Math.PI)
  const step = (2 * Math.PI - gap) / rows
  const right = patternSize.width / 2
  const cells = placeCells(piece.grid, (row, column) => {
    const offset = geometry.cellOffset(row, column)
    // The stagger within a column is converted to a fraction of a step, so a shift of half a cell
    // becomes half a step around the tube.
    const [y, z] = pointOnCircle(radius, (row + offset.y / cellHeight) * step)
    // Columns run from right to left before rotation. The half turn in the usual pose makes them
    // read from left to right.
    return { x: right - column * columnPitch - offset.x, y, z }
  })
  // The seam follows the plain angle of the first and last row, without stagger, and its end
  // points lie beyond the beads.
  const seams = [0, rows - 1].map((row) => {
    const [y, z] = pointOnCircle(radius, row * step)
    return [
      { x: right + cellWidth + 10, y, z },
      { x: right - (columns + 1) * cellWidth, y, z },
    ] as const
  })
  return { radius, cells, cell: { width: cellWidth, height: cellHeight }, beadTilt: 0, seams }
}

function rollColumns(piece: Piece, gap: number): Tube {
  const geometry = previewGeometry(piece)
  const { rows, columns, cellWidth, cellHeight, columnPitch, rowPitch, patternSize } = geometry
  const radius = (columns * columnPitch) / (2 * Math.PI)
  const step = (2 * Math.PI - gap) / columns
  const top = -patternSize.height / 2
  const cells = placeCells(piece.grid, (row, column) => {
    const offset = geometry.cellOffset(row, column)
    // The negative angle makes the columns read from left to right once half a turn has brought
    // them to the front. With 12 columns and no gap, column 3 starts at z = -radius and ends up in
    // the middle of the front.
    const [x, z] = pointOnCircle(radius, -(column + offset.x / cellWidth) * step)
    return { x, y: top + row * rowPitch + offset.y, z }
  })
  const seams = [0, columns - 1].map((column) => {
    const [x, z] = pointOnCircle(radius, -column * step)
    return [
      { x, y: top - cellHeight + 10, z },
      { x, y: top + (rows + 1) * rowPitch, z },
    ] as const
  })
  return { radius, cells, cell: { width: cellWidth, height: cellHeight }, beadTilt: 0, seams }
}

const ropeTilt = Math.PI / 3

function windRope(piece: Piece, gap: number): Tube {
  const { columns, cellWidth, cellHeight } = previewGeometry(piece)
  const cos = Math.cos(ropeTilt)
  const sin = Math.sin(ropeTilt)
  // The sum in brackets is the horizontal extent of a tilted bead. The factor 0.72 lets neighbours
  // overlap, which makes the rope thinner than beads laid edge to edge.
  const radius = (columns * 0.72 * (cellWidth * cos + cellHeight * sin)) / (2 * Math.PI)
  const length = cellWidth * sin + cellHeight * cos
  // One full round climbs 0.8 of a tilted bead's vertical extent, so successive rounds overlap by
  // a fifth.
  const rise = (0.8 * length) / columns
  const step = (2 * Math.PI - gap) / columns
  // The flat list leaves out empty cells, so the index in it, not the grid position, places a bead
  // on the helix and no holes appear.
  const colours = mapBeads(piece.grid, (_row, _column, colour) => colour)
  const top = -((colours.length - 1) * rise + length) / 2
  const cells = colours.map((colour, i) => {
    // The angle repeats after each round while y keeps growing. With 6 columns, bead 7 sits at the
    // angle of bead 1, six rises further down.
    const [x, z] = pointOnCircle(radius, -(i % columns) * step)
    return { at: { x, y: top + i * rise, z }, colour }
  })
  // A helix has no first and last line to join, hence no seams.
  return { radius, cells, cell: { width: cellWidth, height: cellHeight }, beadTilt: -ropeTilt, seams: [] }
}

function placeCells<Place>(grid: Grid, place: (row: number, column: number) => Place) {
  return grid.flatMap((cells, row) =>
    Array.from(cells, (colour, column) => ({ at: place(row, column), colour })),
  )
}

function paintTube(
  canvas: Canvas2d,
  size: Size,
  { grid, beadSize: { shape } }: Piece,
  tube: Tube,
  pose: TubePose,
  axis: Axis,
): void {
  // Returning before the save keeps the canvas state balanced when there is nothing to draw.
  if (tube.cells.length === 0) return
  const { cell, beadTilt: turn } = tube
  const rotatedBeads = tube.cells.map(({ at, colour }) => ({ ...rotateInSpace(at, pose), colour }))
  const look = { shape, isHorizontal: axis === 'vertical', shadeAlpha: 102 } as const

  canvas.save()
  // A missing fraction, or one of 0, leaves the scale alone and only puts the axis in the centre
  // of the canvas.
  if (pose.fillFraction)
    fitDrawing(canvas, size, boundsOfTube(tube, axis), { fillFraction: pose.fillFraction })
  else canvas.translate(size.width / 2, size.height / 2)
  for (const [start, end] of tube.seams) {
    markSeam(canvas, rotateInSpace(start, pose), rotateInSpace(end, pose), cell, axis)
  }
  const inFront = rotatedBeads.filter(({ z, colour }) => z > 0 && !isEmptyBeadColor(colour))
  // The shadow moves away as the bead comes closer: at z = 10 it lies 2 to the right and 1 down.
  // It keeps the full cell size, without foreshortening.
  const shadows = inFront.map(({ x, y, z }) => ({ x: x + 0.2 * z, y: y + 0.1 * z, turn, ...cell }))
  castShadow(canvas, shape, shadows, { alpha: 38, blur: 2 })

  const paint = beadBrush(canvas, look, cell, usedGridColours(grid))
  for (const bead of rotatedBeads.toSorted((a, b) => b.z - a.z)) {
    const { width, height, opacity } = foreshortened(bead, tube, axis)
    const place = { x: bead.x, y: bead.y, turn, width, height }
    // Close to the rim the computed size reaches zero and then turns negative, so such beads are
    // skipped.
    if (Math.min(width, height) <= 0) continue
    if (!isEmptyBeadColor(bead.colour)) {
      // Beads on the near half are always painted. Those behind the axis need more than a trace of
      // opacity, which limits them to roughly z > -0.45 × radius.
      if (bead.z >= 0 || opacity > 0.1) paint({ ...place, colour: bead.colour, opacity })
    } else {
      // The cap keeps ghost beads faint: their strength is at most 0.28 × 0.9 = 0.252.
      const strength = 0.28 * Math.min(opacity, 0.9)
      drawAtBead(canvas, place, (box) => drawGhostBead(canvas, shape, box, strength))
    }
  }
  canvas.restore()
}

/** The bounding box of the tube in every rotation about its axis. */
function boundsOfTube({ cells, cell, radius }: Tube, axis: Axis): Rect {
  let halfLength = 0
  // Unrotated positions are enough, as turning the tube about its own axis does not change how far
  // a bead lies along it.
  for (const { at } of cells) halfLength = Math.max(halfLength, Math.abs(axis === 'horizontal' ? at.x : at.y))
  const [across, down] = axis === 'horizontal' ? [halfLength, radius] : [radius, halfLength]
  return boundsOf(
    [
      { x: -across, y: -down },
      { x: across, y: down },
    ],
    cell.width / 2,
    cell.height / 2,
  )
}

/** Beads get narrower towards the two edges of the tube, and disappear just beyond them. */
function foreshortened({ x, y, z }: SpacePoint, { radius, cell }: Tube, axis: Axis) {
  // Scaled so that 1 stands for 0.9 of the radius. Beads stay fully facing up to 0.81 of the
  // radius, drop to 0 at 0.9 and to -1 at 0.99, where the size around the tube becomes zero.
  const fromAxis = Math.abs(axis === 'horizontal' ? y : x) / (0.9 * radius)
  const facing = fromAxis > 0.9 ? 1 - (fromAxis - 0.9) / 0.1 : 1
  // A bead at z = radius gets 1 and one at half the radius about 0.83. From the axis backwards the
  // lower limit of 0.7 applies.
  const nearness = clamp((z + 2 * radius) / (3 * radius), 0.7, 1.2)
  const around = nearness * (0.5 * facing + 0.5)
  // Along the axis the size hardly varies, from 0.97 to 1 on the tube's surface, so lines of beads
  // stay closed.
  const along = 0.1 * nearness + 0.9
  return {
    width: cell.width * (axis === 'horizontal' ? along : around),
    height: cell.height * (axis === 'horizontal' ? around : along),
    opacity: z < 0 ? clamp((z + radius / 2) / (radius / 2), 0, 1) * facing : clamp(facing, 0.7, 1),
  }
}

/** Draws a short mark beyond each end of the seam while it faces the viewer. */
function markSeam(canvas: Canvas2d, start: SpacePoint, end: SpacePoint, cell: Size, axis: Axis): void {
  // One end in front is enough to draw both marks.
  if (start.z <= 0 && end.z <= 0) return
  // The offset is added after the rotation, so the marks stay parallel to the canvas axes and are
  // half a cell long.
  const [x, y] = axis === 'horizontal' ? [cell.width / 2, 0] : [0, cell.height / 2]
  canvas.lineWidth = 3
  canvas.beginPath()
  canvas.moveTo(start.x, start.y)
  canvas.lineTo(start.x + x, start.y + y)
  canvas.moveTo(end.x - x, end.y - y)
  canvas.lineTo(end.x, end.y)
  canvas.stroke()
}
