import { clamp } from '../../basics/rounding'
import { type Canvas2d, hiddenCanvas, pixelsPerUnit } from '../../ui/pictures/canvas'
import type { BeadShape } from '../bead-size/bead-sizes'
import { type BeadPlace, drawAtBead } from './bead-brush'
import { beadShapeRect, traceBead } from './bead-shape'

export interface Shadow {
  /** From 0 to 255. */
  readonly alpha: number
  /** Blur radius, in drawing units. */
  readonly blur: number
  /** Offset from the bead. It does not rotate with the piece, since the light stays in place. */
  readonly x?: number
  readonly y?: number
}

/** Draws one soft shadow for all beads together. A blur for each bead would take as long as everything else. */
export function castShadow(
  canvas: Canvas2d,
  shape: BeadShape,
  beads: readonly BeadPlace[],
  { alpha, blur, x = 0, y = 0 }: Shadow,
): void {
  const { width, height } = canvas.canvas
  // Drawing the shadow small and enlarging it makes the edges soft, which is much faster than a blur.
  const unit = pixelsPerUnit(canvas)
  const shrink = clamp(Math.round(1.5 * blur * unit), 1, 24)
  const outline = hiddenCanvas(width / shrink, height / shrink)
  const { a, b, c, d, e, f } = canvas.getTransform()
  outline.setTransform(a / shrink, b / shrink, c / shrink, d / shrink, e / shrink, f / shrink)
  for (const bead of beads) {
    drawAtBead(outline, bead, ({ left, top, width, height }) => {
      // Slightly enlarged, so that no gaps appear between the shadows of neighbours.
      const margin = Math.min(blur, width / 4, height / 4) / 2
      const shade = {
        left: left - margin,
        top: top - margin,
        width: width + 2 * margin,
        height: height + 2 * margin,
      }
      // many times faster than a path
      if (shape !== 'round') return outline.fillRect(shade.left, shade.top, shade.width, shade.height)
      traceBead(outline, beadShapeRect(shape, shade))
      outline.fill()
    })
  }
  canvas.save()
  canvas.resetTransform()
  canvas.globalAlpha = alpha / 255
  canvas.imageSmoothingQuality = 'high'
  const [shadowWidth, shadowHeight] = [outline.canvas.width * shrink, outline.canvas.height * shrink]
  canvas.drawImage(outline.canvas, x * unit, y * unit, shadowWidth, shadowHeight)
  canvas.restore()
}
