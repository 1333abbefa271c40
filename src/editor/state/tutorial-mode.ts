import type { CellReference, Grid } from '../../basics/grid'
import { createStore } from '../../basics/store'
import { recolouredBeads } from '../../colour/colour-overrides'
import { firstReadingOptions, type ReadingOptions } from '../../instructions/word-chart/reading-options'
import type { WordChartStep } from '../../instructions/word-chart/step-model'
import type { StitchStyle } from '../../stitch/stitch-style'
import { withColoursReplaced } from '../operations/replace-colours'

/** Guided weaving: the open design, one reading step at a time. */
export interface TutorialModeState extends ReadingOptions {
  readonly isActive: boolean
  /** The line of the current step, or the row of the grid while there are no steps. */
  readonly currentRow: number
  /** The first of the two passes over a line. */
  readonly showingEvenBeads: boolean
  readonly totalRows: number
  /** Whose progress is kept. */
  readonly currentDesignId: string | null
  readonly stitchStyle: StitchStyle | null
  readonly steps: readonly WordChartStep[]
  readonly currentStepIndex: number
}

export const inactiveTutorial: TutorialModeState = {
  ...firstReadingOptions,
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

/** A folded leaf as it was before it was opened out for weaving. The design is this grid, not the one shown. */
export const preTransformGrid = createStore<Grid | null>(null)

recolouredBeads.subscribe((newColours) =>
  preTransformGrid.setState((grid) => grid && withColoursReplaced(grid, newColours), true),
)

/** The beads of the current step. */
export function activeStepCells({ isActive, steps, currentStepIndex } = tutorialModeProvider.getState()) {
  return isActive ? (steps[currentStepIndex]?.positions ?? noCells) : noCells
}

const noCells: readonly CellReference[] = []

/** Which beads can be seen beside those of the current step. */
export type TutorialVisibilityMode = 'activeRowOnly' | 'completedBeadsVisible' | 'allBeadsVisible'

export const tutorialVisibilityProvider = createStore<TutorialVisibilityMode>('completedBeadsVisible')
export const classicReadingMode = createStore<boolean>(true)
/** Beads that the needle takes at once are shown together. */
export const pickupGrouping = createStore<boolean>(true)

/** In pixels. */
export const wordChartTextSize = createStore<number>(28)
