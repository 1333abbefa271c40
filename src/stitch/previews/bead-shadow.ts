import { clamp } from '../../basics/rounding'
import { type Canvas2d, hiddenCanvas, pixelsPerUnit } from '../../ui/pictures/canvas'
import type { BeadShape } from '../bead-size/bead-sizes'
import { atBead, type BeadPlace } from './bead-brush'
import { beadShapeRect, traceBead } from './bead-shape'

export interface Shadow {
  /** How dark it is, of 255. */
  readonly alpha: number
  /** How far its edge is spread, in drawing units. */
  readonly blur: number
  /** Where it falls, from the bead. The light stays where it is when beads or the whole piece are turned. */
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
  // Drawn small and enlarged, its edges are soft by themselves. Blurring them would take longer than all beads.
  const unit = pixelsPerUnit(canvas)
  const shrink = clamp(Math.round(1.5 * blur * unit), 1, 24)
  const outline = hiddenCanvas(width / shrink, height / shrink)
  const { a, b, c, d, e, f } = canvas.getTransform()
  outline.setTransform(a / shrink, b / shrink, c / shrink, d / shrink, e / shrink, f / shrink)
  for (const bead of beads) {
    atBead(outline, bead, ({ left, top, width, height }) => {
      // A little larger, so that no light falls between the shadows of neighbours.
      const margin = Math.min(blur, width / 4, height / 4) / 2
      const shade = {
        left: left - margin,
        top: top - margin,
        width: width + 2 * margin,
        height: height + 2 * margin,
      }
      // Many times faster than a path.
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
