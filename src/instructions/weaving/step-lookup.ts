import type { CellReference } from '../../basics/grid'
import { firstBeadPicked, type StepDisplay } from '../word-chart/step-display'
import type { WordChartStep } from '../word-chart/step-model'

export const firstStepRow = (steps: readonly WordChartStep[]) => steps[0]?.lineIndex ?? 0

/** The index of the first step of a row. Without one, the first step of a later row, else 0; -1 without steps. */
export function stepIndexForRow(steps: readonly WordChartStep[], row: number): number {
  const onRow = steps.findIndex(({ lineIndex }) => lineIndex === row)
  const onLaterRow = onRow < 0 ? steps.findIndex(({ lineIndex }) => lineIndex >= row) : onRow
  return steps.length === 0 ? -1 : Math.max(0, onLaterRow)
}

/**
 * The weaver's position. It refers to a bead and not to a step, so it stays valid when the steps are generated anew.
 */
export interface PlaceInPiece {
  /** The next bead to pick up. */
  readonly bead: CellReference
  /** The number of earlier steps with the same bead. The layers of an open triangle share beads. */
  readonly earlierSteps: number
  /** The number of headings between the current step and the step with the bead. */
  readonly headingsBefore: number
}

const hasBead = (step: WordChartStep, { row, column }: CellReference) =>
  step.positions.some((bead) => bead.row === row && bead.column === column)

export function placeOfStep(
  steps: readonly WordChartStep[],
  index: number,
  display: StepDisplay,
): PlaceInPiece | null {
  const next = steps.findIndex(({ positions }, place) => place >= index && positions.length > 0)
  const bead = steps[next] && firstBeadPicked(steps[next], display)
  if (!bead) return null
  const earlierSteps = steps.slice(0, next).filter((step) => hasBead(step, bead)).length
  return { bead, earlierSteps, headingsBefore: next - index }
}

/** The index of the step to continue with, or 0 when no step has the bead. */
export function stepAtPlace(steps: readonly WordChartStep[], place: PlaceInPiece | null): number {
  if (!place) return 0
  const found = [...steps.keys()].filter((index) => hasBead(steps[index], place.bead))
  let index = found[place.earlierSteps] ?? found[0] ?? 0
  for (let left = place.headingsBefore; left > 0 && steps[index - 1]?.positions.length === 0; left--) index--
  return index
}
