import { type Canvas2d, hiddenCanvas, pixelsPerUnit } from '../../ui/pictures/canvas'
import type { BeadShape } from '../bead_size/bead-sizes'
import { atBead, type BeadPlace } from './bead-brush'
import { beadShapeRect, traceBead } from './bead-shape'

export interface Shadow {
  /** How dark it is, of 255. */
  readonly alpha: number
  /** How far its edge is spread, in drawing units. */
  readonly blur: number
  /** Where it falls, in the direction of the bead. */
  readonly x?: number
  readonly y?: number
}

/** One soft shadow under all the beads. A blur for each of them would take as long as everything else together. */
export function castShadow(
  canvas: Canvas2d,
  shape: BeadShape,
  beads: readonly BeadPlace[],
  { alpha, blur, x = 0, y = 0 }: Shadow,
): void {
  const { width, height } = canvas.canvas
  const outline = hiddenCanvas(width, height)
  outline.setTransform(canvas.getTransform())
  for (const bead of beads) {
    atBead(outline, bead, ({ left, top, width, height }) => {
      traceBead(outline, beadShapeRect(shape, { left: left + x, top: top + y, width, height }))
      outline.fill()
    })
  }
  const blurPixels = blur * pixelsPerUnit(canvas)
  canvas.save()
  canvas.resetTransform()
  canvas.shadowColor = `rgb(0 0 0 / ${alpha / 255})`
  canvas.shadowBlur = 2 * blurPixels
  // The outlines themselves stay beyond the edge of the canvas.
  canvas.shadowOffsetX = width
  canvas.drawImage(outline.canvas, -width, 0)
  canvas.restore()
}
