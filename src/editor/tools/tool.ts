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
  readonly turnOff: () => void
  /**
   * Resources that only one tool can use. When a tool is switched on, other tools that need the same one are switched
   * off.
   */
  readonly needs: readonly ('panel' | 'touch')[]
  /** The parent tool. When it is switched off, this tool is too. Both can use the same resources. */
  readonly parent?: string
  /** Returns false to leave a touch to the tools after it. */
  readonly accepts?: (touch: GridTouch) => boolean
  readonly tap?: (touch: GridTouch) => void
  /** For tools that work along the whole path of the finger. */
  readonly stroke?: Interaction
}

/** Wraps an action that only works on a cell. */
export const onCell = (run: (cell: CellReference) => void) => (touch: GridTouch) => {
  if (touch.cell) run(touch.cell)
}
