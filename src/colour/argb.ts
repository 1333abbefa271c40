/** A colour as an unsigned 32-bit number, alpha first: 0xFFFF0000 is opaque red. */
export type Argb = number

export const noBead: Argb = 0
export const opaqueWhite: Argb = 0xffffffff

/** A cell without a bead: any colour of alpha 0. New empty cells are written as `noBead`. */
export function isEmptyBeadColor(colour: Argb): boolean {
  return colour >>> 24 === 0
}

export function argbOf(alpha: number, red: number, green: number, blue: number): Argb {
  return ((alpha << 24) | (red << 16) | (green << 8) | blue) >>> 0
}

export const alphaOf = (colour: Argb) => colour >>> 24
export const redOf = (colour: Argb) => (colour >>> 16) & 0xff
export const greenOf = (colour: Argb) => (colour >>> 8) & 0xff
export const blueOf = (colour: Argb) => colour & 0xff

/** The colour as canvas and style sheets write it. */
export function cssColour(colour: Argb): string {
  const rgb = `${redOf(colour)} ${greenOf(colour)} ${blueOf(colour)}`
  return alphaOf(colour) === 255 ? `rgb(${rgb})` : `rgb(${rgb} / ${alphaOf(colour) / 255})`
}
