/** Whole columns hang lower, or whole rows are pushed sideways. */
export type OffsetAxis = 'columns' | 'rows'

export type OffsetPhase = 'neg' | 'zero' | 'pos'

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
