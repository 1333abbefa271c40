import type { Argb } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import type { BeadPictures, FindPicture } from './bead-pictures'
import type { PixelSheet } from './pixel-sheet'
import type { QuarterTurns } from './quarter-turns'

/**
 * Copies the picture of a bead to its place. `x`, `y` and `tilt` are its centre and rotation in the unrotated drawing;
 * `state` is its index in `beadStates`.
 */
export type StampBead = (colour: Argb, state: number, x: number, y: number, tilt: number) => void

/** The small offset makes neighbours round their shared edge to the same pixel. */
const roundEdge = (edge: number) => Math.round(edge + 1e-6)

/**
 * Returns a function that copies bead pictures to their places in the rotated view. Upright beads fill whole pixels
 * from edge to edge, so that there is neither a gap nor a blur between neighbours.
 */
export function beadStamp(
  sheet: PixelSheet,
  pictures: BeadPictures,
  cell: Size,
  turns: QuarterTurns,
  scale: number,
): StampBead {
  const [a, b, c, d, e, f] = turns.matrix
  const isSideways = turns.count % 2 === 1
  const across = isSideways ? cell.height : cell.width
  const down = isSideways ? cell.width : cell.height
  const minBox = { width: Math.floor(scale * across), height: Math.floor(scale * down) }
  const letterScale = Math.min(minBox.width / across, minBox.height / down)
  const upright: FindPicture[] = []
  const tilted = new Map<number, FindPicture>()

  const findUpright = (width: number, height: number) => {
    const index = 2 * (width - minBox.width) + height - minBox.height
    upright[index] ??= pictures.picturesAt({
      scaleX: (isSideways ? height : width) / cell.width,
      scaleY: (isSideways ? width : height) / cell.height,
      turn: turns.angle,
      letterScale,
      minBox,
    })
    return upright[index]
  }
  const findTilted = (tilt: number) => {
    const find =
      tilted.get(tilt) ??
      pictures.picturesAt({
        scaleX: scale,
        scaleY: scale,
        turn: turns.angle + tilt,
        letterScale: scale,
        minBox: null,
      })
    tilted.set(tilt, find)
    return find
  }

  return (colour, state, x, y, tilt) => {
    const middleX = scale * (a * x + c * y + e)
    const middleY = scale * (b * x + d * y + f)
    if (tilt === 0) {
      const left = roundEdge(middleX - (scale * across) / 2)
      const top = roundEdge(middleY - (scale * down) / 2)
      const width = roundEdge(middleX + (scale * across) / 2) - left
      const height = roundEdge(middleY + (scale * down) / 2) - top
      const picture = findUpright(width, height)(colour, state)
      sheet.copy(picture, left + (width - picture.width) / 2, top + (height - picture.height) / 2)
    } else {
      const picture = findTilted(tilt)(colour, state)
      sheet.copy(picture, Math.round(middleX - picture.width / 2), Math.round(middleY - picture.height / 2))
    }
  }
}
