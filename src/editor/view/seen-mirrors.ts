import type { MirrorDirection } from '../operations/mirror-cells'
import { mirrorSelectionHorizontally, mirrorSelectionVertically } from '../state/selection-edits'
import { mainSelection } from '../state/selection-store'
import { gridRotationProvider } from './view-transform'

/** Both run against the clock, as the grid is turned with it. */
const sides = ['top', 'left', 'bottom', 'right'] as const
const directions: readonly MirrorDirection[] = ['topToBottom', 'leftToRight', 'bottomToTop', 'rightToLeft']

export type SeenSide = (typeof sides)[number]

/** The direction of the grid that copies what lies on a side of the screen. */
export function directionFrom(side: SeenSide, quarterTurns: number): MirrorDirection {
  return directions[(sides.indexOf(side) + quarterTurns) % 4]
}

/** Turns the selected beads over as they are seen on the screen. */
export function mirrorSeenSelection(sideways: boolean): void {
  const isGridSideways = sideways !== (gridRotationProvider.getState() % 2 === 1)
  const mirror = isGridSideways ? mirrorSelectionHorizontally : mirrorSelectionVertically
  mirror(mainSelection.getState().selectedCells)
}
