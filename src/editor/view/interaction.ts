import type { Point } from '../../basics/rect'

/** A stroke on the grid, from touch to release. Points are relative to the centre of the view. */
export interface Interaction {
  readonly start: (at: Point) => void
  readonly move: (at: Point) => void
  readonly end: () => void
  /** Undoes everything that the stroke has done. */
  readonly cancel: () => void
}
