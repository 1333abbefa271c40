import type { Rect } from '../../basics/rect'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'

/** What a page of a pattern is drawn with: as SVG text, or into a PDF. Lengths are drawing units. */
export interface PageInk {
  /** What follows, up to `close`, is moved: the last move first. */
  open(...moves: readonly Move[]): void
  close(): void
  bead(box: Rect, shape: BeadShape, paint: BeadPaint): void
  line(line: RuledLine): void
  text(text: PageText): void
}

/** A shift, or a turn by degrees about a point, which is the origin unless it is told. */
export type Move =
  | { readonly shift: readonly [number, number] }
  | { readonly turn: number; readonly about?: readonly [number, number] }

/** Colours are written "#rrggbb". */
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
  /** Of the line that the letters stand on. */
  readonly y: number
  readonly size: number
  /** Each part keeps its own direction. */
  readonly parts: readonly TextPart[]
  readonly colour?: string
  readonly anchor?: 'start' | 'middle' | 'end'
  /** Degrees about (x, y). */
  readonly turn?: number
  /** The width of a rim in the colour of the letters. */
  readonly rim?: number
}

interface TextPart {
  readonly text: string
  readonly isBold?: boolean
}

const narrow = /[\s.,:;'"|()\-[\]ijlI~]/
const wide = /[A-Z&%@mw]/

/** About how wide a text becomes, in letter sizes. Bead letters are capitals and digits. */
export function roughTextWidth(text: string): number {
  let width = 0
  for (const character of text) width += narrow.test(character) ? 0.3 : wide.test(character) ? 0.72 : 0.56
  return width
}
