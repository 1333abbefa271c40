import type { Argb } from '../../basics/argb'
import type { Rect, Size } from '../../basics/rect'
import { type Canvas2d, pixelsPerUnit } from '../../ui/pictures/canvas'
import { type SpriteSheet, sharedSheet } from '../../ui/pictures/sprite-sheet'
import { type BeadLook, drawRealisticBead } from './shaded-bead'

/** Centre, rotation and unrotated size of a bead in a picture. */
export interface BeadPlace extends Size {
  readonly x: number
  readonly y: number
  readonly turn: number
}

export interface VisibleBead extends BeadPlace {
  readonly colour: Argb
  /** Below 1 for beads that are seen through others. */
  readonly opacity: number
}

/** Bead pictures are rendered in these sizes and scaled down from the next larger one. */
const pictureSides = [6, 9, 13, 19, 28, 42, 64, 96]

function beadPictures(look: BeadLook, bead: Size, pixelsPerUnit: number): SpriteSheet {
  const longerSide = Math.max(bead.width, bead.height)
  const side =
    pictureSides.find((candidate) => candidate >= longerSide * pixelsPerUnit) ?? pictureSides.at(-1)!
  const size = {
    width: Math.max(1, Math.round((side * bead.width) / longerSide)),
    height: Math.max(1, Math.round((side * bead.height) / longerSide)),
  }
  const kind = `glass ${look.shape} ${look.isHorizontal ?? false} ${look.shadeAlpha ?? 204}`
  return sharedSheet(kind, size, (canvas, colour) =>
    drawRealisticBead(canvas, colour, { left: 0, top: 0, ...size }, look),
  )
}

/** Glass looks more solid than its opacity, because its body is seen through its surface. */
const glassOpacity = (opacity: number) => 1 - (1 - 0.9 * opacity) * (1 - opacity)

/** Calls `draw` with the canvas moved and rotated to the bead, and the bead's box in that system. */
export function drawAtBead(
  canvas: Canvas2d,
  { x, y, turn, width, height }: BeadPlace,
  draw: (box: Rect) => void,
) {
  canvas.save()
  canvas.translate(x, y)
  canvas.rotate(turn)
  draw({ left: -width / 2, top: -height / 2, width, height })
  canvas.restore()
}

/** Returns a function that paints beads of these colours, all of about the same size. */
export function beadBrush(
  canvas: Canvas2d,
  look: BeadLook,
  size: Size,
  colours: readonly Argb[],
): (bead: VisibleBead) => void {
  const pictures = beadPictures(look, size, pixelsPerUnit(canvas))
  pictures.prepare(colours)
  return (bead) =>
    drawAtBead(canvas, bead, ({ left, top, width, height }) => {
      canvas.globalAlpha = glassOpacity(bead.opacity)
      pictures.copy(canvas, bead.colour, left, top, width, height)
    })
}
