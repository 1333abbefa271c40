import type { Argb } from '../basics/argb'
import type { SpacePoint } from '../basics/space'

/** The size of a bead, in millimetres. */
export interface TubeSize {
  readonly diameter: number
  readonly length: number
}

/** The position and the orientation of a bead. Both directions are unit vectors, perpendicular to each other. */
export interface BeadPose {
  readonly at: SpacePoint
  /** Along the thread hole. */
  readonly hole: SpacePoint
  /** Towards the neighbouring bead. */
  readonly side: SpacePoint
}

export const point = (x: number, y: number, z: number): SpacePoint => ({ x, y, z })

/** The unit vector from one point towards another. */
export function directionBetween(from: SpacePoint, to: SpacePoint): SpacePoint {
  const [x, y, z] = [to.x - from.x, to.y - from.y, to.z - from.z]
  const length = Math.hypot(x, y, z) || 1
  return point(x / length, y / length, z / length)
}

const floatsPerMatrix = 16

/** Beads in 3-D. The y axis points up, and a unit is a millimetre. */
export class PlacedBeads {
  count = 0
  colours = new Uint32Array(1024)
  /**
   * A 4 × 4 matrix per bead, column by column: the side, the hole, the direction perpendicular to both, and the
   * position.
   */
  matrices = new Float32Array(1024 * floatsPerMatrix)

  add(colour: Argb, { at, hole, side }: BeadPose): void {
    if (this.count === this.colours.length) this.grow()
    const { matrices } = this
    const i = this.count * floatsPerMatrix
    matrices[i] = side.x
    matrices[i + 1] = side.y
    matrices[i + 2] = side.z
    matrices[i + 4] = hole.x
    matrices[i + 5] = hole.y
    matrices[i + 6] = hole.z
    matrices[i + 8] = side.y * hole.z - side.z * hole.y
    matrices[i + 9] = side.z * hole.x - side.x * hole.z
    matrices[i + 10] = side.x * hole.y - side.y * hole.x
    matrices[i + 12] = at.x
    matrices[i + 13] = at.y
    matrices[i + 14] = at.z
    matrices[i + 15] = 1
    this.colours[this.count++] = colour
  }

  poseOf(bead: number): BeadPose {
    const [side, hole, , at] = [0, 4, 8, 12].map((column) => {
      const i = bead * floatsPerMatrix + column
      return point(this.matrices[i], this.matrices[i + 1], this.matrices[i + 2])
    })
    return { at, hole, side }
  }

  private grow(): void {
    const { colours, matrices } = this
    this.colours = new Uint32Array(2 * colours.length)
    this.colours.set(colours)
    this.matrices = new Float32Array(2 * matrices.length)
    this.matrices.set(matrices)
  }
}

export interface Box {
  readonly least: SpacePoint
  readonly most: SpacePoint
}

/** The bounding box of all beads, including their thickness. */
export function boxOf({ count, matrices }: PlacedBeads, { diameter, length }: TubeSize): Box {
  const least = [Infinity, Infinity, Infinity]
  const most = [-Infinity, -Infinity, -Infinity]
  for (let bead = 0; bead < count; bead++) {
    const i = bead * floatsPerMatrix
    for (let axis = 0; axis < 3; axis++) {
      const along = matrices[i + 4 + axis]
      const reach = (Math.abs(along) * length + Math.sqrt(Math.max(0, 1 - along * along)) * diameter) / 2
      least[axis] = Math.min(least[axis], matrices[i + 12 + axis] - reach)
      most[axis] = Math.max(most[axis], matrices[i + 12 + axis] + reach)
    }
  }
  return count > 0
    ? { least: point(least[0], least[1], least[2]), most: point(most[0], most[1], most[2]) }
    : { least: point(0, 0, 0), most: point(0, 0, 0) }
}
