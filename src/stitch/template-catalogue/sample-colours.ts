import type { Argb } from '../../basics/argb'

/** Petrol, turquoise, ivory, gold and garnet. */
const colours: readonly Argb[] = [0xff17495e, 0xff3c9aa3, 0xfff1e6cf, 0xffd9a441, 0xffa63446]

/** Cycles through the sample colours. */
export function sampleColour(index: number): Argb {
  return colours.at(Math.floor(index) % colours.length)!
}
