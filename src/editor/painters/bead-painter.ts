import { type Argb, contrastColour, cssColour } from '../../colour/argb'
import { clamp } from '../../model/rounding'
import type { BeadShape } from '../../stitch/bead_size/bead-sizes'
import { beadShapeRect, traceBead } from '../../stitch/previews/bead-shape'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { Size } from '../../ui/pictures/rect'
import { fillFinish, finishOf, withAlpha } from './bead-fills'
import { paintText } from './canvas-text'

/** How the beads of a grid are drawn. */
export interface BeadStyle {
  readonly shape: BeadShape
  readonly isRealistic: boolean
  /** Strong outlines can be seen on a photograph. */
  readonly emptyCells: 'faint' | 'strong' | 'hidden'
}

/** What sets a bead apart from others of its colour. */
export interface BeadState {
  /** How much of it is seen, of 255. */
  readonly alpha: number
  /** It belongs to the step that is being woven. */
  readonly isFocused: boolean
  readonly isSelected: boolean
}

export const plainBead: BeadState = { alpha: 255, isFocused: false, isSelected: false }

/** How much larger focused beads are drawn than others. */
export const focusGrowth = 1.1

/** Paints a bead with its middle at the origin, where nothing may lie yet. */
export function paintBead(
  canvas: Canvas2d,
  colour: Argb,
  size: Size,
  style: BeadStyle,
  { alpha, isFocused, isSelected }: BeadState = plainBead,
): void {
  const growth = isFocused ? focusGrowth : 1
  const width = growth * size.width
  const height = growth * size.height
  const trace = (inset: number) =>
    traceBead(
      canvas,
      beadShapeRect(style.shape, {
        left: inset - width / 2,
        top: inset - height / 2,
        width: width - 2 * inset,
        height: height - 2 * inset,
      }),
    )
  const outline = (shade: string, lineWidth: number, inset = lineWidth / 2) => {
    trace(inset)
    canvas.strokeStyle = shade
    canvas.lineWidth = lineWidth
    canvas.stroke()
  }

  trace(0)
  if (style.isRealistic) {
    canvas.save()
    if (style.shape === 'round') canvas.clip()
    fillFinish(
      canvas,
      { left: -width / 2, top: -height / 2, width, height },
      finishOf(colour, isFocused),
      alpha,
    )
    canvas.restore()
  } else {
    canvas.fillStyle = cssColour(withAlpha(colour, alpha))
    canvas.fill()
  }

  if (isFocused) {
    outline(cssColour(0xccffffff), clamp(0.04 * size.width, 0.2, 0.7), 0)
    outline(cssColour(0xff000000), clamp(0.02 * size.width, 0.1, 0.5), 0)
  } else {
    outline(cssColour(withAlpha(0, alpha)), clamp(0.02 * size.width, 0.02, 0.5))
  }
  if (isSelected) outline(cssColour(0x7f2196f3), clamp(0.08 * size.width, 0.8, 2))
}

/** Paints what stands for a missing bead, with its middle at the origin. */
export function paintEmptyCell(canvas: Canvas2d, size: Size, { shape, emptyCells }: BeadStyle): void {
  if (emptyCells === 'hidden') return
  const lineWidth = clamp(0.02 * size.width, 0.08, 1)
  const outline = (shade: Argb, width: number, inset: number) => {
    const left = inset - size.width / 2
    const top = inset - size.height / 2
    traceBead(canvas, beadShapeRect(shape, { left, top, width: -2 * left, height: -2 * top }))
    canvas.strokeStyle = cssColour(shade)
    canvas.lineWidth = width
    canvas.stroke()
  }
  if (emptyCells === 'strong') {
    outline(0xc8ffffff, 2.5 * lineWidth, 0)
    outline(0xb4000000, lineWidth, 0)
    return
  }
  outline(0x967d7d7d, lineWidth, 0.06 * size.width)
  canvas.beginPath()
  canvas.arc(0, 0, clamp(0.06 * size.width, 0.15, 0.8), 0, 2 * Math.PI)
  canvas.fillStyle = cssColour(0x787d7d7d)
  canvas.fill()
}

export const letterSize = ({ width, height }: Size) => clamp(0.8 * Math.min(width, height), 0.4, 3)

/** Writes the letter of a bead's colour, or its number, onto it. */
export function paintLetter(
  canvas: Canvas2d,
  letter: string,
  colour: Argb,
  size: Size,
  { alpha }: BeadState = plainBead,
): void {
  paintText(canvas, letter, 0, 0, {
    size: letterSize(size),
    colour: withAlpha(contrastColour(colour, 0.5), alpha),
  })
}
