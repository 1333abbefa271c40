import { type StepDisplay, shownGroups } from '../word-chart/step-display'
import type { ColorRun, WordChartStep } from '../word-chart/step-model'

/** The height of a line of beads, in em. Must match the style sheet. */
const beadLineHeight = 1.55

/** The width of a column of beads, in em. All columns of a step are as wide as its widest bead needs. */
export function columnWidth(runs: readonly ColorRun[]): number {
  let [letters, digits] = [1, 1]
  for (const { letter, count } of runs) {
    letters = Math.max(letters, letter.length)
    digits = Math.max(digits, String(count).length)
  }
  return 0.75 * letters + Math.max(1.3, 0.6 * digits + 0.5) + 0.2
}

/** Sizes of the arrow and the step's label below it, in pixels. Must match the style sheet. */
interface HeadingSizes {
  readonly letterWidth: number
  readonly lineHeight: number
  readonly arrowHeight: number
}

export const cardHeading: HeadingSizes = { letterWidth: 9.5, lineHeight: 17.6, arrowHeight: 36 }
export const listHeading: HeadingSizes = { letterWidth: 8, lineHeight: 14.3, arrowHeight: 24 }

/**
 * The width for the longest word of all labels, in pixels. It is the same for all steps, so that the first bead never
 * moves.
 */
export function headingWidthOf(steps: readonly WordChartStep[], { letterWidth }: HeadingSizes): number {
  const words = new Set(steps.filter(({ positions }) => positions.length > 0).flatMap(wordsOfLabel))
  const longest = Math.max(0, ...[...words].map((word) => word.length))
  return Math.min(110, Math.max(50, Math.ceil(longest * letterWidth)))
}

const wordsOfLabel = ({ label }: WordChartStep) => label.trim().split(/\s+|(?<=-)/)

/** The number of lines that a label takes when this many letters fit into one. */
function linesOfHeading(step: WordChartStep, letters: number): number {
  let [lines, used] = [1, 0]
  for (const { length } of wordsOfLabel(step)) {
    if (used > 0 && used + 1 + length > letters) {
      lines++
      used = 0
    }
    lines += Math.ceil(length / letters) - 1
    used += length + 1
  }
  return lines
}

/** The available space for a step and its text size, in pixels. */
interface LineRoom {
  /** The width beside the arrow. */
  readonly width: number
  readonly textSize: number
  readonly headingWidth: number
  readonly heading: HeadingSizes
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

/** Sizes of a heading that is shown in place of beads, in em. */
const headingInEm = { letterWidth: 0.58, lineHeight: 1.2 }

/** The height of the beads, or of the heading of a step without beads. In pixels. */
function heightOfContent(step: WordChartStep, room: LineRoom, display: StepDisplay): number {
  const { width, textSize } = room
  const lines =
    step.positions.length > 0
      ? linesOfStep(step, room, display) * beadLineHeight
      : linesOfHeading(step, Math.max(1, Math.floor(width / textSize / headingInEm.letterWidth))) *
        headingInEm.lineHeight
  return Math.ceil(lines * textSize)
}

/** The height of a step in pixels: its beads or the label beside them, whichever is higher. */
export function heightOfStep(step: WordChartStep, room: LineRoom, display: StepDisplay): number {
  const { arrowHeight, letterWidth, lineHeight } = room.heading
  const lines =
    step.positions.length > 0 ? linesOfHeading(step, Math.floor(room.headingWidth / letterWidth)) : 0
  return Math.max(heightOfContent(step, room, display), Math.ceil(arrowHeight + lines * lineHeight))
}

/** The height in which nine out of ten steps fit. The card keeps it, so that the layout does not jump. */
export function usualHeight(steps: readonly WordChartStep[], room: LineRoom, display: StepDisplay): number {
  const heights = steps.map((step) => heightOfStep(step, room, display)).sort((a, b) => a - b)
  return heights[Math.ceil(0.9 * heights.length) - 1] ?? 0
}

const minTextSize = 20

/** The largest text size in which a long step fits, but at least 20 px. A smaller size chosen by the weaver is kept. */
export function fittedTextSize(
  step: WordChartStep,
  room: LineRoom,
  height: number,
  display: StepDisplay,
): number {
  let { textSize } = room
  while (textSize > minTextSize && heightOfContent(step, { ...room, textSize }, display) > height) textSize--
  return textSize
}
