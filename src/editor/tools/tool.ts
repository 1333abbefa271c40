import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import type { Interaction } from '../view/interaction'

/** A touch, click or key on the grid, with the cell at that point. */
export interface GridTouch {
  /** Relative to the centre of the view. */
  readonly at: Point
  readonly cell: CellReference | null
}

/** An editor tool: what touches on the grid do while it is active. */
export interface Tool {
  readonly isOn: () => boolean
  readonly putAway: () => void
  /** Resources that only one tool can use. When two active tools need the same one, the earlier tool ends. */
  readonly needs: readonly ('panel' | 'touch')[]
  /** The parent tool. This tool ends with it. */
  readonly within?: string
  /** Returns false to leave a touch to the tools behind it. */
  readonly takes?: (touch: GridTouch) => boolean
  /** Runs on a tap. */
  readonly tap?: (touch: GridTouch) => void
  /** For tools that work along the whole path of the finger. */
  readonly stroke?: Interaction
}

/** Wraps an action that only works on a cell. */
export const onCell = (run: (cell: CellReference) => void) => (touch: GridTouch) => {
  if (touch.cell) run(touch.cell)
}
