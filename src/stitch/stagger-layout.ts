import { largestGridSide } from '../basics/grid'
import { isRecord, readFlag, readMember } from '../basics/record-readers'
import type { StitchStyle } from './stitch-style'

/** Whole columns hang lower, or whole rows are pushed sideways. */
export type OffsetAxis = 'columns' | 'rows'

const offsetPhases = ['neg', 'zero', 'pos'] as const
export type OffsetPhase = (typeof offsetPhases)[number]

export const layoutVariants = [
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

export interface StaggerPattern {
  readonly axis: OffsetAxis
  /** Rows or columns that move together: 2 for a two-drop. */
  readonly groupSize: number
  readonly sequence: readonly OffsetPhase[]
  /** Count from the far end. */
  readonly reverse: boolean
}

export interface StaggerSegment {
  readonly start: number
  /** Inclusive; `toTheEnd` for a segment without an end. */
  readonly end: number
  readonly pattern: StaggerPattern
}

/** Which rows or columns of a design lie half a bead aside, and which family of pieces it belongs to. */
export interface StaggerLayout {
  readonly segments: readonly StaggerSegment[]
  readonly requiresEmptyCellLock: boolean
  readonly variant: LayoutVariant
  readonly herringboneReversed: boolean
}

export const toTheEnd = 2 ** 30

const alternating: readonly OffsetPhase[] = ['zero', 'pos']

/** No bead lies aside; the variant alone says what kind of piece it is. */
export function straightLayout(variant: LayoutVariant, details: Partial<StaggerLayout> = {}): StaggerLayout {
  return { segments: [], requiresEmptyCellLock: false, variant, herringboneReversed: false, ...details }
}

/** Every row or column from the first to the last follows the same cycle of phases. */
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

/** The layout that a design gets with a stitch style. Drops, ropes and the herringbone's tilt survive. */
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

/** What a design without any layout is drawn with. */
export function fallbackStaggerLayout(style: StitchStyle): StaggerLayout {
  return style === 'triangle' ? straightLayout('standard') : defaultStaggerLayout(style)
}

export function isStarVariant(variant: LayoutVariant): boolean {
  return variant.startsWith('warpedSquareStar')
}

/** Whether rows or columns lie aside, or null when none do. */
export function firstAxis(layout: StaggerLayout): OffsetAxis | null {
  return layout.segments[0]?.pattern.axis ?? null
}

/** How a cell lies: the first segment that covers its row or column decides. */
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

/**
 * The layout after so many rows or columns came at an end of the piece, or went when there are less than none: every
 * other line lies as it did, and so each bead keeps its neighbours.
 */
export function withLinesAtEnd(
  layout: StaggerLayout,
  axis: OffsetAxis,
  end: 'first' | 'last',
  lines: number,
): StaggerLayout {
  const moved = end === 'first' ? lines : 0
  const segments = layout.segments.map(({ start, end: last, pattern }) => {
    if (pattern.axis !== axis) return { start, end: last, pattern }
    const { sequence, reverse, groupSize } = pattern
    // Those who count from the other end count as before.
    const steps = reverse === (end === 'last') ? lines / Math.max(1, groupSize) : 0
    return {
      start: start === 0 ? 0 : Math.max(0, start + moved),
      end: last >= toTheEnd ? last : last + moved,
      pattern: { ...pattern, sequence: turnedSequence(sequence, steps) },
    }
  })
  return { ...layout, segments: segments.filter(({ end: last }) => last >= 0) }
}

function turnedSequence(sequence: readonly OffsetPhase[], steps: number): readonly OffsetPhase[] {
  const { length } = sequence
  const turn = length > 0 ? ((Math.round(steps) % length) + length) % length : 0
  return turn === 0 ? sequence : [...sequence.slice(length - turn), ...sequence.slice(0, length - turn)]
}

/** How far aside a bead lies, in beads. */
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

/** The layout as designs and working sessions store it. */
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

/** A stored layout, or null when it cannot be read. Thousands of segments would be searched for every bead. */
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

/** A missing list is empty; anything else that is no list is a fault. */
const readList = (value: unknown): readonly unknown[] | null =>
  value === undefined || value === null ? [] : Array.isArray(value) ? value : null
