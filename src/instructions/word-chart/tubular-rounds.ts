import type { Piece } from '../../stitch/piece'
import { lineGroups } from './line-groups'
import { doubleRowLabel } from './peyote-rows'
import { headingStep, type PlannedStep } from './step-model'

/**
 * Converts flat rows to the rounds of a tube. All rounds go in the same direction. After each, the needle steps up, so
 * that the next round begins one bead further.
 */
export function tubularRounds(piece: Piece, steps: readonly PlannedStep[]): PlannedStep[] {
  const groupOf = lineGroups(piece, 'columns')
  let lastStartGroup = -1
  return steps.flatMap((step, round) => {
    const { inReadingOrder, direction, positions, lineIndex } = step
    const beads = inReadingOrder && direction === 'left' ? positions.toReversed() : positions
    const start = Math.max(
      0,
      beads.findIndex(({ column }) => groupOf[column] > lastStartGroup),
    )
    if (step.label !== doubleRowLabel) lastStartGroup = groupOf[beads[start].column]
    const roundStep: PlannedStep = {
      ...step,
      direction: 'right',
      inReadingOrder: false,
      positions: start === 0 ? beads : [...beads.slice(start), ...beads.slice(0, start)],
      beadGroups: start === 0 ? step.beadGroups : [],
    }
    return round < 2 ? [roundStep] : [headingStep('Step Up', lineIndex), roundStep]
  })
}
