import { type StepDisplay, shownGroups } from '../word_chart/step-display'
import type { ColorRun, WordChartStep } from '../word_chart/step-model'

/** Of a bead's box, in widths of a letter's height. The style sheet says the same. */
const lineHeight = 1.55

/** Beads stand in columns: as wide as the widest of their step. */
export function columnWidth(runs: readonly ColorRun[]): number {
  let [letters, digits] = [1, 1]
  for (const { letter, count } of runs) {
    letters = Math.max(letters, letter.length)
    digits = Math.max(digits, String(count).length)
  }
  return 0.75 * letters + Math.max(1.3, 0.6 * digits + 0.5) + 0.2
}

/** The room beside the arrow, in pixels, and how large the letters are. */
export interface LineRoom {
  readonly width: number
  readonly textSize: number
}

function linesOfStep(step: WordChartStep, { width, textSize }: LineRoom, display: StepDisplay): number {
  const room = width / textSize
  const groups = shownGroups(step, display)
  if (!groups) {
    const perLine = Math.max(1, Math.floor(room / columnWidth(step.colorRuns)))
    return Math.max(1, Math.ceil(step.colorRuns.length / perLine))
  }
  let [lines, used] = [1, 0]
  for (const runs of groups) {
    const length = runs.reduce((sum, run) => sum + columnWidth([run]), 0.65)
    if (used > 0 && used + length > room) {
      lines++
      used = 0
    }
    used += length
  }
  return lines
}

/** How high the beads of a step stand, in pixels. */
export function heightOfStep(step: WordChartStep, room: LineRoom, display: StepDisplay): number {
  return Math.ceil(linesOfStep(step, room, display) * lineHeight * room.textSize)
}

/** The height that nine of ten steps need: the card keeps it, so that nothing jumps. */
export function usualHeight(steps: readonly WordChartStep[], room: LineRoom, display: StepDisplay): number {
  const heights = steps.map((step) => heightOfStep(step, room, display)).sort((a, b) => a - b)
  return heights[Math.ceil(0.9 * heights.length) - 1] ?? 0
}

const smallestText = 20

/** Letters in which a long step still fits. Those that the weaver chose smaller stay. */
export function fittedTextSize(
  step: WordChartStep,
  room: LineRoom,
  height: number,
  display: StepDisplay,
): number {
  let { textSize } = room
  while (textSize > smallestText && heightOfStep(step, { ...room, textSize }, display) > height) textSize--
  return textSize
}
