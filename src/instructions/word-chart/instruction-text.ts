import { type CellReference, columnCount, type Grid, rowCount } from '../../basics/grid'
import { isBead } from './bead-cells'
import { displayRuns, isReversedForDisplay, type StepDisplay, shownGroups } from './step-display'
import type { ColorRun, WordChartStep } from './step-model'

/** "A3", or "X1×3" when the letter itself ends in a digit. */
const runText = ({ letter, count }: ColorRun) => `${letter}${/\d$/.test(letter) ? '×' : ''}${count}`
const runsText = (runs: readonly ColorRun[]) => runs.map(runText).join(', ')
const arrowText = ({ direction }: WordChartStep) => (direction === 'right' ? '-->' : '<--')

/** "A3, B1", or "(A2) (A1, B1)" with the beads grouped as they are picked up. */
export function stepRunsText(step: WordChartStep, display: StepDisplay): string {
  const groups = shownGroups(step, display)
  return groups
    ? groups.map((runs) => `(${runsText(runs)})`).join(' ')
    : runsText(displayRuns(step, isReversedForDisplay(step, display)))
}

/** "--> R3 | A3, B1" */
export function stepText(step: WordChartStep, display: StepDisplay): string {
  return `${arrowText(step)} ${step.label && `${step.label} | `}${stepRunsText(step, display)}`
}

/** Splits a label into the text before the row and a short key for the row: "r4", "c3", "r1-2". */
export function parseStepLabel(label: string): { prefix: string; row: string } {
  const text = label.trim()
  const double = /^(\d+)\s*&\s*(\d+)\s*rows?/i.exec(text)
  if (double) return { prefix: '', row: `r${double[1]}-${double[2]}` }
  const line = /\b(rows?|r|c)\s*(\d+)(?:\s*[&-]\s*(?:rows?|r|c)?\s*(\d+))?/i.exec(text)
  if (!line) return { prefix: text, row: text.toLowerCase() }
  const [, word, first, second] = line
  const axis = word.toLowerCase().startsWith('c') ? 'c' : 'r'
  const prefix = text.slice(0, line.index).replace(/[\s·.:|-]+$/, '')
  return { prefix, row: `${axis}${first}${second ? `-${second}` : ''}` }
}

/** True for steps that join two parts of a row. They are highlighted. */
const isJoining = (label: string) => /pair|corner|hb|&/i.test(label)

function withoutPrefix(label: string, prefix: string): string {
  if (label === prefix) return ''
  return prefix && label.startsWith(prefix)
    ? label.slice(prefix.length).replace(/^\s*(?:[-.:|·]\s*)*/, '')
    : label
}

/** Combines all steps of a row in one line: "--> R1 A1, B1 | R1 C1". */
export function compactInstructionLines(steps: readonly WordChartStep[], display: StepDisplay): string[] {
  const lines: WordChartStep[][] = []
  let row = ''
  for (const step of steps) {
    const next = parseStepLabel(step.label).row
    if (lines.length > 0 && next === row) lines.at(-1)!.push(step)
    else lines.push([step])
    row = next
  }
  return lines.flatMap((line) => compactLine(line, display) ?? [])
}

function compactLine(line: readonly WordChartStep[], display: StepDisplay): string | null {
  const { prefix } = parseStepLabel(line[0].label)
  const heading = isJoining(prefix) ? '' : prefix
  const parts = line.map((step) => {
    const beads = stepRunsText(step, display)
    if (isJoining(step.label)) return beads && `**${beads}**`
    return [withoutPrefix(step.label.trim(), prefix), beads].filter(Boolean).join(' ')
  })
  const text = parts.filter(Boolean).join(' | ')
  if (!text && !heading) return null
  return `${arrowText(line[0])} ${heading}${heading && text ? ': ' : ''}${text}`
}

/** The first bead as displayed, for the start mark in the pattern. */
export function startBeadPosition(
  steps: readonly WordChartStep[],
  display: StepDisplay,
): CellReference | null {
  const first = steps.find(({ positions }) => positions.length > 0)
  if (!first) return null
  return (isReversedForDisplay(first, display) ? first.positions.at(-1) : first.positions[0]) ?? null
}

/** Converts a cell of an opened-out leaf to the grid of its design, where the back is below the front. */
export function leafStartOnDesignGrid(position: CellReference | null, grid: Grid): CellReference | null {
  if (!position || position.row >= Math.floor(rowCount(grid) / 2)) return null
  const { row, column } = position
  const columns = Array.from({ length: columnCount(grid) }, (_, column) => column)
  const lastOfFront = columns.findLast((column) => isBead(grid, row, column)) ?? -1
  if (column <= lastOfFront) return position
  const backRow = Math.floor(rowCount(grid) / 2) + 1 + row
  const back = columns.filter((column) => isBead(grid, backRow, column))[column - lastOfFront - 3]
  return back === undefined ? null : { row: backRow, column: back }
}
