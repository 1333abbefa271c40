import type { Rect } from '../../basics/rect'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'

/** Draws a page of a pattern, either as SVG or into a PDF. Lengths are in drawing units. */
export interface PageCanvas {
  /** Transforms everything that is drawn until `endGroup`. The last transform is applied first. */
  beginGroup(...transforms: readonly Transform[]): void
  endGroup(): void
  bead(box: Rect, shape: BeadShape, paint: BeadPaint): void
  line(line: RuledLine): void
  text(text: PageText): void
}

/** A translation, or a rotation in degrees around a point. The default point is the origin. */
export type Transform =
  | { readonly shift: readonly [number, number] }
  | { readonly turn: number; readonly about?: readonly [number, number] }

/** Colours have the form "#rrggbb". */
export interface BeadPaint {
  readonly fill: string | null
  readonly stroke: string | null
  readonly strokeWidth: number
}

export interface RuledLine {
  readonly left: number
  readonly right: number
  readonly y: number
  readonly colour: string
  readonly opacity: number
  readonly width: number
}

export interface PageText {
  readonly x: number
  /** The baseline. */
  readonly y: number
  readonly size: number
  /** Each part has its own text direction. */
  readonly parts: readonly TextPart[]
  readonly colour?: string
  readonly anchor?: 'start' | 'middle' | 'end'
  /** In degrees, around (x, y). */
  readonly turn?: number
  /** The width of an additional outline around the letters, in their colour. */
  readonly outlineWidth?: number
}

interface TextPart {
  readonly text: string
  readonly isBold?: boolean
}

const narrow = /[\s.,:;'"|()\-[\]ijlI~]/
const wide = /[A-Z&%@mw]/

/** The approximate width of a text, relative to its font size. */
export function roughTextWidth(text: string): number {
  let width = 0
  for (const character of text) width += narrow.test(character) ? 0.3 : wide.test(character) ? 0.72 : 0.56
  return width
}
