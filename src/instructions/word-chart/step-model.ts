import type { Argb } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'

/** Beads of one colour in a row. */
export interface ColorRun {
  readonly letter: string
  readonly count: number
  readonly color: Argb
}

export type StepDirection = 'left' | 'right' | 'up' | 'down'

/** One reading step: the beads to pick up, or a heading alone. */
export interface WordChartStep {
  readonly label: string
  readonly colorRuns: readonly ColorRun[]
  readonly direction: StepDirection
  /** The row or column that it is read from; -1 where there is none. */
  readonly lineIndex: number
  /** Where in its line a step begins that was cut from it. */
  readonly startOffset: number
  readonly beadCount: number
  /** The cell of each bead, in the order of the runs. */
  readonly positions: readonly CellReference[]
  /** How many beads the needle takes at once. */
  readonly beadGroups: readonly number[]
  /** The beads of a leftward step are listed from right to left. */
  readonly inReadingOrder: boolean
}

/** A step that does not know yet which colours its beads have. */
export type PlannedStep = Omit<WordChartStep, 'colorRuns' | 'beadCount'>

/** Beads in the order of the chart, or a heading where there are none. */
export function plannedStep(
  label: string,
  direction: StepDirection,
  lineIndex: number,
  positions: readonly CellReference[],
  details: Partial<PlannedStep> = {},
): PlannedStep {
  return {
    label,
    direction,
    lineIndex,
    startOffset: 0,
    positions,
    beadGroups: [],
    inReadingOrder: false,
    ...details,
  }
}

export const headingStep = (label: string, lineIndex = -1) => plannedStep(label, 'right', lineIndex, [])

/** Steps that the user wrote down for a grid of this size. */
export interface CustomInstructions {
  readonly rows: number
  readonly columns: number
  readonly steps: readonly CustomInstructionStep[]
}

export interface CustomInstructionStep {
  /** Row × columns + column, in the order of picking up. */
  readonly indices: readonly number[]
  readonly label: string | null
  readonly rtl: boolean
}
