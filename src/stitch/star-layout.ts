import { type Argb, noBead } from '../basics/argb'
import type { CellReference, Grid } from '../basics/grid'
import type { Point } from '../basics/rect'
import { clamp } from '../basics/rounding'
import type { BeadProportions } from './bead-proportions'
import { isOnBead } from './cell-hit-test'
import { rotatedHeight, rotatedWidth } from './shaped-placement'
import { type SideProfile, sideProfile, warpedSquareSideRows } from './side-profile'
import type { LayoutVariant } from './stagger-layout'

/**
 * A star is sewn from warped squares, one for each pin. Two sides of each square form the front of the star, two its
 * back; each pin shows a side of its own square beside one of the next.
 */
export interface Star {
  readonly pins: number
  readonly side: SideProfile
  /** Smaller designs store a single square, which every pin shows. */
  readonly hasSquarePerPin: boolean
}

export type StarFace = 'front' | 'back'

export function starPinCount(variant: LayoutVariant | null): 5 | 6 {
  return variant === 'warpedSquareStar6Pin' ? 6 : 5
}

/** The star that a design of this size contains. */
export function starOf(
  variant: LayoutVariant,
  { rows, columns, sideRows }: { rows: number; columns: number; sideRows?: number | null },
): Star {
  const pins = starPinCount(variant)
  const isPinStar = variant === 'warpedSquareStar5Pin' || variant === 'warpedSquareStar6Pin'
  return {
    pins,
    side: sideProfile(sideRows ?? warpedSquareSideRows(columns)),
    hasSquarePerPin: isPinStar || rows >= 4 * pins,
  }
}

/** The grid row of one side (0 to 3) of a pin's square. */
export function starGridRow(star: Star, pin: number, squareSide: number): number {
  return star.hasSquarePerPin ? 4 * pin + squareSide : squareSide
}

/** The grid cells that one pin shows, line by line from its tip to the centre of the star. */
export function starPinRows(star: Star, pin: number, face: StarFace): CellReference[][] {
  const { counts, starts, beads } = star.side
  const next = (pin + 1) % star.pins
  const ownRow = starGridRow(star, pin, face === 'front' ? 0 : 3)
  const nextRow = starGridRow(star, next, face === 'front' ? 1 : 2)
  const lineOf = (row: number, line: number): CellReference[] =>
    Array.from({ length: counts[line] }, (_, k) => ({ row, column: starts[line] + k }))

  const lastLine = counts.length - 2
  const lines = counts.slice(0, -1).map((_, line) => {
    const opposite = lastLine - line
    const [ownLine, nextLine] = face === 'front' ? [line, opposite] : [opposite, line]
    const own = lineOf(ownRow, ownLine)
    // The two squares share the last bead of every second line.
    if (line % 2) own.pop()
    return [...own, ...lineOf(nextRow, nextLine).reverse()]
  })
  const corner = (row: number) => [{ row, column: beads - 1 }]
  return [corner(starGridRow(star, next, 1)), ...lines, corner(face === 'front' ? ownRow : nextRow)]
}

/** All beads of one face of a star, as parallel lists. */
interface StarBeads {
  readonly count: number
  /** The grid cell that each bead shows. */
  readonly row: Uint8Array
  readonly column: Uint16Array
  readonly pin: Uint8Array
  /** The line's index, counted from the tip of the pin. */
  readonly line: Uint8Array
  /** Centre and rotation of each bead. */
  readonly x: Float64Array
  readonly y: Float64Array
  readonly turn: Float64Array
}

export interface StarLayout {
  readonly beads: StarBeads
  /** The size of a bead before rotation. */
  readonly cellWidth: number
  readonly cellHeight: number
  readonly patternSize: { readonly width: number; readonly height: number }
  /** The middle of the star. */
  readonly centre: Point
}

export function layoutStarBeads(star: Star, face: StarFace, bead: BeadProportions): StarLayout {
  const { pins } = star
  const cellWidth = bead.height
  // With six pins there is a gap between the lines.
  const cellHeight = bead.width + (pins > 5 ? 0.55 * Math.max(0, bead.height - bead.width) : 0)
  const linePitch = 0.92 * cellHeight
  const baseRadius = starBaseRadius(pins, cellWidth)

  const pinRows = Array.from({ length: pins }, (_, pin) => starPinRows(star, pin, face))
  const beads = emptyStarBeads(pinRows.flat(2).length)
  let index = 0
  pinRows.forEach((lines, pin) => {
    const angle = (2 * Math.PI * pin) / pins - Math.PI / 2
    const cos = Math.cos(angle)
    const sin = Math.sin(angle)
    lines.forEach((cells, line) => {
      const radius = baseRadius + (lines.length - 1 - line) * linePitch
      const beadPitch = fittedBeadPitch(pins, cells.length, radius, cellWidth)
      cells.forEach((cell, k) => {
        const offset = (k - (cells.length - 1) / 2) * beadPitch
        const x = cos * radius - sin * offset
        beads.row[index] = cell.row
        beads.column[index] = cell.column
        beads.pin[index] = pin
        beads.line[index] = line
        beads.x[index] = face === 'front' ? x : -x
        beads.y[index] = sin * radius + cos * offset
        beads.turn[index] = Math.atan2(cos, face === 'front' ? -sin : sin)
        index++
      })
    })
  })
  return { beads, cellWidth, cellHeight, ...moveToOrigin(beads, cellWidth, cellHeight) }
}

function emptyStarBeads(count: number): StarBeads {
  return {
    count,
    row: new Uint8Array(count),
    column: new Uint16Array(count),
    pin: new Uint8Array(count),
    line: new Uint8Array(count),
    x: new Float64Array(count),
    y: new Float64Array(count),
    turn: new Float64Array(count),
  }
}

/** The distance from the centre to the inner end of the pins. */
export function starBaseRadius(pins: number, beadLength: number): number {
  return (beadLength / (2 * Math.sin(Math.PI / pins))) * (pins >= 6 ? 1.12 : 1)
}

/** Long lines near the centre are compressed to stay within their pin. */
function fittedBeadPitch(pins: number, beads: number, radius: number, beadLength: number): number {
  const pitch = 0.96 * beadLength
  if (beads < 2) return pitch
  const isDense = pins >= 6 && beads >= 10
  const minFactor = isDense ? 0.48 : pins < 6 ? 0.64 : 0.56
  const strength = isDense ? 0.95 : pins < 6 ? 0.75 : 0.85
  const room = radius * Math.tan(Math.PI / pins) - 0.12 * beadLength
  if (room <= 0) return pitch * minFactor
  const wanted = ((beads - 1) / 2) * pitch
  return pitch * clamp(1 + (room / wanted - 1) * strength, minFactor, 1.08)
}

function moveToOrigin(beads: StarBeads, cellWidth: number, cellHeight: number) {
  // The box is measured with width and height swapped, which leaves a small margin around the star.
  const box = { width: cellHeight, height: cellWidth }
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
  for (let i = 0; i < beads.count; i++) {
    const halfWidth = rotatedWidth(box, beads.turn[i]) / 2
    const halfHeight = rotatedHeight(box, beads.turn[i]) / 2
    left = Math.min(left, beads.x[i] - halfWidth)
    right = Math.max(right, beads.x[i] + halfWidth)
    top = Math.min(top, beads.y[i] - halfHeight)
    bottom = Math.max(bottom, beads.y[i] + halfHeight)
  }
  for (let i = 0; i < beads.count; i++) {
    beads.x[i] -= left
    beads.y[i] -= top
  }
  return { patternSize: { width: right - left, height: bottom - top }, centre: { x: -left, y: -top } }
}

/** The colour of a bead of the star; `noBead` where the design is too small. */
export function starCellColour(grid: Grid, beads: StarBeads, index: number): Argb {
  return grid[beads.row[index]]?.[beads.column[index]] ?? noBead
}

/** The grid cell at a point of the star. Taps close beside a bead count as hits. */
export function starCellAt(
  { beads, cellWidth, cellHeight }: StarLayout,
  x: number,
  y: number,
): CellReference | null {
  const slack = 0.16 * Math.max(cellWidth, cellHeight)
  const target = { cellWidth: cellWidth + slack, cellHeight: cellHeight + slack }
  let nearest = Infinity
  let found = -1
  for (let i = 0; i < beads.count; i++) {
    const dx = x - beads.x[i]
    const dy = y - beads.y[i]
    const distance = dx * dx + dy * dy
    if (distance < nearest && isOnBead(target, dx, dy, beads.turn[i])) {
      nearest = distance
      found = i
    }
  }
  return found < 0 ? null : { row: beads.row[found], column: beads.column[found] }
}
