import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import type { Interaction } from '../view/interaction'

/** A finger, pen or key on the grid, and the bead that it has reached. */
export interface GridTouch {
  /** From the middle of the view. */
  readonly at: Point
  readonly cell: CellReference | null
}

/** Something that the editor can be busy with. */
export interface Tool {
  readonly isOn: () => boolean
  readonly putAway: () => void
  /** What it needs for itself: of those who want the same, the one that was asked for last stays. */
  readonly needs: readonly ('panel' | 'touch')[]
  /** The tool that it works within, and ends with. */
  readonly within?: string
  /** Leaves some touches to the tools behind it. */
  readonly takes?: (touch: GridTouch) => boolean
  /** What a tap does. */
  readonly tap?: (touch: GridTouch) => void
  /** For a tool that works wherever the finger goes. */
  readonly stroke?: Interaction
}

/** For an action that needs a bead. */
export const onCell = (run: (cell: CellReference) => void) => (touch: GridTouch) => {
  if (touch.cell) run(touch.cell)
}
