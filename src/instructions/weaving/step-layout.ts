import { type StepDisplay, shownGroups } from '../word-chart/step-display'
import type { ColorRun, WordChartStep } from '../word-chart/step-model'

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

/** An arrow with the heading of its step below, in pixels. The style sheet says the same. */
interface HeadingLook {
  readonly letter: number
  readonly line: number
  readonly arrow: number
}

export const cardHeading: HeadingLook = { letter: 9.5, line: 17.6, arrow: 36 }
export const listHeading: HeadingLook = { letter: 8, line: 14.3, arrow: 24 }

/** Room for the longest word of the headings, so that the first bead always stands in the same place. */
export function headingWidthOf(steps: readonly WordChartStep[], { letter }: HeadingLook): number {
  const words = new Set(steps.filter(({ positions }) => positions.length > 0).flatMap(wordsOfLabel))
  const longest = Math.max(0, ...[...words].map((word) => word.length))
  return Math.min(110, Math.max(50, Math.ceil(longest * letter)))
}

const wordsOfLabel = ({ label }: WordChartStep) => label.trim().split(/\s+|(?<=-)/)

/** Lines that a heading takes where so many letters stand in one. */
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

/** The room for a step, in pixels, and how large its letters are. */
interface LineRoom {
  /** Beside the arrow. */
  readonly width: number
  readonly textSize: number
  readonly headingWidth: number
  readonly heading: HeadingLook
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

/** Of words that stand in place of beads, in widths of a letter's height. */
const words = { letter: 0.58, line: 1.2 }

/** The beads, or what a step says in their place. */
function heightOfContent(step: WordChartStep, room: LineRoom, display: StepDisplay): number {
  const { width, textSize } = room
  const lines =
    step.positions.length > 0
      ? linesOfStep(step, room, display) * lineHeight
      : linesOfHeading(step, Math.max(1, Math.floor(width / textSize / words.letter))) * words.line
  return Math.ceil(lines * textSize)
}

/** How high a step stands, in pixels: its beads, or the heading beside them. */
export function heightOfStep(step: WordChartStep, room: LineRoom, display: StepDisplay): number {
  const { arrow, letter, line } = room.heading
  const lines = step.positions.length > 0 ? linesOfHeading(step, Math.floor(room.headingWidth / letter)) : 0
  return Math.max(heightOfContent(step, room, display), Math.ceil(arrow + lines * line))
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
  while (textSize > smallestText && heightOfContent(step, { ...room, textSize }, display) > height) textSize--
  return textSize
}
