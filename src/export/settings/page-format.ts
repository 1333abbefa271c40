/*
 * Describes the two paper sizes in points and converts between a format and the short name under
 * which it is saved.
 */
import type { Size } from '../../basics/rect'

/** A sheet of paper. Lengths are in points (1/72 inch). */
export interface PageFormat extends Size {
  readonly marginTop: number
  readonly marginBottom: number
  readonly marginLeft: number
  readonly marginRight: number
}

const sheet = (width: number, height: number, margin: number): PageFormat => ({
  width,
  height,
  marginTop: margin,
  marginBottom: margin,
  marginLeft: margin,
  marginRight: margin,
})

/**
 * Points per millimetre, about 2.835, which makes A4 roughly 595 x 842 points.
 */
const millimetre = 72 / 25.4

export const pageFormats = {
  letter: sheet(612, 792, 72),
  a4: sheet(210 * millimetre, 297 * millimetre, 20 * millimetre),
}

type PageFormatName = keyof typeof pageFormats

/**
 * Anything but exactly 'a4', including a missing value, gives letter.
 */
export const pageFormatFromName = (name: unknown): PageFormat =>
  name === 'a4' ? pageFormats.a4 : pageFormats.letter

/**
 * Compares only the width, so a copy of a format keeps its name.
 */
export const nameOfPageFormat = (format: PageFormat): PageFormatName =>
  format.width === pageFormats.a4.width ? 'a4' : 'letter'
