import { clamp } from '../basics/rounding'

/** The curved surface of a folded leaf earring: an oval tube, flatter and narrower towards its two edges. */
interface LeafSurface {
  /** Half the width of the leaf, from its middle line to either edge. */
  readonly halfWidth: number
  readonly radius: number
  /** How far the tube bulges out on one axis and in on the other. */
  readonly bulge: number
}

interface LeafPoint {
  /** The tube is round in x and y; z runs from one edge of the leaf to the other. */
  readonly x: number
  readonly y: number
  readonly z: number
  /** Where the bead sits around the tube, in radians. */
  readonly angle: number
  /** The share of the full radius that is left here: 1 in the middle, 0.7 at the edges. */
  readonly taper: number
}

/** The rows of a half go round a little more than once. */
const wraps = 2.05 * Math.PI
const firstAngle = 0.15
const taperAtEdge = 0.3
const smallest = 0.000001

/** A leaf `width` wide, whose rows together are `length` long. */
export function leafSurface(width: number, length: number, bulge: number): LeafSurface {
  const radius = Math.max(length, smallest) / wraps
  return { halfWidth: Math.max(width / 2, smallest), radius, bulge: bulge * radius }
}

/**
 * Where a bead lies that is `across` from the middle line of the flat leaf and `along` its rows, both measured
 * from the centre, when it is lifted off the surface by `lift`.
 */
export function leafPoint(surface: LeafSurface, across: number, along: number, lift: number): LeafPoint {
  const { halfWidth, radius, bulge } = surface
  const edge = clamp(across / halfWidth, -1, 1)
  const bend = (edge * Math.PI) / 2
  const taper = 1 - taperAtEdge * edge * edge
  const outer = Math.max(radius * taper + bulge * Math.cos(bend), 0.01)
  const inner = Math.max(radius * taper - bulge * Math.cos(bend), 0.01)
  const angle = along / radius + firstAngle
  const cos = Math.cos(angle)
  const sin = Math.sin(angle)

  // How both radii change across the leaf gives the direction in which the surface looks.
  const taperSlope = (-2 * taperAtEdge * radius * edge) / halfWidth
  const bulgeSlope = (-bulge * (Math.PI / 2) * Math.sin(bend) * Math.sign(across)) / halfWidth
  const normalX = inner * cos
  const normalY = outer * sin
  const normalZ =
    -outer * sin * (taperSlope - bulgeSlope) * sin - inner * cos * (taperSlope + bulgeSlope) * cos
  const step = lift / Math.max(Math.hypot(normalX, normalY, normalZ), smallest)
  return {
    x: outer * cos + normalX * step,
    y: inner * sin + normalY * step,
    z: across + normalZ * step,
    angle,
    taper,
  }
}
