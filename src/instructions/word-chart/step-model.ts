import type { Argb } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'

/** Consecutive beads of one colour. */
export interface ColorRun {
  readonly letter: string
  readonly count: number
  readonly color: Argb
}

export type StepDirection = 'left' | 'right' | 'up' | 'down'

/** One reading step: beads to pick up, or only a heading. */
export interface WordChartStep {
  readonly label: string
  readonly colorRuns: readonly ColorRun[]
  readonly direction: StepDirection
  /** The row or column that the step belongs to; -1 without one. */
  readonly lineIndex: number
  /** The offset within the line, when a line is split into several steps. */
  readonly startOffset: number
  readonly beadCount: number
  /** The cells of the beads, in the same order as `colorRuns`. */
  readonly positions: readonly CellReference[]
  /** The sizes of the groups that are picked up at once. Empty when there are none. */
  readonly beadGroups: readonly number[]
  /**
   * True when a leftward step lists its beads in the order of picking up, false when it lists them from left to right.
   * Ignored for steps with a limited size, see `cutSteps`.
   */
  readonly inReadingOrder: boolean
}

/** A step before the colours are added. */
export type PlannedStep = Omit<WordChartStep, 'colorRuns' | 'beadCount'>

/** A step with beads, or a heading when `positions` is empty. */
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

/** Steps that the user recorded for a grid of this size. */
export interface CustomInstructions {
  readonly rows: number
  readonly columns: number
  readonly steps: readonly CustomInstructionStep[]
}

export interface CustomInstructionStep {
  /** Row × columns + column of each bead, in the order in which the user tapped them. */
  readonly indices: readonly number[]
  readonly label: string | null
  readonly rtl: boolean
}
