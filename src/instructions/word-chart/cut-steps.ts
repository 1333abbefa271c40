import type { PlannedStep } from './step-model'

/**
 * Splits steps into parts of at most `limit` beads, in the order of picking up. The beads of leftward steps are then
 * listed as the reading mode displays them. With a limit of 0, steps stay whole, and `isReversedForDisplay` tells later
 * whether to reverse them.
 */
export function cutSteps(
  steps: readonly PlannedStep[],
  limit: number,
  isClassic: boolean,
): readonly PlannedStep[] {
  if (limit < 1) return steps
  return steps.flatMap((step) => {
    const { positions, direction, inReadingOrder, startOffset } = step
    const isLeftward = direction === 'left'
    const picked = isLeftward && !inReadingOrder ? positions.toReversed() : positions
    const shown = (beads: PlannedStep['positions']) => (isLeftward && !isClassic ? beads.toReversed() : beads)
    if (positions.length <= limit) return [{ ...step, positions: shown(picked) }]

    const pieces: PlannedStep[] = []
    for (let start = 0; start < picked.length; start += limit) {
      pieces.push({
        ...step,
        startOffset: startOffset + start,
        positions: shown(picked.slice(start, start + limit)),
        beadGroups: [],
      })
    }
    return pieces
  })
}
