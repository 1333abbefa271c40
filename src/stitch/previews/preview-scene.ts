import type { Rect, Size } from '../../basics/rect'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { beadBrush, type VisibleBead } from './bead-brush'
import { castShadow, type Shadow } from './bead-shadow'
import { areDistant, paintDistantBeads } from './distant-beads'
import { type DrawingFit, fitDrawing } from './drawing-fit'
import type { BeadLook } from './shaded-bead'

/** The visible beads of a finished piece, and how they fit the canvas. */
export interface PreviewScene extends DrawingFit {
  /** All of about the same size, sorted from back to front. */
  readonly beads: readonly VisibleBead[]
  readonly bounds: Rect
  readonly shadow: Shadow
}

export function paintScene(canvas: Canvas2d, size: Size, look: BeadLook, scene: PreviewScene): void {
  const { beads, bounds, shadow } = scene
  if (beads.length === 0) return
  canvas.save()
  fitDrawing(canvas, size, bounds, scene)
  if (areDistant(canvas, beads[0])) {
    paintDistantBeads(canvas, beads)
  } else {
    castShadow(canvas, look.shape, beads, shadow)
    const colours = beads.map(({ colour }) => colour)
    beads.forEach(beadBrush(canvas, look, beads[0], colours))
  }
  canvas.restore()
}

/** Sorts from back to front. `nearness` runs from 0 for the furthest to 1 for the nearest. */
export function byDepth<Item extends { readonly depth: number }>(
  items: readonly Item[],
): (Item & { readonly nearness: number })[] {
  const sorted = items.toSorted((a, b) => a.depth - b.depth)
  const furthest = sorted[0]?.depth ?? 0
  const range = (sorted.at(-1)?.depth ?? 0) - furthest
  return sorted.map((item) => ({ ...item, nearness: range > 0.001 ? (item.depth - furthest) / range : 0.7 }))
}
