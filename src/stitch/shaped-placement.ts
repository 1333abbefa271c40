import type { Rect } from '../basics/rect'
import type { BeadProportions } from './bead-proportions'
import { sideProfile } from './side-profile'

/** The beads of one side, lying flat, in the order of its columns. */
export interface FlatSide {
  readonly x: Float64Array
  readonly y: Float64Array
  /** The distance of each bead's line from the side's middle line, in lines. */
  readonly linesFromMiddle: Uint8Array
}

/** The positions of all beads of a triangle or warped square. The index of a bead is `side * beads + column`. */
export interface ShapedPlacement {
  readonly sides: number
  readonly beads: number
  readonly centreX: Float64Array
  readonly centreY: Float64Array
  /** Rotation of each bead about its centre, in radians. */
  readonly turn: Float64Array
  /** The size of the piece including a small margin. */
  readonly width: number
  readonly height: number
  /** The box around the beads without the margin. */
  readonly bounds: Rect
}

const degrees = Math.PI / 180
/** The corner bead is moved inwards by this many beads and rotated towards the next side. */
const cornerPull = 0.7
const cornerSlope = 2 * degrees
const cornerTurn = -30 * degrees

function flatSide(sideRows: number, bead: BeadProportions, lineSpacing: number, edge: number): FlatSide {
  const { counts, starts, beads, middleIndex } = sideProfile(sideRows)
  const x = new Float64Array(beads)
  const y = new Float64Array(beads)
  const linesFromMiddle = new Uint8Array(beads)
  const lineStart = (line: number) => 1 - counts[line] + (line % 2) / 2
  counts.forEach((count, line) => {
    for (let k = 0; k < count; k++) {
      const index = starts[line] + k
      x[index] = (lineStart(line) + k - lineStart(middleIndex)) * bead.height + edge
      y[index] = (line - middleIndex) * lineSpacing
      linesFromMiddle[index] = Math.abs(line - middleIndex)
    }
  })
  x[beads - 1] -= cornerPull * bead.height * Math.cos(cornerSlope)
  y[beads - 1] -= cornerPull * bead.height * Math.sin(cornerSlope)
  return { x, y, linesFromMiddle }
}

export function flatWarpedSquareSide(sideRows: number, bead: BeadProportions): FlatSide {
  return flatSide(sideRows, bead, bead.width, 1)
}

export function trianglePlacement(sideRows: number, bead: BeadProportions): ShapedPlacement {
  const side = flatSide(sideRows, bead, 1.1 * bead.width, 1.1)
  const angles = [90, 210, 330].map((angle) => angle * degrees)
  return joinSides(side, bead, angles, () => 0, 0)
}

export function warpedSquarePlacement(sideRows: number, bead: BeadProportions): ShapedPlacement {
  const side = flatWarpedSquareSide(sideRows, bead)
  const angles = [0, 90, 180, 270].map((angle) => angle * degrees)
  const push = (k: number) => bead.height * (side.linesFromMiddle[k] / 4 + 1 / 3)
  return joinSides(side, bead, angles, push, 90 * degrees)
}

/** Copies the side into each of the angles and moves the piece to the origin. */
function joinSides(
  side: FlatSide,
  bead: BeadProportions,
  angles: readonly number[],
  outwardPush: (k: number) => number,
  beadTurn: number,
): ShapedPlacement {
  const beads = side.x.length
  const centreX = new Float64Array(angles.length * beads)
  const centreY = new Float64Array(angles.length * beads)
  const turn = new Float64Array(angles.length * beads)
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  angles.forEach((angle, sideNumber) => {
    const cos = Math.cos(angle)
    const sin = Math.sin(angle)
    for (let k = 0; k < beads; k++) {
      const index = sideNumber * beads + k
      const push = outwardPush(k)
      const x = side.x[k] * cos - side.y[k] * sin + cos * push
      const y = side.x[k] * sin + side.y[k] * cos + sin * push
      const rotation = angle + beadTurn + (k === beads - 1 ? cornerTurn : 0)
      const halfWidth = rotatedWidth(bead, rotation) / 2
      const halfHeight = rotatedHeight(bead, rotation) / 2
      left = Math.min(left, x - halfWidth)
      right = Math.max(right, x + halfWidth)
      top = Math.min(top, y - halfHeight)
      bottom = Math.max(bottom, y + halfHeight)
      centreX[index] = x
      centreY[index] = y
      turn[index] = rotation
    }
  })
  const margin = Math.max(bead.width, bead.height) / 4
  for (let index = 0; index < centreX.length; index++) {
    centreX[index] += margin - left
    centreY[index] += margin - top
  }
  return {
    sides: angles.length,
    beads,
    centreX,
    centreY,
    turn,
    width: right - left + 2 * margin,
    height: bottom - top + 2 * margin,
    bounds: { left: margin, top: margin, width: right - left, height: bottom - top },
  }
}

/** The width of a rotated bead's bounding box. */
export function rotatedWidth({ width, height }: BeadProportions, turn: number): number {
  return width * Math.abs(Math.cos(turn)) + height * Math.abs(Math.sin(turn))
}

/** The height of a rotated bead's bounding box. */
export function rotatedHeight({ width, height }: BeadProportions, turn: number): number {
  return width * Math.abs(Math.sin(turn)) + height * Math.abs(Math.cos(turn))
}
