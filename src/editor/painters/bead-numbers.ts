import { contrastColour, isEmptyBeadColor } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { perObject } from '../../basics/per-object'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { Canvas2d } from '../../ui/pictures/canvas'
import type { InstructionRecordingState } from '../state/instruction-recording'
import { paintText } from './canvas-text'
import { type PatternPlaces, visitBeads } from './pattern-places'
import type { QuarterTurns } from './quarter-turns'

/**
 * The position of each bead in the recorded order, up to the end of the current step. The keys are cell indices, row by
 * row.
 */
const pickingOrder = perObject(({ steps, currentStepIndex }: InstructionRecordingState) => {
  const picked = steps.slice(0, currentStepIndex + 1).flatMap(({ indices }) => indices)
  return new Map(picked.map((cell, index) => [cell, index + 1]))
})

const beadsBefore = ({ steps, currentStepIndex }: InstructionRecordingState) =>
  steps.slice(0, currentStepIndex).reduce((sum, { indices }) => sum + indices.length, 0)

interface RecordedGrid {
  readonly grid: Grid
  readonly recording: InstructionRecordingState
  readonly places: PatternPlaces
  readonly turns: QuarterTurns
}

/** While instructions are recorded, each bead shows its position in the order. */
export function paintBeadNumbers(
  canvas: Canvas2d,
  { grid, recording, places, turns }: RecordedGrid,
  area: Rect,
): void {
  const numbers = pickingOrder(recording)
  const done = beadsBefore(recording)
  const { cellWidth, cellHeight } = places.geometry
  const size = clamp(0.65 * Math.min(cellWidth, cellHeight), 0.3, 2.5)
  visitBeads(places, turns.unrotateRect(area), (row, column, x, y) => {
    const colour = grid[row]?.[column] ?? 0
    const number = numbers.get(row * recording.columns + column)
    if (number === undefined || isEmptyBeadColor(colour)) return
    const middle = turns.rotate({ x, y })
    // Finished beads are faded, so their numbers get the colour of the labels beside the pattern.
    const isDone = number <= done
    canvas.globalAlpha = isDone ? 138 / 255 : 1
    const textColour = isDone ? undefined : contrastColour(colour, 0.5)
    paintText(canvas, String(number), middle.x, middle.y, { size, weight: 700, colour: textColour })
  })
  canvas.globalAlpha = 1
}
