import type { Argb } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import type { BeadPictures, FindPicture } from './bead-pictures'
import type { PixelSheet } from './pixel-sheet'
import type { QuarterTurns } from './quarter-turns'

/** x, y and lean are the bead's centre and tilt in the unrotated drawing; `state` is its index in `beadStates`. */
export type StampBead = (colour: Argb, state: number, x: number, y: number, lean: number) => void

/** The offset makes both neighbours round a shared edge to the same pixel. */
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
  const isLying = turns.count % 2 === 1
  const across = isLying ? cell.height : cell.width
  const down = isLying ? cell.width : cell.height
  const leastBox = { width: Math.floor(scale * across), height: Math.floor(scale * down) }
  const letterScale = Math.min(leastBox.width / across, leastBox.height / down)
  const straight: FindPicture[] = []
  const leaning = new Map<number, FindPicture>()

  const findStraight = (width: number, height: number) => {
    const index = 2 * (width - leastBox.width) + height - leastBox.height
    straight[index] ??= pictures.cutAs({
      scaleX: (isLying ? height : width) / cell.width,
      scaleY: (isLying ? width : height) / cell.height,
      turn: turns.angle,
      letterScale,
      leastBox,
    })
    return straight[index]
  }
  const findLeaning = (lean: number) => {
    const find =
      leaning.get(lean) ??
      pictures.cutAs({
        scaleX: scale,
        scaleY: scale,
        turn: turns.angle + lean,
        letterScale: scale,
        leastBox: null,
      })
    leaning.set(lean, find)
    return find
  }

  return (colour, state, x, y, lean) => {
    const middleX = scale * (a * x + c * y + e)
    const middleY = scale * (b * x + d * y + f)
    if (lean === 0) {
      const left = roundEdge(middleX - (scale * across) / 2)
      const top = roundEdge(middleY - (scale * down) / 2)
      const width = roundEdge(middleX + (scale * across) / 2) - left
      const height = roundEdge(middleY + (scale * down) / 2) - top
      const picture = findStraight(width, height)(colour, state)
      sheet.copy(picture, left + (width - picture.width) / 2, top + (height - picture.height) / 2)
    } else {
      const picture = findLeaning(lean)(colour, state)
      sheet.copy(picture, Math.round(middleX - picture.width / 2), Math.round(middleY - picture.height / 2))
    }
  }
}
