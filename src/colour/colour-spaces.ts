/*
 * Converts packed colours to L*a*b*, HSL and HSV, and the last two back again. HSV takes the way
 * through HSL in both directions, so the choice of the hue's sector exists only in hslOf. The
 * conversions from a colour drop its alpha; colourFromHsl takes it as an argument of its own, and
 * colourFromHsv always gives an opaque colour.
 */
import { type Argb, argbOf, blueOf, greenOf, linearLight, redOf } from '../basics/argb'

/** CIE L*a*b*: distances correspond roughly to the difference that the eye sees. */
export type Lab = readonly [lightness: number, a: number, b: number]

/** Alpha is ignored. */
export function labOf(colour: Argb): Lab {
  const red = linearLight[redOf(colour)] * 100
  const green = linearLight[greenOf(colour)] * 100
  const blue = linearLight[blueOf(colour)] * 100
  const x = labCurve((0.4124564 * red + 0.3575761 * green + 0.1804375 * blue) / 95.047)
  const y = labCurve((0.2126729 * red + 0.7151522 * green + 0.072175 * blue) / 100)
  const z = labCurve((0.0193339 * red + 0.119192 * green + 0.9503041 * blue) / 108.883)
  return [116 * y - 16, 500 * (x - y), 200 * (y - z)]
}

function labCurve(t: number): number {
  // Near zero a straight line replaces the steep cube root. Both give about 0.2069 at the
  // threshold, so the curve has no jump.
  return t > 0.008856 ? Math.cbrt(t) : 7.787 * t + 16 / 116
}

export function labDistance(one: Argb, other: Argb): number {
  const [l1, a1, b1] = labOf(one)
  const [l2, a2, b2] = labOf(other)
  return Math.hypot(l1 - l2, a1 - a2, b1 - b2)
}

/** Hue in degrees from 0 up to 360, saturation and lightness from 0 to 1. */
export interface Hsl {
  readonly hue: number
  readonly saturation: number
  readonly lightness: number
}

export function hslOf(colour: Argb): Hsl {
  const red = redOf(colour) / 255
  const green = greenOf(colour) / 255
  const blue = blueOf(colour) / 255
  const max = Math.max(red, green, blue)
  const min = Math.min(red, green, blue)
  const range = max - min
  const lightness = (max + min) / 2
  // Greys have no hue. Leaving here also avoids dividing by a zero range and, for black and white,
  // by a zero in the saturation.
  if (range === 0) return { hue: 0, saturation: 0, lightness }
  const sixth =
    max === red
      ? (green - blue) / range
      : max === green
        ? (blue - red) / range + 2
        : (red - green) / range + 4
  // Where red is largest and blue exceeds green, sixth is negative. For 0xffff0011 it is −0.067,
  // which becomes 5.933 and then 356 degrees.
  return {
    hue: ((sixth + 6) % 6) * 60,
    saturation: range / (1 - Math.abs(2 * lightness - 1)),
    lightness,
  }
}

/** Any hue is accepted: 420 equals 60. */
export function colourFromHsl(hue: number, saturation: number, lightness: number, alpha = 255): Argb {
  const amplitude = saturation * Math.min(lightness, 1 - lightness)
  const channel = (twelfths: number) => {
    // The remainder keeps the sign of its left side, so 12 is added and the remainder taken again:
    // a hue of −150 gives −5, then 7, just as 210 does.
    const k = (((twelfths + hue / 30) % 12) + 12) % 12
    return Math.round(255 * (lightness - amplitude * Math.max(-1, Math.min(k - 3, 9 - k, 1))))
  }
  return argbOf(alpha, channel(0), channel(8), channel(4))
}

/** Hue in degrees from 0 up to 360, saturation and value from 0 to 1. */
export interface Hsv {
  readonly hue: number
  readonly saturation: number
  readonly value: number
}

export function hsvOf(colour: Argb): Hsv {
  const { hue, saturation, lightness } = hslOf(colour)
  const value = lightness + saturation * Math.min(lightness, 1 - lightness)
  // Black has the value 0 and would divide by it. For 0xff336699, lightness 0.4 and saturation 0.5
  // give the value 0.6 and the saturation 0.667.
  return { hue, saturation: value === 0 ? 0 : 2 * (1 - lightness / value), value }
}

export function colourFromHsv({ hue, saturation, value }: Hsv): Argb {
  const lightness = value * (1 - saturation / 2)
  const amplitude = Math.min(lightness, 1 - lightness)
  // The amplitude is 0 for black and white, where the quotient would be 0 / 0 and no saturation
  // makes a difference.
  return colourFromHsl(hue, amplitude === 0 ? 0 : (value - lightness) / amplitude, lightness)
}
