import { columnCount, type Grid } from '../../basics/grid'
import { isRecord, readInt, readJson } from '../../basics/record-readers'
import {
  type CustomInstructionStep,
  type CustomInstructions,
  type PlannedStep,
  plannedStep,
} from './step-model'

/** The steps that the user wrote down. Beads outside the grid are passed over, and so are steps without beads. */
export function recordedSteps({ steps }: CustomInstructions, grid: Grid): PlannedStep[] {
  const columns = columnCount(grid)
  return steps.flatMap(({ indices, label, rtl }, index) => {
    const beads = indices
      .map((place) => ({ row: Math.floor(place / columns), column: place % columns }))
      .filter(({ row, column }) => grid[row]?.[column] !== undefined)
    if (beads.length === 0) return []
    // Whoever touched the beads from right to left has listed them as the needle takes them.
    const inReadingOrder = rtl && beads.at(-1)!.column <= beads[0].column
    const name = label ?? `Step ${index + 1}`
    return [plannedStep(name, rtl ? 'left' : 'right', beads[0].row, beads, { inReadingOrder })]
  })
}

export function customInstructionsText({ rows, columns, steps }: CustomInstructions): string {
  const stored = steps.map(({ indices, label, rtl }) => ({
    indices,
    ...(label !== null && { label }),
    ...(rtl && { rtl }),
  }))
  return JSON.stringify({ rows, columns, steps: stored })
}

/** Recorded steps as a design stores them, or null when there are none that can be read. */
export function parseCustomInstructions(text: unknown): CustomInstructions | null {
  const stored = readJson(text)
  if (!isRecord(stored)) return null
  const steps = Array.isArray(stored.steps) ? stored.steps.filter(isRecord).map(readStep) : []
  return { rows: readInt(stored.rows, 0), columns: readInt(stored.columns, 0), steps }
}

function readStep({ indices, label, rtl }: Record<string, unknown>): CustomInstructionStep {
  return {
    indices: Array.isArray(indices)
      ? indices.map((index) => readInt(index, null)).filter((index) => index !== null)
      : [],
    label: label === undefined || label === null ? null : String(label),
    rtl: rtl === true,
  }
}
