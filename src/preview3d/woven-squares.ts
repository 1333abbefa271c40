import { type Argb, isEmptyBeadColor } from '../basics/argb'
import { columnCount, type Grid } from '../basics/grid'
import { clamp } from '../basics/rounding'
import type { SpacePoint } from '../basics/space'
import { beadProportionsFor } from '../stitch/bead-proportions'
import { defaultDesignBeadSize } from '../stitch/bead-size/bead-sizes'
import { type FoldedSide, foldedDirections, foldedPoint, saddleSides } from '../stitch/saddle'
import { type FlatSide, flatWarpedSquareSide } from '../stitch/shaped-placement'
import { sideProfile, triangleSideRows, warpedSquareSideRows } from '../stitch/side-profile'
import { StitchGeometry } from '../stitch/stitch-geometry'
import { PlacedBeads, point, type TubeSize } from './placed-beads'

/** Beads in 3-D, and the distance from their centre down to the ground. */
export interface PlacedPiece {
  readonly beads: PlacedBeads
  readonly floor?: number
}

/** Warped squares and stars are always made of this bead. */
const delica = beadProportionsFor(defaultDesignBeadSize)
export const delicaTube: TubeSize = { diameter: delica.height, length: delica.width }
/** Triangles are always made of this longer bead. */
export const triangleTube: TubeSize = { diameter: 1.6, length: 1.3 }

/** A single warped square in its natural saddle shape. */
export function placeSaddle(grid: Grid, sideRows: number | null): PlacedPiece {
  const { side, reach } = squareSide(grid, sideRows)
  const beads = new PlacedBeads()
  saddleSides.forEach((folded, index) => {
    const { x, y } = foldedDirections(folded)
    eachSideBead(grid[index], side, (colour, flat) =>
      beads.add(colour, { at: foldedPoint(flat, folded, reach), hole: y, side: x }),
    )
  })
  return { beads, floor: reach * Math.sin(0.7) + delica.width + 1 }
}

/** The sides of a square that is folded into a pin of a star. */
const pinSides = (warp: number): readonly FoldedSide[] =>
  [5, 7, 9, 3].map((eighths, index) => ({
    angle: (eighths * Math.PI) / 4,
    folds: index % 2 ? 'down' : 'up',
    warp,
  }))

/** In millimetres. The beads of a pin are further out than those of a single square. */
const pinShift = 0.48

/** Each pin is a square that is folded along both diagonals. A grid that is too small for all pins is repeated. */
export function placeStar(grid: Grid, givenSideRows: number | null, pins: 5 | 6): PlacedPiece {
  const { side, reach, sideRows } = squareSide(grid, givenSideRows)
  const fromCentre = reach + delica.height * pinInset(pins, sideRows)
  const sides = pinSides(pins === 5 ? 0.1 : 0.3)
  const beads = new PlacedBeads()
  for (let pin = 0; pin < pins; pin++) {
    const angle = Math.PI / 2 + ((0.5 - pin) * 2 * Math.PI) / pins
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    /** Stands the square on its edge, with its centre towards the tip of the pin. */
    const upright = ({ x, y, z }: SpacePoint, outwards = 0) =>
      point((outwards - y) * cos - x * sin, (outwards - y) * sin + x * cos, -z)
    sides.forEach((folded, index) => {
      const directions = foldedDirections(folded)
      const [hole, beside] = [upright(directions.y), upright(directions.x)]
      eachSideBead(grid[(4 * pin + index) % grid.length], side, (colour, flat) => {
        const { x, y, z } = foldedPoint(flat, folded, reach)
        const shifted = point(x + pinShift * directions.x.x, y, z + pinShift * directions.x.z)
        beads.add(colour, { at: upright(shifted, fromCentre), hole, side: beside })
      })
    })
  }
  return { beads, floor: fromCentre + reach + delica.width + 1.5 }
}

/** How far the pins are moved towards the centre so that they meet there, in beads. */
function pinInset(pins: 5 | 6, sideRows: number): number {
  const longest = Math.floor(sideRows / 2) + 1
  const ease = longest > 5 ? 5 - ((longest - 5) * 2) / 7 : 12.5 - 1.5 * longest
  return ((pins === 5 ? -2.8 : -1.8) * longest) / clamp(ease, 3, 8)
}

function squareSide(grid: Grid, given: number | null) {
  const sideRows = given ?? warpedSquareSideRows(columnCount(grid))
  const side = flatWarpedSquareSide(sideRows, delica)
  const reach = side.x.reduce((most, x, k) => Math.max(most, Math.hypot(x, side.y[k])), 0.001)
  return { side, reach, sideRows }
}

function eachSideBead(
  cells: Uint32Array | undefined,
  side: FlatSide,
  place: (colour: Argb, flat: { x: number; y: number }) => void,
): void {
  cells?.subarray(0, side.x.length).forEach((colour, k) => {
    if (!isEmptyBeadColor(colour)) place(colour, { x: side.x[k], y: side.y[k] })
  })
}

export function placeTriangle(grid: Grid, given: number | null): PlacedPiece {
  const sideRows = given ?? triangleSideRows(columnCount(grid))
  const beads = new PlacedBeads()
  const geometry = triangleGeometry(grid, triangleTube, sideRows)
  for (const [side, cells] of grid.entries()) layTriangleSide(beads, geometry, cells, side)
  return { beads, floor: 2.24 }
}

/** The square folded along its diagonal, so that two sides lie on the other two. */
export function placeFoldedSquare(grid: Grid, given: number | null, bead: TubeSize): PlacedPiece {
  const sideRows = given ?? warpedSquareSideRows(columnCount(grid))
  const geometry = triangleGeometry(grid, bead, sideRows)
  const { starts, middleIndex } = sideProfile(sideRows)
  const lift = 0.5 * Math.max(bead.diameter, bead.length)
  const above = { height: lift }
  const below = { height: -lift, mirroredAt: geometry.centreX(0, starts[middleIndex]) }
  const beads = new PlacedBeads()
  layTriangleSide(beads, geometry, grid[3], 1, below)
  layTriangleSide(beads, geometry, grid[0], 2, below)
  layTriangleSide(beads, geometry, grid[1], 1, above)
  layTriangleSide(beads, geometry, grid[2], 2, above)
  return { beads, floor: lift + bead.length + 1 }
}

function triangleGeometry(grid: Grid, { diameter, length }: TubeSize, sideRows: number): StitchGeometry {
  const bead = { width: length, height: diameter }
  return new StitchGeometry({ rows: 3, columns: columnCount(grid), style: 'triangle', bead, sideRows })
}

function layTriangleSide(
  beads: PlacedBeads,
  geometry: StitchGeometry,
  cells: Uint32Array | undefined,
  side: number,
  { height = 0, mirroredAt }: { height?: number; mirroredAt?: number } = {},
): void {
  const { width, height: length } = geometry.patternSize
  cells?.forEach((colour, column) => {
    if (isEmptyBeadColor(colour) || !geometry.hasCell(side, column)) return
    const x = geometry.centreX(side, column)
    const mirrored = mirroredAt !== undefined
    const turn = geometry.cellTurn(side, column) * (mirrored ? -1 : 1)
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
    beads.add(colour, {
      at: point(
        length / 2 - geometry.centreY(side, column),
        height,
        (mirrored ? 2 * mirroredAt - x : x) - width / 2,
      ),
      hole: point(-cos, 0, -sin),
      side: point(-sin, 0, cos),
    })
  })
}
