/*
 * Defines the layouts shared by templates and outlines, as constants where nothing varies and as
 * functions where a drop count, axis or brick height does. The ones with `requiresEmptyCellLock`
 * belong to pieces that fill only part of their grid, and `layoutOutline` returns null for a
 * layout without that flag.
 */
import {
  defaultStaggerLayout,
  type OffsetAxis,
  type OffsetPhase,
  phaseAt,
  type StaggerLayout,
  staggeredLayout,
  straightLayout,
  toTheEnd,
} from '../stagger-layout'

export const triangleLayout = straightLayout('triangle')
export const warpedSquareLayout = straightLayout('warpedSquare')
export const herringboneLayout = defaultStaggerLayout('herringbone')
export const symmetricalStarLayout = straightLayout('warpedSquareStar', { requiresEmptyCellLock: true })
export const star5PinLayout = straightLayout('warpedSquareStar5Pin', { requiresEmptyCellLock: true })
export const star6PinLayout = straightLayout('warpedSquareStar6Pin', { requiresEmptyCellLock: true })
export const loomVLayout = straightLayout('loomV', { requiresEmptyCellLock: true })

export const leafEarringLayout = staggeredLayout(
  'columns',
  {},
  { variant: 'leafEarring', requiresEmptyCellLock: true },
)
export const russianLeafLayout = staggeredLayout(
  'rows',
  {},
  { variant: 'russianLeafEarring', requiresEmptyCellLock: true },
)

export const peyoteDropLayout = (drops: number) => staggeredLayout('columns', { groupSize: drops })
export const brickDropLayout = (drops: number) => staggeredLayout('rows', { groupSize: drops })

export const gourdLayout = (axis: OffsetAxis) => staggeredLayout(axis, { sequence: ['pos', 'zero', 'neg'] })

/**
 * Three alternating rows followed by four unshifted ones; `layout-catalogue.ts` recognises this
 * layout by its seven phases together with a group size of 1.
 */
const brickThenLoom: readonly OffsetPhase[] = ['pos', 'zero', 'pos', 'zero', 'zero', 'zero', 'zero']
export const brick3on4Layout = staggeredLayout('rows', { sequence: brickThenLoom })

/** Rows of brick stitch with strands of beads hanging from the last one. */
export function fringeLayout(drops: number, brickRows: number, startsShifted = false): StaggerLayout {
  const sequence: readonly OffsetPhase[] = startsShifted ? ['pos', 'zero'] : ['zero', 'pos']
  const brick = staggeredLayout('rows', { groupSize: drops, sequence })
  const [{ pattern }] = brick.segments
  // The strands keep the phase of the last brick row, so they hang straight below it. With one
  // drop and ten brick rows starting at zero, row 9 is pos, and so is the whole fringe.
  // `brickRows` must be at least 1 for that row to exist.
  const lastPhase = phaseAt(brick, brickRows - 1, 0, brickRows, 1)
  return {
    ...brick,
    variant: 'fringeEarring',
    segments: [
      { start: 0, end: brickRows - 1, pattern },
      { start: brickRows, end: toTheEnd, pattern: { ...pattern, groupSize: 1, sequence: [lastPhase] } },
    ],
  }
}
