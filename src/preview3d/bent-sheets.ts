import { isEmptyBeadColor } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { clamp } from '../basics/rounding'
import type { SpacePoint } from '../basics/space'
import { leafPoint, leafSurface } from '../stitch/leaf-surface'
import type { StitchGeometry } from '../stitch/stitch-geometry'
import { analyzeVDart, packedPosition } from '../stitch/v-fold'
import { directionBetween, point, type TubeSize } from './placed-beads'

/** The new position of a point of the flat piece, and the directions of the piece at that point. */
export interface BentPlace {
  readonly at: SpacePoint
  /** Unit vectors towards the next row and the next column. */
  readonly down: SpacePoint
  readonly across: SpacePoint
}

/** Bends a flat piece. `down` and `across` are relative to its centre. */
type Bend = (down: number, across: number, row: number, column: number) => BentPlace

/** A flat piece before it is bent. */
export interface Sheet {
  readonly grid: Grid
  readonly geometry: StitchGeometry
  readonly bead: TubeSize
  /** True when the thread holes run from row to row instead of from column to column. */
  readonly beadsLieSideways: boolean
}

export interface BentSheet {
  readonly bend: Bend
  /** The distance from the centre down to the ground. Without it, the piece stands on its lowest bead. */
  readonly floor?: number
}

const toTheLeft = point(-1, 0, 0)
const towardsEye = point(0, 0, 1)

/**
 * Rows run to the left and columns towards the viewer, so that letters lie on their side and are readable from above.
 */
export function flatSheet({ bead }: Sheet): BentSheet {
  const bend: Bend = (down, across) => ({
    at: point(-down, 0, across),
    down: toTheLeft,
    across: towardsEye,
  })
  return { bend, floor: bead.diameter / 2 }
}

/** In radians. A gap remains in the bracelet, because `packedPosition` moves the beads closer together. */
const braceletAngle = 2.05 * Math.PI
const firstAngle = 0.15
/** With fewer rows, the beads would overlap in the almost closed ring. They form an exact circle instead. */
const minLinesForGap = 60
const packing = 0.96

/** Rolls the rows into a ring, or the columns if the beads lie sideways. */
export function ring({ geometry, bead, beadsLieSideways }: Sheet): BentSheet {
  const { rows, columns, rowPitch, columnPitch } = geometry
  const [lines, pitch] = beadsLieSideways ? [columns, columnPitch] : [rows, rowPitch]
  const radius =
    lines < minLinesForGap
      ? (lines * pitch * packing) / (2 * Math.PI)
      : rolledLength(geometry, beadsLieSideways) / braceletAngle
  return { bend: roll(radius, firstAngle, beadsLieSideways), floor: radius + bead.length / 2 }
}

/** A half circle that stands on both ends. */
export function arch({ geometry, beadsLieSideways }: Sheet): BentSheet {
  const radius = rolledLength(geometry, beadsLieSideways) / Math.PI
  return { bend: roll(radius, Math.PI / 1.88 - Math.PI / 2, beadsLieSideways) }
}

function rolledLength({ patternSize, cellWidth, cellHeight }: StitchGeometry, byColumns: boolean): number {
  const length = byColumns ? patternSize.width - cellWidth : patternSize.height - cellHeight
  return Math.max(length, 0.000001)
}

function roll(radius: number, angleOfCentre: number, byColumns: boolean): Bend {
  return (down, across) => {
    const angle = (byColumns ? across : down) / radius + angleOfCentre
    const cos = Math.cos(angle)
    const sin = Math.sin(angle)
    return byColumns
      ? { at: point(-down, radius * cos, radius * sin), down: toTheLeft, across: point(0, -sin, cos) }
      : { at: point(-radius * sin, radius * cos, across), down: point(-cos, -sin, 0), across: towardsEye }
  }
}

/** A loom band that is folded at its tip, so that its wedge closes. */
export function foldedV(sheet: Sheet): BentSheet {
  const { grid, geometry } = sheet
  const flat = flatSheet(sheet)
  const fold = analyzeVDart(grid, geometry)
  const tip = packedPosition(geometry, fold.row, fold.column).x - geometry.cellWidth / 2.5
  const bend: Bend = (down, across, row, column) => {
    const fromFold = down - fold.foldLine
    if (fold.angle < 0.001 || Math.abs(fromFold) < 0.0001) return flat.bend(down, across, row, column)
    const fromTip = across - tip
    const cos = Math.cos(fold.angle)
    const sin = fromFold < 0 ? Math.sin(fold.angle) : -Math.sin(fold.angle)
    return {
      at: point(fromTip * sin - fromFold * cos - fold.foldLine, 0, tip + fromTip * cos + fromFold * sin),
      down: point(-cos, 0, sin),
      across: point(sin, 0, cos),
    }
  }
  return { bend, floor: flat.floor }
}

const leafBulge = 0.3

/** An oval tube. The two layers of a leaf are on either side of its surface. */
export function foldedLeaf({ geometry, bead }: Sheet, layer: 'outer' | 'inner'): BentSheet {
  const { width } = geometry.patternSize
  const surface = leafSurface(width, rolledLength(geometry, false), leafBulge)
  const lift = (layer === 'outer' ? bead.diameter : -bead.diameter) / 2
  const placeOf = (across: number, down: number) => {
    const { x, y, z } = leafPoint(surface, across, down, lift)
    return point(-z, y, x)
  }
  const step = 0.05
  const bend: Bend = (down, across) => {
    const at = placeOf(across, down)
    return {
      at,
      down: directionBetween(at, placeOf(across, down + step)),
      across: directionBetween(at, placeOf(across + step, down)),
    }
  }
  return { bend, floor: surface.radius + bead.length / 2 }
}

const leafTilt = Math.PI / 8
/** Leaves with no more columns than this are bent around a tube of constant thickness. */
const narrowLeaf = 17

/** A leaf with a single layer: curved in the middle and flat towards its tips. */
export function bentLeaf({ geometry, bead }: Sheet): BentSheet {
  const { columns, columnPitch, patternSize } = geometry
  const { width, height } = patternSize
  const thickness = columns > narrowLeaf ? 0.45 * width : 12
  const middle = (columns * columnPitch * packing) / 2
  const cosTilt = Math.cos(leafTilt)
  const sinTilt = Math.sin(leafTilt)
  const tilted = (x: number, y: number, z: number) =>
    point(x, y * cosTilt + z * sinTilt, z * cosTilt - y * sinTilt)

  const bend: Bend = (down, across) => {
    const toTip = clamp(down / (height / 2), -1, 1)
    const isFront = toTip >= 0
    const halfWidth = 0.45 * width * (1 - Math.abs(toTip) ** (isFront ? 0.8 : 1.8))
    const angle = (across + width / 2 + 0.5 - middle) / thickness
    const cos = Math.cos(angle)
    const sin = Math.sin(angle)
    const curl = (cos - 1) * halfWidth * (isFront ? 2.85 * toTip + 1 : 1)
    return {
      at: tilted((-toTip * height) / 2, curl + 1 - toTip ** 2, halfWidth * sin),
      down: toTheLeft,
      across: tilted(0, -sin, cos),
    }
  }
  const rollRadius = rolledLength(geometry, false) / (0.7 * Math.PI)
  return { bend, floor: (rollRadius + bead.length / 2) / 4 }
}

/** A ball. Each column is a circle of latitude, on which its beads are evenly spaced. */
export function ball({ grid, geometry, bead }: Sheet): BentSheet {
  const { rows, columns, patternSize, cellHeight } = geometry
  const radius = patternSize.width / Math.PI
  const angles = Array.from({ length: columns }, (_, column) =>
    anglesAround(grid, column, geometry.cellOffset(0, column).y / cellHeight),
  )
  const bend: Bend = (_down, _across, row, column) => {
    const height = (column / Math.max(columns - 1, 1) - 0.5) * Math.PI
    const angle = angles[column][row]
    const [cosHeight, sinHeight] = [Math.cos(height), Math.sin(height)]
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    return {
      at: point(radius * cosHeight * sin, radius * sinHeight, radius * cosHeight * cos),
      down: point(cos, 0, -sin),
      across: point(-sinHeight * sin, cosHeight, -sinHeight * cos),
    }
  }
  return { bend, floor: rows > 0 ? 12 * bead.diameter : 0 }
}

/** The angles of a column's beads around a ball, by row. `drop` is how much lower the column hangs, in beads. */
function anglesAround(grid: Grid, column: number, drop: number): Float64Array {
  const rows = grid.length
  const filled = grid.flatMap((cells, row) => (isEmptyBeadColor(cells[column] ?? 0) ? [] : [row]))
  const stagger = (2 * Math.PI * drop * filled.length) / rows ** 2
  const start = stagger + (2 * Math.PI * (filled[0] ?? 0)) / rows
  const angles = new Float64Array(rows)
  filled.forEach((row, i) => {
    angles[row] = start + (2 * Math.PI * i) / filled.length
  })
  return angles
}
