import { columnCount, rowCount } from '../../basics/grid'
import type { WordChartStep } from '../../instructions/word-chart/step-model'
import { activeStepCells, type TutorialVisibilityMode } from '../state/tutorial-mode'
import { type BeadState, plainBead } from './bead-painter'
import type { GridPainterConfig } from './grid-painter-config'

const dimmed = (alpha: number): BeadState => ({ ...plainBead, alpha })

const woven: Record<TutorialVisibilityMode, BeadState> = {
  activeRowOnly: dimmed(38),
  completedBeadsVisible: dimmed(100),
  allBeadsVisible: dimmed(204),
}
const waiting: Record<TutorialVisibilityMode, BeadState> = {
  activeRowOnly: dimmed(26),
  completedBeadsVisible: dimmed(26),
  allBeadsVisible: dimmed(204),
}
const focused: BeadState = { ...plainBead, isFocused: true }
const recorded: BeadState = { ...dimmed(51), isNumbered: true }
const numbered: BeadState = { ...plainBead, isNumbered: true }
const floating = dimmed(228)

/** All possible states of a bead. For each cell, the painters store the index in this list. */
export const beadStates: readonly BeadState[] = [
  plainBead,
  focused,
  recorded,
  numbered,
  floating,
  ...Object.values(woven),
  ...Object.values(waiting),
]

export const focusedState = beadStates.indexOf(focused)
/** The state of beads that are dragged over the grid. */
export const floatingState = beadStates.indexOf(floating)

/** The fields that determine the state of each bead. */
type StatedBeads = Pick<GridPainterConfig, 'grid' | 'weaving' | 'weavingVisibility' | 'recording'>

/** The state index of each cell, row by row, or null while no bead is special. */
export function statesOfBeads(config: StatedBeads): Uint8Array | null {
  const { grid, weaving, weavingVisibility, recording } = config
  if (!weaving && !recording) return null
  const rows = rowCount(grid)
  const columns = columnCount(grid)
  const states = new Uint8Array(rows * columns)
  if (recording) {
    recording.steps.slice(0, recording.currentStepIndex + 1).forEach(({ indices }, step) => {
      const state = beadStates.indexOf(step < recording.currentStepIndex ? recorded : numbered)
      for (const index of indices) states[index] = state
    })
  } else if (weaving) {
    states.fill(beadStates.indexOf(waiting[weavingVisibility]))
    const { steps, currentStepIndex, currentRow } = weaving
    const first = firstStepOfCells(steps, rows * columns, columns)
    const done = beadStates.indexOf(woven[weavingVisibility])
    for (let cell = 0; cell < first.length; cell++) if (first[cell] < currentStepIndex) states[cell] = done
    const now = beadStates.indexOf(focused)
    for (const { row, column } of activeStepCells(weaving)) states[row * columns + column] = now
    // Without reading steps, progress is counted in whole rows.
    const wholeRow = currentRow * columns
    if (steps.length === 0) states.fill(beadStates.indexOf(focused), wholeRow, wholeRow + columns)
  }
  return states
}

const firstStepCache = new WeakMap<readonly WordChartStep[], Int32Array>()

/**
 * The first step that contains each cell. Cached per chart, so that thousands of steps are not searched for every bead.
 */
function firstStepOfCells(steps: readonly WordChartStep[], cells: number, columns: number): Int32Array {
  const found = firstStepCache.get(steps)
  if (found?.length === cells) return found
  const first = new Int32Array(cells).fill(steps.length)
  for (let index = steps.length - 1; index >= 0; index--) {
    for (const { row, column } of steps[index].positions) first[row * columns + column] = index
  }
  firstStepCache.set(steps, first)
  return first
}
