import { clamp } from '../basics/rounding'
import type { DesignBeadSize } from './bead-size/bead-sizes'

/** A bead as it is drawn, upright; one unit is a millimetre of a Delica 11/0. */
export interface BeadProportions {
  readonly width: number
  readonly height: number
}

const usualHeight = 1.6
const smallestWidth = 1.2

/** Every bead is drawn about as large as a Delica, only wider or slimmer. */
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
