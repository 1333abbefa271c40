import { clamp } from '../../basics/rounding'
import { firstAxis, type OffsetAxis } from '../../stitch/stagger-layout'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import { parseStepLabel } from './instruction-text'
import { groupsOfLines } from './line-groups'
import type { PlannedStep } from './step-model'

/**
 * A number and the rows or columns that share it. Beads that are offset down or to the right are half a line further.
 */
export interface NumberedLines {
  readonly number: number
  readonly first: number
  readonly last: number
}

/** The centre between the first and the last line. */
export const middleLine = ({ first, last }: NumberedLines) => (first + last) / 2

/** The smallest distance between two neighbouring numbers, in lines. */
export const smallestDistance = (lines: readonly NumberedLines[]) =>
  Math.min(...lines.slice(1).map((next, index) => middleLine(next) - middleLine(lines[index])))

export type ReadStep = Pick<PlannedStep, 'label' | 'positions'>

interface NumberingOptions {
  readonly steps?: readonly ReadStep[]
  /** Without numbers from `steps`, gives each line two numbers, because it is woven in two passes. */
  readonly hasPasses?: boolean
}

/** The first row of an earring's fringe, below its body. Null for other pieces. */
export function fringeStart({ staggerLayout, rows }: StitchGeometry): number | null {
  if (staggerLayout?.variant !== 'fringeEarring') return null
  const start = staggerLayout.segments[1]?.start ?? rows
  return start < rows ? start : null
}

/**
 * The numbers of all rows or columns, as they are used in the steps. Lines are counted from the first one when there
 * are no steps or the steps follow the other axis. The beads of a fringe are always counted from its top.
 */
export function lineNumbers(
  geometry: StitchGeometry,
  axis: OffsetAxis,
  { steps = [], hasPasses = false }: NumberingOptions = {},
): readonly NumberedLines[] {
  const end = (axis === 'rows' ? fringeStart(geometry) : null) ?? geometry[axis]
  const fringe = Array.from({ length: geometry[axis] - end }, (_, bead) => oneLine(end + bead, bead + 1))
  const groups = linesInGroups(geometry, axis, end)
  const across = axis === 'rows' ? 'columns' : 'rows'
  // A line with beads at two heights is read in two passes.
  const heights = firstAxisOf(geometry) === across ? groupsOfLines(geometry, across) : null
  const read = numbersInChart(axis, steps, heights)
  if (read.size > 0)
    return [...mergeEqualNumbers(heights ? sortedLines(read) : withEmptyLines(groups, read)), ...fringe]
  return [...(hasPasses ? groups.flatMap(bothPasses) : groups), ...fringe]
}

const firstAxisOf = ({ staggerLayout }: StitchGeometry) => staggerLayout && firstAxis(staggerLayout)
const oneLine = (line: number, number: number): NumberedLines => ({ number, first: line, last: line })

const bothPasses = ({ first }: NumberedLines) => [
  oneLine(first, 2 * first + 1),
  oneLine(first + 0.5, 2 * first + 2),
]

/** Lines that are woven together, counted from the first. The first group may have fewer lines. */
function linesInGroups(geometry: StitchGeometry, axis: OffsetAxis, end: number): NumberedLines[] {
  const together = firstAxisOf(geometry) === axis ? geometry.staggerLayout!.segments[0].pattern.groupSize : 1
  const size = clamp(together, 1, Math.max(1, end))
  const groupOf = size > 1 ? groupsOfLines(geometry, axis) : []
  const change = groupOf.findIndex((group) => group !== groupOf[0])
  const missing = change > 0 ? (size - (change % size)) % size : 0
  const groups: NumberedLines[] = []
  for (let start = -missing; start < end; start += size) {
    const last = Math.min(start + size, end) - 1
    groups.push({ number: groups.length + 1, first: Math.max(0, start), last })
  }
  return groups
}

const readLine = /^(r|c|fringe )(\d+)(?:-(\d+))?$/

/** The numbers by line. Those of offset beads are stored half a line further. */
function numbersInChart(axis: OffsetAxis, steps: readonly ReadStep[], heights: readonly number[] | null) {
  const numbers = new Map<number, number>()
  let strungRows: { readonly line: number; readonly second: number } | null = null
  for (const { label, positions } of steps) {
    const [, kind, first, second] = readLine.exec(parseStepLabel(label).row) ?? []
    // A step between two columns, as in a leaf, belongs to neither. The caller counts the columns instead.
    if (label.includes('->')) return new Map<number, number>()
    if (!kind || (kind === 'r') !== (axis === 'rows')) continue
    for (const { row, column } of positions) {
      const [line, cross] = axis === 'rows' ? [row, column] : [column, row]
      const isOffset = heights !== null && heights[cross] % 2 === 1
      numbers.set(line + (isOffset ? 0.5 : 0), Number((isOffset && second) || first))
      if (second) strungRows = { line, second: Number(second) }
    }
  }
  if (strungRows) swapStrungRows(numbers, strungRows.line, strungRows.second)
  return numbers
}

/**
 * The first two rows are strung together, and the third is attached to the second. When the third is above them, the
 * numbers of the first two must be swapped.
 */
function swapStrungRows(numbers: Map<number, number>, line: number, second: number): void {
  const [third = line] = [...numbers].find(([, number]) => number === second + 1) ?? []
  if (third >= line) return
  numbers.set(line, second)
  numbers.set(line + 0.5, second - 1)
}

const sortedLines = (numbers: ReadonlyMap<number, number>) =>
  [...numbers].sort(([a], [b]) => a - b).map(([line, number]) => oneLine(line, number))

/** Continues the count across lines without beads, because the thread passes them as well. */
function withEmptyLines(
  groups: readonly NumberedLines[],
  read: ReadonlyMap<number, number>,
): NumberedLines[] {
  const numbers = groups.map(({ first, last }) => read.get(first) ?? read.get(last))
  const known = numbers.filter((number) => number !== undefined)
  const onward = known[0] > known.at(-1)! ? -1 : 1
  const continueCount = (group: number, from: number, step: number) => {
    const before = numbers[from]
    if (numbers[group] !== undefined || before === undefined) return
    const next = before + step
    if (next > 0 && !numbers.includes(next)) numbers[group] = next
  }
  for (let group = 1; group < groups.length; group++) continueCount(group, group - 1, onward)
  for (let group = groups.length - 2; group >= 0; group--) continueCount(group, group + 1, -onward)
  return groups.flatMap((group, index) => {
    const number = numbers[index]
    return number === undefined ? [] : { ...group, number }
  })
}

/** Combines neighbouring lines with the same number. */
function mergeEqualNumbers(lines: readonly NumberedLines[]): NumberedLines[] {
  const groups: NumberedLines[] = []
  for (const line of lines) {
    const before = groups.at(-1)
    if (before?.number === line.number) groups[groups.length - 1] = { ...before, last: line.last }
    else groups.push(line)
  }
  return groups
}
