/*
 * Paints single beads, either as shaded glass or as a faint placeholder. The glass look comes from
 * tracing the outline once and filling it repeatedly: first the opaque or given colour, then
 * translucent gradients, each on top of the last. The canvas keeps the styles and path set here,
 * so callers must not rely on their earlier ones.
 */
import { type Argb, cssColour } from '../../basics/argb'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { BeadShape } from '../bead-size/bead-sizes'
import { beadShapeRect, traceBead } from './bead-shape'

export interface BeadLook {
  readonly shape: BeadShape
  /** Rotated by 90 degrees, together with its highlight. */
  readonly isHorizontal?: boolean
  /** The opacity of the shading on the side away from the light, of 255. */
  readonly shadeAlpha?: 204 | 102
}

type Stops = readonly (readonly [at: number, shade: string])[]

/**
 * Takes an alpha of 255, as the stops below do: 51 becomes 0.2.
 */
const light = (alpha: number) => `rgb(255 255 255 / ${alpha / 255})`
const dark = (alpha: number) => `rgb(0 0 0 / ${alpha / 255})`

/** Paints a glossy glass bead. Coordinates inside it run from -1 (left, top) to 1 (right, bottom). */
export function drawRealisticBead(
  canvas: Canvas2d,
  colour: Argb,
  box: Rect,
  { shape, isHorizontal = false, shadeAlpha = 204 }: BeadLook,
): void {
  const placeX = (x: number) => box.left + ((x + 1) / 2) * box.width
  const placeY = (y: number) => box.top + ((y + 1) / 2) * box.height
  const shorterSide = Math.min(box.width, box.height)
  // Fills the current path again, so nothing between the layers may begin a new one.
  const fill = (paint: string | CanvasGradient) => {
    canvas.fillStyle = paint
    canvas.fill()
  }
  const shade = (gradient: CanvasGradient, stops: Stops) => {
    for (const [at, colourThere] of stops) gradient.addColorStop(at, colourThere)
    fill(gradient)
  }
  // For a horizontal bead, x and y trade places, which moves the highlight from the left side to
  // the top.
  const along = (fromX: number, fromY: number, toX: number, toY: number, stops: Stops) =>
    shade(
      isHorizontal
        ? canvas.createLinearGradient(placeX(fromY), placeY(fromX), placeX(toY), placeY(toX))
        : canvas.createLinearGradient(placeX(fromX), placeY(fromY), placeX(toX), placeY(toY)),
      stops,
    )
  // The radius counts in shorter sides, which keeps the gradient circular in an oblong box.
  const around = (x: number, y: number, radius: number, stops: Stops) => {
    const [centreX, centreY] = [placeX(x), placeY(y)]
    shade(canvas.createRadialGradient(centreX, centreY, 0, centreX, centreY, radius * shorterSide), stops)
  }

  traceBead(canvas, beadShapeRect(shape, box))
  fill(cssColour(colour))
  // Beyond its last stop a gradient continues in that stop's colour. Ending at alpha 0 thus leaves
  // the rest of the bead untouched.
  along(-1, 0, 0, 0, [
    [0, light(204)],
    [0.2, light(51)],
    [0.4, light(0)],
  ])
  along(0, -1, 0, 1, [
    [0, dark(76)],
    [0.5, dark(0)],
    [1, dark(76)],
  ])
  around(-0.7, -0.7, 0.3, [
    [0, light(255)],
    [0.2, light(76)],
    [0.4, light(0)],
  ])
  along(1, 0, 0, 0, [
    [0, dark(shadeAlpha)],
    [0.3, dark(0)],
  ])
  // Darkens only what lies more than 0.8 shorter sides from the centre. A square box, whose
  // corners are 0.71 away, gets none of it.
  around(0, 0, 1, [
    [0.8, dark(0)],
    [1, dark(51)],
  ])
}

/** Paints a faint grey placeholder for an empty cell. `strength` runs from 0 to 1. */
export function drawGhostBead(canvas: Canvas2d, shape: BeadShape, box: Rect, strength: number): void {
  traceBead(canvas, beadShapeRect(shape, box))
  canvas.fillStyle = dark(0.12 * strength * 255)
  canvas.fill()
  canvas.strokeStyle = dark(0.18 * strength * 255)
  // A box 20 wide gets a line of 0.6. The limits take effect below about 13 and above 40.
  canvas.lineWidth = clamp(0.03 * box.width, 0.4, 1.2)
  canvas.stroke()
}
