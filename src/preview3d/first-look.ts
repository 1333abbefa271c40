import type { Size } from '../basics/rect'
import type { SpacePoint } from '../basics/space'
import type { PieceInSpace } from './piece-in-space'
import { point } from './placed-beads'
import type { PreviewShape } from './preview-shape'

/** The camera sees so much from top to bottom, in radians. */
export const sightAngle = (35 * Math.PI) / 180

/** Room around the piece that something else covers, in pixels. */
export interface Insets {
  readonly top: number
  readonly bottom: number
}

export const noInsets: Insets = { top: 0, bottom: 0 }

const shareOfRoom = 0.88
/** From lower down, an eye would meet their edge. */
const lowShapes: readonly PreviewShape[] = [
  'flat',
  'loomV',
  'leafEarring',
  'russianLeaf',
  'triangle',
  'foldedWarpedSquare',
]

/** Where the eye is, and what it looks at. */
export interface Look {
  readonly from: SpacePoint
  readonly at: SpacePoint
}

/** How a piece is shown for the first time. */
export function firstLook(piece: PieceInSpace, shape: PreviewShape, screen: Size, insets: Insets): Look {
  return wholeLook(piece, direction(piece, shape, freeRoom(screen, insets)), screen, insets)
}

/** Every bead is in sight of an eye that lies in the direction `back`. */
export function wholeLook(piece: PieceInSpace, back: SpacePoint, screen: Size, insets: Insets): Look {
  const at = middleOf(piece)
  const distance = fittingDistance(piece, back, screen, insets)
  return { at, from: point(at.x + distance * back.x, at.y + distance * back.y, at.z + distance * back.z) }
}

/** Lengths in space are millimetres. */
const centimetresPerUnit = 0.1

/** How much room the finished piece takes on a table, in centimetres: its width runs across the view. */
export function sizeSeenFrom({ box: { least, most } }: PieceInSpace, { from, at }: Look): Size {
  const alongX = (most.x - least.x) * centimetresPerUnit
  const alongZ = (most.z - least.z) * centimetresPerUnit
  const isSeenFromAside = Math.abs(from.x - at.x) > Math.abs(from.z - at.z)
  return isSeenFromAside ? { width: alongZ, height: alongX } : { width: alongX, height: alongZ }
}

const middleOf = ({ box: { least, most } }: PieceInSpace) =>
  point((least.x + most.x) / 2, (least.y + most.y) / 2, (least.z + most.z) / 2)

const freeRoom = ({ width, height }: Size, { top, bottom }: Insets): Size => ({
  width,
  height: Math.max(height - top - bottom, 0.3 * height),
})

/** So much longer than wide, a flat piece lies along the screen, even if its letters lie on their side. */
const clearlyLong = 1.5

/** From the front, a little to the left; onto flat pieces from above, so that their rows run down the screen. */
function direction({ box: { least, most } }: PieceInSpace, shape: PreviewShape, room: Size): SpacePoint {
  const lies = lowShapes.includes(shape)
  const rowsRunDown = (most.x - least.x) / (most.z - least.z)
  const isTurned = room.height > room.width ? rowsRunDown < 1 / clearlyLong : rowsRunDown > clearlyLong
  const [aside, front] = lies && !isTurned ? [-180, 50] : [-80, 180]
  const height = lies ? Math.hypot(aside, front) : 80
  const length = Math.hypot(aside, height, front)
  return point(aside / length, height / length, front / length)
}

/** How far from the middle the eye must be, in the direction `back`, to see every bead in the free room. */
export function fittingDistance(piece: PieceInSpace, back: SpacePoint, screen: Size, insets: Insets): number {
  const { beads, tube } = piece
  const at = middleOf(piece)
  const room = freeRoom(screen, insets)
  const level = Math.hypot(back.x, back.z)
  const right = point(back.z / level, 0, -back.x / level)
  const up = point(back.y * right.z, level, -back.y * right.x)
  const most = (shareOfRoom * Math.tan(sightAngle / 2)) / screen.height
  const [mostAside, mostUp] = [most * room.width, most * room.height]
  const margin = tube.diameter / 2
  let distance = 10
  for (let bead = 0; bead < beads.count; bead++) {
    const i = 16 * bead + 12
    const x = beads.places[i] - at.x
    const y = beads.places[i + 1] - at.y
    const z = beads.places[i + 2] - at.z
    const towardsEye = x * back.x + y * back.y + z * back.z
    const aside = Math.abs(x * right.x + z * right.z) + margin
    const above = Math.abs(x * up.x + y * up.y + z * up.z) + margin
    distance = Math.max(distance, towardsEye + Math.max(aside / mostAside, above / mostUp))
  }
  return distance
}
