import type { MirrorDirection } from '../operations/mirror-cells'
import { mirrorSelectionHorizontally, mirrorSelectionVertically } from '../state/selection-edits'
import { mainSelection } from '../state/selection-store'
import { gridRotationProvider } from './view-transform'

/** In counter-clockwise order, because the grid is rotated clockwise. */
const sides = ['top', 'left', 'bottom', 'right'] as const
const directions: readonly MirrorDirection[] = ['topToBottom', 'leftToRight', 'bottomToTop', 'rightToLeft']

export type ScreenSide = (typeof sides)[number]

/** Converts a side of the screen to the mirror direction that copies it, for a rotated grid. */
export function directionFrom(side: ScreenSide, quarterTurns: number): MirrorDirection {
  return directions[(sides.indexOf(side) + quarterTurns) % 4]
}

/** Mirrors the selected beads horizontally or vertically as seen on the screen. */
export function mirrorSelectionOnScreen(sideways: boolean): void {
  const isGridSideways = sideways !== (gridRotationProvider.getState() % 2 === 1)
  const mirror = isGridSideways ? mirrorSelectionHorizontally : mirrorSelectionVertically
  mirror(mainSelection.getState().selectedCells)
}
