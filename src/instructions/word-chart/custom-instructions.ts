import { columnCount, type Grid } from '../../basics/grid'
import { isRecord, readInt, readJson } from '../../basics/record-readers'
import {
  type CustomInstructionStep,
  type CustomInstructions,
  type PlannedStep,
  plannedStep,
} from './step-model'

/** Converts recorded steps. Skips beads outside the grid and steps without beads. */
export function recordedSteps({ steps }: CustomInstructions, grid: Grid): PlannedStep[] {
  const columns = columnCount(grid)
  return steps.flatMap(({ indices, label, rtl }, index) => {
    const beads = indices
      .map((place) => ({ row: Math.floor(place / columns), column: place % columns }))
      .filter(({ row, column }) => grid[row]?.[column] !== undefined)
    if (beads.length === 0) return []
    // Beads that the user tapped from right to left are already in the order of picking up.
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

/** Reads the recorded steps of a stored design. Returns null when they are missing or unreadable. */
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
