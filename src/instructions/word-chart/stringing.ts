import type { Argb } from '../../basics/argb'
import type { WordChartStep } from './step-model'

/** Consecutive beads of one colour on the thread. */
export interface StringingEntry {
  readonly color: Argb
  readonly letter: string
  readonly count: number
}

/**
 * The order in which the beads are strung. Expects whole steps, because split ones may list their beads in another
 * order.
 */
export function stringingSequence(steps: readonly WordChartStep[]): StringingEntry[] {
  const thread: { color: Argb; letter: string; count: number }[] = []
  for (const { direction, inReadingOrder, colorRuns } of steps) {
    const isReversed = direction === 'left' && !inReadingOrder
    for (const run of isReversed ? colorRuns.toReversed() : colorRuns) {
      const last = thread.at(-1)
      if (last?.color === run.color) last.count += run.count
      else thread.push({ ...run })
    }
  }
  return thread
}
