/*
 * Turns a grid into one step per row that has beads, for loom work and for crochet ropes. The
 * number of the visit, not the grid row, sets both the label and the direction; ropes reuse the
 * same loop with fixed options.
 */
import type { Grid } from '../../basics/grid'
import { beadsOfRow } from './bead-cells'
import type { ReadingOptions } from './reading-options'
import { type PlannedStep, plannedStep, type StepDirection } from './step-model'

type LoomOptions = Pick<
  ReadingOptions,
  'loomAlternateDirection' | 'loomMirrixShedding' | 'loomStartAtLeftEdge' | 'loomStartFromBottom'
>

/** One step per row. Rows without beads are skipped but counted, because the thread crosses them. */
export function loomRowSteps(grid: Grid, options: LoomOptions): PlannedStep[] {
  const { loomStartFromBottom } = options
  const steps: PlannedStep[] = []
  for (let visit = 0; visit < grid.length; visit++) {
    // In '.. .. AB' the beads are R3 from the top but R1 from the bottom.
    const row = loomStartFromBottom ? grid.length - 1 - visit : visit
    const beads = beadsOfRow(grid, row)
    if (beads.length > 0) steps.push(plannedStep(`R${visit + 1}`, loomDirection(visit, options), row, beads))
  }
  return steps
}

function loomDirection(visit: number, options: LoomOptions): StepDirection {
  // Visits count from 0, so the odd ones are the second, fourth and so on. With Mirrix shedding
  // the directions are right, right, left, right, left.
  const isOdd = visit % 2 === 1
  if (options.loomMirrixShedding) return visit < 2 || isOdd ? 'right' : 'left'
  const turns = options.loomAlternateDirection && isOdd
  // The inequality works as an exclusive or: a turn flips the starting side.
  return options.loomStartAtLeftEdge !== turns ? 'right' : 'left'
}

/** The beads of a crochet rope in spiral order. */
export function ropeSteps(grid: Grid, { loomStartFromBottom }: LoomOptions): PlannedStep[] {
  // Rows never turn in a spiral. Tying the left edge to the bottom start makes one reading the
  // exact reverse of the other.
  return loomRowSteps(grid, {
    loomAlternateDirection: false,
    loomMirrixShedding: false,
    loomStartAtLeftEdge: loomStartFromBottom,
    loomStartFromBottom,
  })
}
