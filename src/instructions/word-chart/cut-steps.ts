import type { PlannedStep } from './step-model'

/**
 * Steps of at most so many beads, cut in the order of picking up. The beads of a leftward step are then listed as
 * the reading mode shows them. With a limit of 0 steps stay whole, and are turned when they are shown.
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
