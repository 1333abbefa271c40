import { type Affine, combineTransforms, transformPoint } from '../basics/affine'
import { type Argb, argbOf } from '../basics/argb'
import type { Size } from '../basics/rect'
import { type PatternPlaces, visitBeads } from '../editor/painters/pattern-places'

/** The pixels of a photograph: red, green, blue and alpha, row by row. */
export interface PhotoPixels extends Size {
  readonly data: Uint8ClampedArray
}

/** The positions of all beads, in arrays of equal length. */
export interface BeadSpots {
  /** Row × columns + column of each bead. A star may show a cell on each of its pins. */
  readonly cells: Uint32Array
  readonly x: Float64Array
  readonly y: Float64Array
  readonly bead: Size
}

export function beadSpots(places: PatternPlaces, columns: number): BeadSpots {
  const cells: number[] = []
  const x: number[] = []
  const y: number[] = []
  visitBeads(places, { left: 0, top: 0, ...places.size }, (row, column, beadX, beadY) => {
    if (column >= columns) return // a star's sides may be longer than the rows of its grid
    cells.push(row * columns + column)
    x.push(beadX)
    y.push(beadY)
  })
  const { cellWidth, cellHeight } = places.star ?? places.geometry
  return {
    cells: Uint32Array.from(cells),
    x: Float64Array.from(x),
    y: Float64Array.from(y),
    bead: { width: cellWidth, height: cellHeight },
  }
}

/** The centre of a bead and four points around it, as fractions of the bead's size. */
const sampleOffsets = [
  [0, 0],
  [0.1, 0],
  [-0.1, 0],
  [0, 0.1],
  [0, -0.1],
] as const

/**
 * Returns the colour of the photograph under each bead; 0 where it is transparent or does not cover the bead. `toPhoto`
 * converts a point in the drawing of the grid to a point in the photograph, with coordinates from 0 to 1.
 */
export function sampleBeads(photo: PhotoPixels, spots: BeadSpots, toPhoto: Affine): Uint32Array {
  const { width, height, data } = photo
  const { cells, x, y, bead } = spots
  const toPixels = combineTransforms(toPhoto, [width, 0, 0, height, 0, 0])
  const origin = transformPoint(toPixels, { x: 0, y: 0 })
  const pixelOffsets = sampleOffsets.map(([across, down]) => {
    const point = transformPoint(toPixels, { x: across * bead.width, y: down * bead.height })
    return { x: point.x - origin.x, y: point.y - origin.y }
  })
  const [a, b, c, d, e, f] = toPixels

  return cells.map((_, index): Argb => {
    const middleX = a * x[index] + c * y[index] + e
    const middleY = b * x[index] + d * y[index] + f
    let count = 0
    let [red, green, blue, alpha] = [0, 0, 0, 0]
    for (const point of pixelOffsets) {
      const pixelX = Math.floor(middleX + point.x)
      const pixelY = Math.floor(middleY + point.y)
      if (pixelX < 0 || pixelY < 0 || pixelX >= width || pixelY >= height) continue
      const at = 4 * (pixelY * width + pixelX)
      if (data[at + 3] < 128) continue
      count += 1
      red += data[at]
      green += data[at + 1]
      blue += data[at + 2]
      alpha += data[at + 3]
    }
    return count === 0 ? 0 : argbOf(alpha / count, red / count, green / count, blue / count)
  })
}
