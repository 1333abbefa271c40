import { type Argb, contrastColour, cssColour, opaqueBlack } from '../../basics/argb'
import type { Size } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import { beadShapeRect, traceBead } from '../../stitch/previews/bead-shape'
import type { Canvas2d } from '../../ui/pictures/canvas'
import { fillSurface, withAlpha } from './bead-fills'
import { fittingSize, paintText } from './canvas-text'

/** How the beads of a grid are drawn. */
export interface BeadStyle {
  readonly shape: BeadShape
  readonly isRealistic: boolean
  /** Strong outlines stay visible on top of a photograph. */
  readonly emptyCells: 'faint' | 'strong' | 'hidden'
}

/** How a bead differs from others of its colour. */
export interface BeadState {
  /** Opacity from 0 to 255. */
  readonly alpha: number
  /** True for beads of the step that is being woven. */
  readonly isFocused: boolean
  /** True when the bead shows a number in place of its letter. */
  readonly isNumbered: boolean
}

export const plainBead: BeadState = { alpha: 255, isFocused: false, isNumbered: false }

/** The size of focused beads relative to others. */
export const focusGrowth = 1.1

/** Adds the outline of a bead centred on the origin to the path, moved inwards by `inset`. */
function traceAround(canvas: Canvas2d, { width, height }: Size, shape: BeadShape, inset = 0): void {
  const left = inset - width / 2
  const top = inset - height / 2
  traceBead(canvas, beadShapeRect(shape, { left, top, width: -2 * left, height: -2 * top }))
}

function strokeLine(canvas: Canvas2d, shade: Argb, lineWidth: number): void {
  canvas.strokeStyle = cssColour(shade)
  canvas.lineWidth = lineWidth
  canvas.stroke()
}

/** Paints a bead centred on the origin. */
export function paintBead(
  canvas: Canvas2d,
  colour: Argb,
  cell: Size,
  { shape, isRealistic }: BeadStyle,
  { alpha, isFocused }: BeadState = plainBead,
): void {
  const growth = isFocused ? focusGrowth : 1
  const width = growth * cell.width
  const height = growth * cell.height
  const bead = { width, height }
  traceAround(canvas, bead, shape)
  if (isRealistic) {
    canvas.save()
    if (shape === 'round') canvas.clip()
    fillSurface(canvas, colour, alpha, { left: -width / 2, top: -height / 2, width, height })
    canvas.restore()
  } else {
    canvas.fillStyle = cssColour(withAlpha(colour, alpha))
    canvas.fill()
  }

  if (isFocused) {
    traceAround(canvas, bead, shape)
    strokeLine(canvas, 0xccffffff, clamp(0.06 * cell.width, 0.3, 1.05))
    strokeLine(canvas, opaqueBlack, clamp(0.03 * cell.width, 0.15, 0.75))
  } else {
    const line = clamp(0.02 * cell.width, 0.02, 0.5)
    traceAround(canvas, bead, shape, line / 2)
    strokeLine(canvas, withAlpha(opaqueBlack, alpha), line)
  }
}

/** Paints the placeholder of an empty cell, centred on the origin. */
export function paintEmptyCell(canvas: Canvas2d, cell: Size, { shape, emptyCells }: BeadStyle): void {
  if (emptyCells === 'hidden') return
  const line = clamp(0.02 * cell.width, 0.08, 1)
  if (emptyCells === 'strong') {
    traceAround(canvas, cell, shape)
    strokeLine(canvas, 0xc8ffffff, 2.5 * line)
    strokeLine(canvas, 0xb4000000, line)
    return
  }
  traceAround(canvas, cell, shape, 0.06 * cell.width)
  strokeLine(canvas, 0x967d7d7d, line)
  canvas.beginPath()
  canvas.arc(0, 0, clamp(0.06 * cell.width, 0.15, 0.8), 0, 2 * Math.PI)
  canvas.fillStyle = cssColour(0x787d7d7d)
  canvas.fill()
}

export const letterSize = ({ width, height }: Size) => clamp(0.8 * Math.min(width, height), 0.4, 3)
/**
 * The fraction of a bead's width that letters may fill. With more than 26 colours they have two or three characters.
 */
const roomForLetters = 0.8

/** Writes the letter of its colour, or its number, onto a bead. */
export function paintLetter(
  canvas: Canvas2d,
  letter: string,
  colour: Argb,
  size: Size,
  { alpha }: BeadState = plainBead,
): void {
  paintText(canvas, letter, 0, 0, {
    size: fittingSize(letter, letterSize(size), roomForLetters * Math.min(size.width, size.height)),
    colour: withAlpha(contrastColour(colour, 0.5), alpha),
  })
}
