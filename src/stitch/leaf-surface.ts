import { clamp } from '../basics/rounding'

/**
 * The curved surface of a folded leaf earring: a tube that is oval in the middle, and round and narrower at its two
 * edges.
 */
interface LeafSurface {
  /** Half the width of the leaf, from its centre line to either edge. */
  readonly halfWidth: number
  readonly radius: number
  /** Makes the cross-section oval: added to one axis, subtracted from the other. */
  readonly bulge: number
}

interface LeafPoint {
  /** x and y span the cross-section of the tube; z runs from one edge of the leaf to the other. */
  readonly x: number
  readonly y: number
  readonly z: number
  /** The angle of the bead around the tube, in radians. */
  readonly angle: number
  /** The fraction of the full radius at this place: 1 in the middle, 0.7 at the edges. */
  readonly taper: number
}

/** The angle that the rows of one half cover: a little more than a full turn. */
const wrapAngle = 2.05 * Math.PI
const firstAngle = 0.15
const taperAtEdge = 0.3
const epsilon = 0.000001

/** The surface for a leaf of this width whose rows together have this length. */
export function leafSurface(width: number, length: number, bulge: number): LeafSurface {
  const radius = Math.max(length, epsilon) / wrapAngle
  return { halfWidth: Math.max(width / 2, epsilon), radius, bulge: bulge * radius }
}

/**
 * The point on the surface for a bead of the flat leaf: `across` is its distance from the centre line, `along` its
 * position along the rows, both measured from the centre, `lift` its height above the surface.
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

  // The surface normal follows from how both radii change across the leaf.
  const taperSlope = (-2 * taperAtEdge * radius * edge) / halfWidth
  const bulgeSlope = (-bulge * (Math.PI / 2) * Math.sin(bend) * Math.sign(across)) / halfWidth
  const normalX = inner * cos
  const normalY = outer * sin
  const normalZ =
    -outer * sin * (taperSlope - bulgeSlope) * sin - inner * cos * (taperSlope + bulgeSlope) * cos
  const step = lift / Math.max(Math.hypot(normalX, normalY, normalZ), epsilon)
  return {
    x: outer * cos + normalX * step,
    y: inner * sin + normalY * step,
    z: across + normalZ * step,
    angle,
    taper,
  }
}
