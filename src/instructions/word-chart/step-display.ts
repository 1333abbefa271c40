import type { CellReference } from '../../basics/grid'
import type { ColorRun, WordChartStep } from './step-model'

/** How steps are displayed. The screen and each document have their own settings. */
export interface StepDisplay {
  /**
   * Lists the beads of all rows from left to right in the order of picking up. If false, leftward rows are shown as
   * they lie on the table.
   */
  readonly classicReadingMode: boolean
  readonly stepSize: number
  /** Shows beads in groups as they are picked up. */
  readonly pickupGrouping: boolean
}

/** Whether the beads of a step must be reversed. Steps with a limited size are already listed as displayed. */
export function isReversedForDisplay(step: WordChartStep, display: StepDisplay): boolean {
  const { classicReadingMode, stepSize } = display
  return step.direction === 'left' && step.inReadingOrder !== classicReadingMode && stepSize <= 0
}

export function displayRuns(step: WordChartStep, isReversed: boolean): readonly ColorRun[] {
  return isReversed ? step.colorRuns.toReversed() : step.colorRuns
}

/** The groups of beads that are picked up at once. Null when beads are listed colour by colour. */
export function shownGroups(
  step: WordChartStep,
  display: StepDisplay,
): readonly (readonly ColorRun[])[] | null {
  if (!display.pickupGrouping || display.stepSize > 0 || step.beadGroups.length === 0) return null
  return pickupGroupRuns(step, isReversedForDisplay(step, display))
}

function pickupGroupRuns(step: WordChartStep, isReversed: boolean): readonly (readonly ColorRun[])[] {
  const runs = displayRuns(step, isReversed)
  const sizes = isReversed ? step.beadGroups.toReversed() : step.beadGroups
  const isWhole = sizes.length > 0 && sizes.reduce((sum, size) => sum + size, 0) === step.beadCount
  if (!isWhole) return [runs]

  const rest = runs.map((run) => ({ ...run }))
  return sizes
    .filter((size) => size > 0)
    .map((size) => {
      const group: ColorRun[] = []
      for (let missing = size; missing > 0; ) {
        const run = rest[0]
        const count = Math.min(missing, run.count)
        group.push({ ...run, count })
        missing -= count
        run.count -= count
        if (run.count === 0) rest.shift()
      }
      return group
    })
}

/** The bead that is picked up first. */
export function firstBeadPicked(step: WordChartStep, display: StepDisplay): CellReference | undefined {
  const isFirstAtLeft = display.stepSize > 0 ? display.classicReadingMode : step.inReadingOrder
  return step.direction === 'left' && !isFirstAtLeft ? step.positions.at(-1) : step.positions[0]
}
