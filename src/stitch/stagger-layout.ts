import { largestGridSide } from '../basics/grid'
import { isRecord, readFlag, readMember } from '../basics/record-readers'
import type { StitchStyle } from './stitch-style'

/** Whole columns are shifted down, or whole rows sideways. */
export type OffsetAxis = 'columns' | 'rows'

export const offsetPhases = ['neg', 'zero', 'pos'] as const
export type OffsetPhase = (typeof offsetPhases)[number]

const layoutVariants = [
  'standard',
  'triangle',
  'leafEarring',
  'russianLeafEarring',
  'fringeEarring',
  'ornament',
  'custom',
  'herringbone',
  'rope',
  'warpedSquare',
  'warpedSquareStar',
  'warpedSquareStar5Pin',
  'warpedSquareStar6Pin',
  'loomV',
] as const

export type LayoutVariant = (typeof layoutVariants)[number]

interface StaggerPattern {
  readonly axis: OffsetAxis
  /** The number of rows or columns that are shifted together: 2 for a two-drop. */
  readonly groupSize: number
  readonly sequence: readonly OffsetPhase[]
  /** Counted from the last row or column. */
  readonly reverse: boolean
}

interface StaggerSegment {
  readonly start: number
  /** Inclusive. `toTheEnd` stands for a segment without an end. */
  readonly end: number
  readonly pattern: StaggerPattern
}

/** Which rows or columns are shifted by half a bead, and which family of pieces the design belongs to. */
export interface StaggerLayout {
  readonly segments: readonly StaggerSegment[]
  readonly requiresEmptyCellLock: boolean
  readonly variant: LayoutVariant
  readonly herringboneReversed: boolean
}

export const toTheEnd = 2 ** 30

const alternating: readonly OffsetPhase[] = ['zero', 'pos']

/** A layout without shifted beads; only the variant tells the kind of piece. */
export function straightLayout(variant: LayoutVariant, details: Partial<StaggerLayout> = {}): StaggerLayout {
  return { segments: [], requiresEmptyCellLock: false, variant, herringboneReversed: false, ...details }
}

/** Every row or column follows the same cycle of phases. */
export function staggeredLayout(
  axis: OffsetAxis,
  pattern: Partial<StaggerPattern> = {},
  details: Partial<StaggerLayout> = {},
): StaggerLayout {
  const cycle = { axis, groupSize: 1, sequence: alternating, reverse: false, ...pattern }
  return {
    ...straightLayout('standard'),
    segments: [{ start: 0, end: toTheEnd, pattern: cycle }],
    ...details,
  }
}

export const ropeLayout = staggeredLayout('rows', {}, { variant: 'rope', requiresEmptyCellLock: true })
export const ornamentLayout = staggeredLayout('columns', {}, { variant: 'ornament' })

/**
 * The layout that a design gets when its stitch style changes. Drop count, ropes and the herringbone's tilt are kept.
 */
export function defaultStaggerLayout(style: StitchStyle, existing?: StaggerLayout | null): StaggerLayout {
  const keptGroupSize = (axis: OffsetAxis) => {
    const pattern = existing?.segments[0]?.pattern
    return pattern?.axis === axis ? Math.max(1, pattern.groupSize) : 1
  }
  switch (style) {
    case 'loom':
      return straightLayout('standard')
    case 'peyote':
      return staggeredLayout('columns', { groupSize: keptGroupSize('columns') })
    case 'brick':
      return staggeredLayout('rows', { groupSize: keptGroupSize('rows') })
    case 'triangle':
      return straightLayout('triangle')
    case 'crochet':
      return existing?.variant === 'rope' ? ropeLayout : ornamentLayout
    case 'herringbone':
      return straightLayout('herringbone', { herringboneReversed: existing?.herringboneReversed ?? false })
    case 'warpedSquare':
      return straightLayout('warpedSquare')
  }
}

/** The layout for drawing a design that has none. */
export function fallbackStaggerLayout(style: StitchStyle): StaggerLayout {
  return style === 'triangle' ? straightLayout('standard') : defaultStaggerLayout(style)
}

export function isStarVariant(variant: LayoutVariant): boolean {
  return variant.startsWith('warpedSquareStar')
}

/** Whether rows or columns are shifted; null when neither are. */
export function firstAxis(layout: StaggerLayout): OffsetAxis | null {
  return layout.segments[0]?.pattern.axis ?? null
}

/** The shift of a cell. The first segment that covers its row or column decides. */
export function phaseAt(
  layout: StaggerLayout,
  row: number,
  column: number,
  rows: number,
  columns: number,
): OffsetPhase {
  for (const { start, end, pattern } of layout.segments) {
    const byRows = pattern.axis === 'rows'
    const position = byRows ? row : column
    if (position < start || position > end) continue
    const { sequence, reverse } = pattern
    if (sequence.length === 0) return 'zero'
    const counted = reverse ? (byRows ? rows : columns) - position - 1 : position
    const group = Math.trunc(counted / Math.max(1, pattern.groupSize)) % sequence.length
    return sequence[group < 0 ? group + sequence.length : group]
  }
  return 'zero'
}

/** Rows or columns that are inserted before the line with this index, or removed from it on. */
export interface LineChange {
  readonly axis: OffsetAxis
  readonly at: number
  /** Negative when lines are removed. */
  readonly lines: number
  readonly count: number
}

/**
 * The layout after lines were inserted or removed. At an end of the piece, and in a segment that is followed by another
 * one, the remaining lines keep their phase, so that each bead keeps its neighbours. Elsewhere the cycle of the stitch
 * continues.
 */
export function withLinesChanged(layout: StaggerLayout, change: LineChange): StaggerLayout {
  const { axis, at, lines, count } = change
  const part = layout.segments.find(
    ({ start, end, pattern }) => pattern.axis === axis && start <= at && at <= end && end < toTheEnd,
  )
  // A segment never vanishes: the next line takes the place of its last one.
  if (part && part.end - part.start + 1 + lines <= 0) {
    return withLinesChanged(layout, { ...change, at: part.end + 1 })
  }
  const isAtEnd = at + Math.max(0, -lines) >= count
  const segments = layout.segments.map((segment) => {
    const { start, end, pattern } = segment
    if (pattern.axis !== axis) return segment
    if (layout.variant === 'custom' && pattern.sequence.length >= count) {
      return { ...segment, pattern: { ...pattern, sequence: customSequence(pattern, change) } }
    }
    const movedLines = isAtEnd ? 0 : lines
    return {
      start: start > at ? start + movedLines : start,
      end: end >= at && end < toTheEnd ? end + movedLines : end,
      pattern: rotatedPattern(pattern, mustShiftPhases(segment, at, isAtEnd) ? lines : 0),
    }
  })
  return { ...layout, segments }
}

/** Whether the lines after the change would get another phase although they must keep theirs. */
function mustShiftPhases({ start, end, pattern }: StaggerSegment, at: number, isAtEnd: boolean): boolean {
  if (pattern.reverse) return isAtEnd || end < at
  return !isAtEnd && end >= at && (at === 0 || start > at || end < toTheEnd)
}

/** In a layout that was drawn line by line, each line has an entry of its own. */
function customSequence({ sequence }: StaggerPattern, { at, lines }: LineChange): readonly OffsetPhase[] {
  if (lines < 0) return sequence.toSpliced(at, -lines)
  const phase = at === 0 ? sequence.at(-1)! : sequence[at % sequence.length]
  return sequence.toSpliced(at, 0, ...Array<OffsetPhase>(lines).fill(phase))
}

function rotatedPattern(pattern: StaggerPattern, lines: number): StaggerPattern {
  const { sequence, groupSize } = pattern
  const { length } = sequence
  const steps = Math.round(lines / Math.max(1, groupSize))
  const shift = length > 0 ? ((steps % length) + length) % length : 0
  if (shift === 0) return pattern
  return { ...pattern, sequence: [...sequence.slice(length - shift), ...sequence.slice(0, length - shift)] }
}

/** The shift in beads. */
export function staggerOffset(phase: OffsetPhase): number {
  return phase === 'pos' ? 0.5 : phase === 'neg' ? -0.35 : 0
}

interface StoredSegment {
  start: number
  end: number
  axis: OffsetAxis
  groupSize: number
  sequence: OffsetPhase[]
  reverse: boolean
}

interface StoredLayout {
  segments: StoredSegment[]
  requiresEmptyCellLock: boolean
  variant: LayoutVariant
  herringboneReversed?: true
}

/** The layout in the form that designs and working sessions store. */
export function layoutToJson(layout: StaggerLayout): StoredLayout {
  return {
    segments: layout.segments.map(({ start, end, pattern: { axis, groupSize, sequence, reverse } }) => ({
      start,
      end,
      axis,
      groupSize,
      sequence: [...sequence],
      reverse,
    })),
    requiresEmptyCellLock: layout.requiresEmptyCellLock,
    variant: layout.variant,
    ...(layout.herringboneReversed && { herringboneReversed: true as const }),
  }
}

/**
 * Parses a stored layout; null when it is unreadable. The number of segments is limited, because they are searched for
 * every bead.
 */
export function layoutFromJson(stored: unknown): StaggerLayout | null {
  if (!isRecord(stored)) return null
  const segments = readList(stored.segments)?.map(readSegment)
  if (!segments?.every((segment) => segment !== null) || segments.length > largestGridSide) return null
  const variant = readMember(layoutVariants, stored.variant, 'standard')
  return {
    segments,
    requiresEmptyCellLock:
      readFlag(stored.requiresEmptyCellLock) || variant === 'rope' || isStarVariant(variant),
    variant,
    herringboneReversed: readFlag(stored.herringboneReversed),
  }
}

function readSegment(stored: unknown): StaggerSegment | null {
  if (!isRecord(stored)) return null
  const { start, end, axis, groupSize, reverse } = stored
  const sequence = readList(stored.sequence)
  if (!isInteger(start) || !isInteger(end) || !isInteger(groupSize) || typeof axis !== 'string' || !sequence)
    return null
  return {
    start,
    end,
    pattern: {
      axis: axis === 'rows' ? 'rows' : 'columns',
      groupSize,
      sequence: sequence.map((phase) => readMember(offsetPhases, phase, 'zero')),
      reverse: readFlag(reverse),
    },
  }
}

const isInteger = (value: unknown): value is number => Number.isInteger(value)

/** A missing list is empty; any other value that is no list makes the layout unreadable. */
const readList = (value: unknown): readonly unknown[] | null =>
  value === undefined || value === null ? [] : Array.isArray(value) ? value : null
