/** A colour as an unsigned 32-bit number, alpha first: 0xFFFF0000 is opaque red. */
export type Argb = number

export const noBead: Argb = 0
export const opaqueWhite: Argb = 0xffffffff
export const opaqueBlack: Argb = 0xff000000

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

/** The linear light of an sRGB channel (0 to 255), from 0 to 1. */
export const linearLight = Float64Array.from({ length: 256 }, (_, channel) => {
  const part = channel / 255
  return part > 0.04045 ? ((part + 0.055) / 1.055) ** 2.4 : part / 12.92
})

/** Perceived brightness, from 0 for black to 1 for white. */
export function relativeLuminance(colour: Argb): number {
  return (
    0.2126 * linearLight[redOf(colour)] +
    0.7152 * linearLight[greenOf(colour)] +
    0.0722 * linearLight[blueOf(colour)]
  )
}

/**
 * Black or white, whichever is readable on the colour. At the threshold 0.18 both have the same contrast; chips use it.
 * Higher thresholds choose white more often: legends use 0.4, the letters on beads 0.5.
 */
export function contrastColour(colour: Argb, threshold: 0.18 | 0.4 | 0.5): Argb {
  return relativeLuminance(colour) > threshold ? opaqueBlack : opaqueWhite
}
