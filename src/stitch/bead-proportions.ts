import { clamp } from '../basics/rounding'
import type { DesignBeadSize } from './bead-size/bead-sizes'

/** The drawn size of an upright bead. One unit is a millimetre of a Delica 11/0. */
export interface BeadProportions {
  readonly width: number
  readonly height: number
}

const usualHeight = 1.6
const smallestWidth = 1.2

/** All beads are drawn about as large as a Delica; only the proportions differ. */
export function beadProportionsFor({
  widthMm,
  heightMm,
}: Pick<DesignBeadSize, 'widthMm' | 'heightMm'>): BeadProportions {
  const ratio = heightMm === 0 ? 1 : clamp(widthMm / heightMm, 0.35, 2.5)
  const width = usualHeight * ratio
  return width < smallestWidth
    ? { width: smallestWidth, height: smallestWidth / ratio }
    : { width, height: usualHeight }
}
