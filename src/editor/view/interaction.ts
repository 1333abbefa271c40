import type { Point } from '../../basics/rect'

/** What a finger does to the grid on its way. Points are counted from the middle of the view. */
export interface Interaction {
  readonly start: (at: Point) => void
  readonly move: (at: Point) => void
  readonly end: () => void
  /** As if the finger had never touched the grid. */
  readonly cancel: () => void
}
