import type { Size } from '../basics/rect'
import type { SpacePoint } from '../basics/space'
import type { PieceInSpace } from './piece-in-space'
import { point } from './placed-beads'
import type { PreviewShape } from './preview-shape'

/** The vertical field of view of the camera, in radians. */
export const fieldOfView = (35 * Math.PI) / 180

/** The areas at the top and the bottom that controls cover, in pixels. */
export interface Insets {
  readonly top: number
  readonly bottom: number
}

export const noInsets: Insets = { top: 0, bottom: 0 }

const shareOfRoom = 0.88
/** Flat pieces are shown from higher up, because from a low angle only their edge is visible. */
const flatShapes: readonly PreviewShape[] = [
  'flat',
  'loomV',
  'leafEarring',
  'russianLeaf',
  'triangle',
  'foldedWarpedSquare',
]

/** The position of the camera, and the point that it looks at. */
export interface CameraPose {
  readonly from: SpacePoint
  readonly at: SpacePoint
}

/** The initial camera pose for a piece. */
export function initialCameraPose(
  piece: PieceInSpace,
  shape: PreviewShape,
  screen: Size,
  insets: Insets,
): CameraPose {
  return fittedCameraPose(piece, initialDirection(piece, shape, freeRoom(screen, insets)), screen, insets)
}

/** A camera pose that shows every bead. `back` is the direction from the piece to the camera. */
export function fittedCameraPose(
  piece: PieceInSpace,
  back: SpacePoint,
  screen: Size,
  insets: Insets,
): CameraPose {
  const at = middleOf(piece)
  const distance = fittingDistance(piece, back, screen, insets)
  return { at, from: point(at.x + distance * back.x, at.y + distance * back.y, at.z + distance * back.z) }
}

/** The scene is in millimetres. */
const centimetresPerUnit = 0.1

/** The size of the piece on a table, in centimetres. The width runs across the view of the camera. */
export function sizeSeenFrom({ box: { least, most } }: PieceInSpace, { from, at }: CameraPose): Size {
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

/**
 * A flat piece whose length exceeds its width by this factor is shown along the screen, even if its letters then lie on
 * their side.
 */
const clearlyLong = 1.5

/**
 * The direction from the piece to the camera: from the front and a little to the left. Flat pieces are seen from above,
 * with rows that run down the screen.
 */
function initialDirection(
  { box: { least, most } }: PieceInSpace,
  shape: PreviewShape,
  room: Size,
): SpacePoint {
  const isFlat = flatShapes.includes(shape)
  const rowsRunDown = (most.x - least.x) / (most.z - least.z)
  const isTurned = room.height > room.width ? rowsRunDown < 1 / clearlyLong : rowsRunDown > clearlyLong
  const [aside, front] = isFlat && !isTurned ? [-180, 50] : [-80, 180]
  const height = isFlat ? Math.hypot(aside, front) : 80
  const length = Math.hypot(aside, height, front)
  return point(aside / length, height / length, front / length)
}

/** The distance from the centre of the piece at which the camera sees every bead in the free area. */
export function fittingDistance(piece: PieceInSpace, back: SpacePoint, screen: Size, insets: Insets): number {
  const { beads, tube } = piece
  const at = middleOf(piece)
  const room = freeRoom(screen, insets)
  const level = Math.hypot(back.x, back.z)
  const right = point(back.z / level, 0, -back.x / level)
  const up = point(back.y * right.z, level, -back.y * right.x)
  const most = (shareOfRoom * Math.tan(fieldOfView / 2)) / screen.height
  const [mostAside, mostUp] = [most * room.width, most * room.height]
  const margin = tube.diameter / 2
  let distance = 10
  for (let bead = 0; bead < beads.count; bead++) {
    const i = 16 * bead + 12
    const x = beads.matrices[i] - at.x
    const y = beads.matrices[i + 1] - at.y
    const z = beads.matrices[i + 2] - at.z
    const towardsEye = x * back.x + y * back.y + z * back.z
    const aside = Math.abs(x * right.x + z * right.z) + margin
    const above = Math.abs(x * up.x + y * up.y + z * up.z) + margin
    distance = Math.max(distance, towardsEye + Math.max(aside / mostAside, above / mostUp))
  }
  return distance
}
