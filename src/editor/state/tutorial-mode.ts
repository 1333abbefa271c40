import type { CellReference, Grid } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { recolouredBeads } from '../../colour/colour-overrides'
import { defaultReadingOptions, type ReadingOptions } from '../../instructions/word-chart/reading-options'
import type { WordChartStep } from '../../instructions/word-chart/step-model'
import type { StitchStyle } from '../../stitch/stitch-style'
import { withColoursReplaced } from '../operations/replace-colours'

/** Guided weaving: shows the open design one reading step at a time. */
export interface TutorialModeState extends ReadingOptions {
  readonly isActive: boolean
  /** The line of the current step, or a grid row while there are no steps. */
  readonly currentRow: number
  /** True during the first of the two passes over a line. */
  readonly showingEvenBeads: boolean
  readonly totalRows: number
  /** The design whose progress is stored. */
  readonly currentDesignId: string | null
  readonly stitchStyle: StitchStyle | null
  readonly steps: readonly WordChartStep[]
  readonly currentStepIndex: number
}

export const inactiveTutorial: TutorialModeState = {
  ...defaultReadingOptions,
  isActive: false,
  currentRow: 0,
  showingEvenBeads: true,
  totalRows: 0,
  currentDesignId: null,
  stitchStyle: null,
  steps: [],
  currentStepIndex: 0,
}

export const tutorialModeProvider = createStore<TutorialModeState>(inactiveTutorial)

/** The original grid of a folded leaf, which is opened out for weaving. Save this grid, not the displayed one. */
export const preTransformGrid = createStore<Grid | null>(null)

recolouredBeads.subscribe((newColours) =>
  preTransformGrid.setState((grid) => grid && withColoursReplaced(grid, newColours), true),
)

/** The beads of the current step. */
export function activeStepCells({ isActive, steps, currentStepIndex } = tutorialModeProvider.getState()) {
  return isActive ? (steps[currentStepIndex]?.positions ?? noCells) : noCells
}

const noCells: readonly CellReference[] = []

/** The beads that are visible besides those of the current step. */
export type TutorialVisibilityMode = 'activeRowOnly' | 'completedBeadsVisible' | 'allBeadsVisible'

export const tutorialVisibilityProvider = createStore<TutorialVisibilityMode>('completedBeadsVisible')
export const classicReadingMode = createStore<boolean>(true)
/** Shows beads together that are picked up at once. */
export const pickupGrouping = createStore<boolean>(true)

/** The font size in pixels. */
export const wordChartTextSize = createStore<number>(28)
