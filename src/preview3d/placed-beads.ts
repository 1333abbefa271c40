import type { Argb } from '../basics/argb'
import type { SpacePoint } from '../basics/space'

/** A glass tube, in millimetres. */
export interface TubeSize {
  readonly diameter: number
  readonly length: number
}

/** The way in which a bead lies. Both directions have length 1 and stand upright on each other. */
export interface BeadPose {
  readonly at: SpacePoint
  /** Along the thread hole. */
  readonly hole: SpacePoint
  /** Towards the bead beside it. */
  readonly side: SpacePoint
}

export const point = (x: number, y: number, z: number): SpacePoint => ({ x, y, z })

/** The direction from one point to another. */
export function between(from: SpacePoint, to: SpacePoint): SpacePoint {
  const [x, y, z] = [to.x - from.x, to.y - from.y, to.z - from.z]
  const length = Math.hypot(x, y, z) || 1
  return point(x / length, y / length, z / length)
}

const numbersOfPlace = 16

/** Beads in space: y grows upwards, one unit is a millimetre. */
export class PlacedBeads {
  count = 0
  colours = new Uint32Array(1024)
  /** Sixteen numbers a bead, column by column: where its side, its hole and the third direction look, its place. */
  places = new Float32Array(1024 * numbersOfPlace)

  add(colour: Argb, { at, hole, side }: BeadPose): void {
    if (this.count === this.colours.length) this.grow()
    const { places } = this
    const i = this.count * numbersOfPlace
    places[i] = side.x
    places[i + 1] = side.y
    places[i + 2] = side.z
    places[i + 4] = hole.x
    places[i + 5] = hole.y
    places[i + 6] = hole.z
    places[i + 8] = side.y * hole.z - side.z * hole.y
    places[i + 9] = side.z * hole.x - side.x * hole.z
    places[i + 10] = side.x * hole.y - side.y * hole.x
    places[i + 12] = at.x
    places[i + 13] = at.y
    places[i + 14] = at.z
    places[i + 15] = 1
    this.colours[this.count++] = colour
  }

  poseOf(bead: number): BeadPose {
    const [side, hole, , at] = [0, 4, 8, 12].map((column) => {
      const i = bead * numbersOfPlace + column
      return point(this.places[i], this.places[i + 1], this.places[i + 2])
    })
    return { at, hole, side }
  }

  private grow(): void {
    const { colours, places } = this
    this.colours = new Uint32Array(2 * colours.length)
    this.colours.set(colours)
    this.places = new Float32Array(2 * places.length)
    this.places.set(places)
  }
}

export interface Box {
  readonly least: SpacePoint
  readonly most: SpacePoint
}

/** The box around all beads, each with its full thickness. */
export function boxOf({ count, places }: PlacedBeads, { diameter, length }: TubeSize): Box {
  const least = [Infinity, Infinity, Infinity]
  const most = [-Infinity, -Infinity, -Infinity]
  for (let bead = 0; bead < count; bead++) {
    const i = bead * numbersOfPlace
    for (let axis = 0; axis < 3; axis++) {
      const along = places[i + 4 + axis]
      const reach = (Math.abs(along) * length + Math.sqrt(Math.max(0, 1 - along * along)) * diameter) / 2
      least[axis] = Math.min(least[axis], places[i + 12 + axis] - reach)
      most[axis] = Math.max(most[axis], places[i + 12 + axis] + reach)
    }
  }
  return count > 0
    ? { least: point(least[0], least[1], least[2]), most: point(most[0], most[1], most[2]) }
    : { least: point(0, 0, 0), most: point(0, 0, 0) }
}
