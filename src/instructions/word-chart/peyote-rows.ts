/*
 * Plans the steps of flat peyote, either pass by pass or with passes that span two grid rows.
 * `peyoteRowSteps` gives the grid and the column groups to a `PeyoteRows`, whose methods append to
 * `steps` and share one counter for the labels. The order of calls therefore decides the
 * numbering, and the starting row has to be woven first. An optional search picks the widest row
 * as the start.
 */
import { type CellReference, type Grid, rowCount } from '../../basics/grid'
import type { Piece } from '../../stitch/piece'
import { beadsOfRow } from './bead-cells'
import { beadGroupSizes, lineGroups } from './line-groups'
import type { ReadingOptions } from './reading-options'
import { type PlannedStep, plannedStep, type StepDirection } from './step-model'

/** The label of the first two rows, which are strung together. */
export const doubleRowLabel = 'R1-R2'

/** Flat peyote. Each row of the grid is two rows of the piece: the upper beads, and the lower ones between them. */
export function peyoteRowSteps(piece: Piece, options: ReadingOptions): PlannedStep[] {
  const rows = new PeyoteRows(piece.grid, lineGroups(piece, 'columns'))
  if (options.tutorialStyle === 'rowByRow') rows.weaveDoubleRows()
  else rows.weaveSingleRows(options)
  return rows.steps
}

class PeyoteRows {
  readonly steps: PlannedStep[] = []
  private counter = 1

  constructor(
    private readonly grid: Grid,
    private readonly groupOf: readonly number[],
  ) {}

  weaveSingleRows({ combineStartingRow, startFromWidestRow }: ReadingOptions) {
    const { start, isDownward } = startFromWidestRow
      ? findPeyoteStartRow(this.grid, this.groupOf)
      : { start: 0, isDownward: true }
    // The direction is opposite to that of the pass that normally follows: upper beads go right
    // when weaving down, lower ones left when weaving up.
    if (combineStartingRow) this.stringFirstRows(start, isDownward ? 'left' : 'right')
    else this.weaveRow(start, isDownward)

    const below = () => {
      for (let row = start + 1; row < rowCount(this.grid); row++) this.weaveRow(row, true)
    }
    const above = () => {
      for (let row = start - 1; row >= 0; row--) this.weaveRow(row, false)
    }
    // The chosen side comes first, since its beads attach to the starting row; `above` runs once
    // in either case.
    if (isDownward) below()
    above()
    if (!isDownward) below()
  }

  /**
   * Four full rows 'AB' give R1-R2 for row 0, R3 and R4 for row 1, R5 for the upper bead of row 2,
   * R6 for its lower bead with the upper one of row 3, and R7 for the last lower bead.
   */
  weaveDoubleRows() {
    this.stringFirstRows(0, 'left')
    this.weaveRow(1, true)
    const rows = [...this.grid.keys()].slice(2).map((row) => this.splitRow(row))
    // Without empty rows, the lower beads of one row join the upper beads of the next row that has
    // any.
    const filledRows = rows.filter(({ upper, lower }) => upper.length + lower.length > 0)
    if (filledRows.length === 0) return
    this.add(filledRows[0].upper, this.nextDirection())
    const direction = this.nextDirection()
    filledRows.forEach(({ lower }, index) => {
      const next = filledRows[index + 1]?.upper ?? []
      this.add(
        [...lower, ...next].sort((a, b) => a.column - b.column),
        direction,
      )
    })
  }

  /**
   * Follows the number of the coming step, so it must be read before that step is pushed.
   */
  private nextDirection = (): StepDirection => (this.counter % 2 === 0 ? 'left' : 'right')

  /** Adds the beads in the order in which they are picked up. */
  private add(beads: readonly CellReference[], direction: StepDirection) {
    const inReadingOrder = true
    this.push(direction === 'left' ? beads.toReversed() : beads, direction, { inReadingOrder })
  }

  private stringFirstRows(row: number, direction: StepDirection) {
    // The label covers two numbers, so the counter moves once more and the next step is R3. An
    // empty row uses up none.
    if (this.push(beadsOfRow(this.grid, row), direction, { label: doubleRowLabel })) this.counter++
  }

  /** The upper beads come first when weaving downwards, the lower ones when weaving upwards. */
  private weaveRow(row: number, isDownward: boolean) {
    const { upper, lower } = this.splitRow(row)
    if (isDownward) this.push(upper, 'right')
    this.push(lower, 'left')
    if (!isDownward) this.push(upper, 'right')
  }

  private splitRow(row: number) {
    const beads = beadsOfRow(this.grid, row)
    // Odd groups are the lower ones. With groups of two, columns 0-1 are upper and 2-3 lower.
    const isLower = ({ column }: CellReference) => this.groupOf[column] % 2 === 1
    return { upper: beads.filter((bead) => !isLower(bead)), lower: beads.filter(isLower) }
  }

  private push(
    beads: readonly CellReference[],
    direction: StepDirection,
    details: Partial<PlannedStep> = {},
  ): boolean {
    // An empty pass gets neither a step nor a number, which keeps the labels free of gaps.
    if (beads.length === 0) return false
    const row = Math.min(beads[0].row, beads.at(-1)!.row)
    const beadGroups = beadGroupSizes(beads, this.groupOf)
    this.steps.push(plannedStep(`R${this.counter}`, direction, row, beads, { beadGroups, ...details }))
    this.counter++
    return true
  }
}

/** Chooses the widest row, and the direction in which the next row has the most beads to attach. */
function findPeyoteStartRow(grid: Grid, groupOf: readonly number[]) {
  const rows = grid.map((_, row) => beadsOfRow(grid, row))
  const most = Math.max(0, ...rows.map((beads) => beads.length))
  // Rows of equal width, or a grid without rows, leave nothing to choose.
  if (rows.every((beads) => beads.length === most)) return { start: 0, isDownward: true }
  const widest = [...rows.keys()].filter((row) => rows[row].length === most)
  const middle = (widest[0] + widest.at(-1)!) / 2

  // A row outside the grid gives an empty list, so its direction drops out below for having
  // nothing to attach.
  const groups = (row: number) => [...new Set(rows[row]?.map(({ column }) => groupOf[column]))]
  const candidates = widest.flatMap((start) => {
    // Half the groups, rounded up: 2 for both 3 and 4 groups.
    const half = Math.floor((groups(start).length + 1) / 2)
    const upperBelow = groups(start + 1).filter((group) => group % 2 === 0).length
    const lowerAbove = groups(start - 1).filter((group) => group % 2 === 1).length
    const fromMiddle = -Math.abs(start - middle)
    // Ranks compare from left to right: enough beads to attach, then their number of groups, then
    // closeness to the middle of the widest rows. Downward wins over upward at the same level, 4
    // over 3 and 2 over 1.
    return [
      { start, isDownward: true, rank: [upperBelow >= half ? 4 : 2, upperBelow, fromMiddle] },
      { start, isDownward: false, rank: [lowerAbove >= half ? 3 : 1, lowerAbove, fromMiddle] },
    ].filter(({ rank }) => rank[1] > 0)
  })
  // Rank -1 loses to every candidate, so this start remains only when there are none.
  const first = { start: widest[0], isDownward: true, rank: [-1, 0, 0] }
  return candidates.reduce((best, next) => (isHigher(next.rank, best.rank) ? next : best), first)
}

function isHigher(rank: readonly number[], other: readonly number[]): boolean {
  // The first difference decides. Equal ranks give -1 and count as not higher, so the earlier
  // candidate stays.
  const place = rank.findIndex((value, index) => value !== other[index])
  return place >= 0 && rank[place] > other[place]
}
