/*
 * Turns the grid of a leaf design into beads in space and projects them onto the canvas. The
 * folded leaf lays two halves of the grid over one surface, while the bent leaf spreads a single
 * layer along an arc that opens towards the bottom. Both give each bead a depth, by which
 * paintLeaf sorts before it hands the beads to paintScene.
 */
import { columnCount, type Grid } from '../../basics/grid'
import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { log } from '../../platform/log'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { beadProportionsFor } from '../bead-proportions'
import { leafPoint, leafSurface } from '../leaf-surface'
import type { Piece } from '../piece'
import { StitchGeometry } from '../stitch-geometry'
import type { VisibleBead } from './bead-brush'
import { boundsOf, type Painter } from './drawing-fit'
import { mapBeads } from './preview-piece'
import { paintScene } from './preview-scene'

interface LeafPose {
  /** The pose of the earring in radians: rotated about its length, then tilted. */
  readonly turn: number
  readonly tilt: number
  /** The fraction of the canvas to fill. Without it, the earring has the same size on every canvas. */
  readonly fillFraction?: number
}

/**
 * The enlarged size of a bead in the flat leaf. The earring shows beads from the side, so there width and height are
 * swapped.
 */
const enlargedBead = ({ beadSize }: Piece) => {
  const { width, height } = beadProportionsFor(beadSize)
  // The ratio of 4.5 to 6 equals that of 15 to 20 in previewGeometry, so beads have the same
  // proportions in both.
  return { width: 4.5 * width, height: 6 * height }
}

/** A folded leaf: the upper half of the design is its front, the lower half its back. */
export function leafEarringPreviewPainter(
  piece: Piece,
  { turn = 0.18 * Math.PI, tilt = 0, fillFraction }: Partial<LeafPose> = {},
): Painter {
  return (canvas, size) => paintLeaf(canvas, size, piece, foldedLeaf(piece, { turn, tilt }), { fillFraction })
}

/** A leaf of a single layer, bent along its length. */
export function russianLeafPreviewPainter(
  piece: Piece,
  { turn = 1.1 * Math.PI, tilt = 1.05 * Math.PI, fillFraction }: Partial<LeafPose> = {},
): Painter {
  return (canvas, size) =>
    paintLeaf(canvas, size, piece, bentLeaf(piece, { turn, tilt }), { fillFraction, zoom: 1.2 })
}

function paintLeaf(
  canvas: Canvas2d,
  size: Size,
  piece: Piece,
  beads: readonly LeafBead[],
  { fillFraction, zoom }: { fillFraction?: number; zoom?: number },
): void {
  const { width, height } = enlargedBead(piece)
  const wholeCanvas = { left: -size.width / 2, top: -size.height / 2, ...size }
  // With a fillFraction, the beads' own bounds are fitted. Otherwise the bounds are the canvas
  // itself, centred on the origin, so the fitted scale is 1 and only `zoom` changes the size. An
  // empty list gives infinite bounds, but paintScene returns before it uses them.
  paintScene(
    canvas,
    size,
    { shape: piece.beadSize.shape, shadeAlpha: 102 },
    {
      beads: beads.toSorted((a, b) => a.depth - b.depth),
      ...(fillFraction
        ? { bounds: boundsOf(beads, height / 2, width / 2), fillFraction }
        : { bounds: wholeCanvas, fillFraction: 1, zoom }),
      shadow: { alpha: 38, blur: 2, x: 3, y: 3 },
    },
  )
}

interface LeafBead extends VisibleBead {
  /**
   * Larger is nearer to the viewer, so ascending order paints from back to front.
   */
  readonly depth: number
}

function foldedLeaf(piece: Piece, pose: LeafPose): LeafBead[] {
  const { grid, layout } = piece
  const cell = enlargedBead(piece)
  // Takes out the middle row, where the leaf is folded, without changing the piece's grid. Of 27
  // rows, row 13 goes and each half keeps 13.
  const halves = grid.toSpliced(Math.floor(grid.length / 2), 1)
  const rows = Math.floor(halves.length / 2)
  // Grids of fewer than three rows end here, and the empty result paints nothing.
  if (rows === 0) {
    log(`ERROR: Invalid row count after split: ${rows}`)
    return []
  }
  // Measures one half only. Both layers count their rows from 0 in it, so they cover the same
  // surface and differ by their lift.
  const geometry = new StitchGeometry({ rows, columns: columnCount(grid), style: 'loom', bead: cell, layout })
  const { width, height } = geometry.patternSize
  const surface = leafSurface(width, height + cell.width, 0.1)
  const radius = surface.radius

  const layer = (half: Grid, lift: number) =>
    mapBeads(half, (row, column, colour): LeafBead => {
      const x = geometry.cellLeft(row, column) - width / 2
      const y = geometry.cellTop(row, column) - height / 2 - cell.height
      const point = leafPoint(surface, x, y, lift)
      const projected = projectPoint(point, pose)
      // Fakes perspective, which projectPoint does not have. A depth of one radius gives 1, and
      // the limits 0.8 and 1.15 are reached at 0.4 and 1.45 radii.
      const nearness = clamp((projected.depth + 2 * radius) / (3 * radius), 0.8, 1.15)
      return {
        ...projected,
        turn: 0,
        colour,
        opacity: 1,
        width: cell.height * point.taper * nearness,
        height: cell.width * nearness,
      }
    })
  return [
    ...layer(halves.slice(0, rows), cell.width / 2),
    ...layer(halves.slice(rows, 2 * rows), -cell.width / 2),
  ]
}

function bentLeaf(piece: Piece, pose: LeafPose): LeafBead[] {
  const { grid, layout } = piece
  const columns = columnCount(grid)
  const cell = enlargedBead(piece)
  // Swapped before the layout is computed, so that the spacing of rows and columns suits beads
  // seen from the side.
  const bead = { width: cell.height, height: cell.width }
  const geometry = new StitchGeometry({ rows: grid.length, columns, style: 'brick', bead, layout })
  const { width, height } = geometry.patternSize

  return mapBeads(grid, (row, column, colour): LeafBead => {
    const down = geometry.cellTop(row, column)
    // The exponent opens the leaf quickly near the top: a tenth of the way down it is already 0.4
    // open, halfway 0.76.
    const opening = (down / height) ** 0.4
    // Runs from 0.1 to 0.6π radians. It must stay above 0, because the bulge divides by the sine
    // of its half.
    const spread = (0.6 * Math.PI - 0.1) * opening + 0.1
    // Runs from about -0.5 to 0.5: with 15 columns, a left edge seven pitches in gives 0. The
    // maximum avoids dividing by 0 for a single column.
    const across = geometry.cellLeft(row, column) / geometry.columnPitch / Math.max(1, columns - 1) - 0.5
    const angle = across * spread
    const radius = ((4 * width) / (2 * Math.PI)) * (1 + 0.3 * opening)
    // Is 0 along the middle and negative towards both edges, about -0.76 radii at the edges of the
    // bottom.
    const bulge = ((1.5 * radius) / Math.sin(spread / 2)) * (Math.cos(angle) - 1)
    // The length z falls from the top row to the bottom row. The default tilt has a cosine near
    // -1, which turns this round so that the top row is also uppermost on the canvas.
    const point = { x: -radius * Math.sin(angle), y: bulge, z: 0.33 * height - 0.66 * down }
    return {
      ...projectPoint(point, { ...pose, turn: -pose.turn }),
      turn: 0,
      colour,
      opacity: 1,
      width: cell.height,
      height: cell.width,
    }
  })
}

/** Projects a point: the earring's length (z) runs down the canvas. */
function projectPoint(point: { x: number; y: number; z: number }, { turn, tilt }: LeafPose) {
  // Turns about the length first, then tilts the result. With both angles at 0, x stays, z becomes
  // y and y becomes the depth.
  const x = point.x * Math.cos(turn) + point.y * Math.sin(turn)
  const inwards = point.y * Math.cos(turn) - point.x * Math.sin(turn)
  return {
    x,
    y: point.z * Math.cos(tilt) - inwards * Math.sin(tilt),
    depth: point.z * Math.sin(tilt) + inwards * Math.cos(tilt),
  }
}
