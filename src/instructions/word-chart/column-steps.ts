/*
 * Plans steps that run along the columns of the grid, either one per column or two, split by the
 * parity of the row group. In the split form, weaving begins at a starting column, goes left to
 * the edge and then continues to the right of the start. Columns or halves without beads give no
 * step.
 */
import { type CellReference, columnCount, type Grid } from '../../basics/grid'
import type { Piece } from '../../stitch/piece'
import { beadsOfColumn } from './bead-cells'
import { lineGroups } from './line-groups'
import type { ReadingOptions } from './reading-options'
import { type PlannedStep, plannedStep, type StepDirection } from './step-model'

const columnsOf = (grid: Grid) =>
  Array.from({ length: columnCount(grid) }, (_, column) => beadsOfColumn(grid, column))

/** One step per column, alternately up and down. */
export function wholeColumnSteps({ grid }: Piece): PlannedStep[] {
  // An empty column still uses up its number, so C1 may be followed by C3, both upwards.
  return columnsOf(grid).flatMap((beads, column) =>
    beads.length === 0 ? [] : [plannedStep(`C${column + 1}`, column % 2 ? 'down' : 'up', column, beads)],
  )
}

/** Reads brick stitch like peyote stitch on its side: each column of the grid is woven in two steps. */
export function splitColumnSteps(
  piece: Piece,
  { combineStartingRow, startFromWidestRow }: ReadingOptions,
): PlannedStep[] {
  const columns = columnsOf(piece.grid)
  const groupOf = lineGroups(piece, 'rows')
  const steps: PlannedStep[] = []
  let counter = 1
  const add = (direction: StepDirection, column: number, beads: readonly CellReference[], label?: string) => {
    if (beads.length === 0) return
    const picked = direction === 'up' ? beads.toReversed() : beads
    steps.push(plannedStep(label ?? `C${counter}`, direction, column, picked))
    // A labelled step stands for two, so the step after C1-C2 is C3.
    counter += label ? 2 : 1
  }
  // Rightward columns go up, then down, and leftward ones down, then up, so the direction keeps
  // alternating from one column to the next.
  const weave = (column: number, isRightward: boolean) => {
    const isOdd = ({ row }: CellReference) => groupOf[row] % 2 === 1
    const odd = columns[column].filter(isOdd)
    if (!isRightward) add('down', column, odd)
    add(
      'up',
      column,
      columns[column].filter((bead) => !isOdd(bead)),
    )
    if (isRightward) add('down', column, odd)
  }

  if (columns.length === 0) return steps
  const start = startFromWidestRow ? widestColumn(columns) : 0
  // Also true for column 0, as `every` holds for an empty list. With 2, 4, 4 and 1 beads, the
  // widest start is column 1, and the beads in column 0 make it leftward.
  const isRightward = columns.slice(0, start).every((beads) => beads.length === 0)
  if (combineStartingRow) add(isRightward ? 'down' : 'up', start, columns[start], 'C1-C2')
  else weave(start, isRightward)
  for (let column = start - 1; column >= 0; column--) weave(column, false)
  for (let column = start + 1; column < columns.length; column++) weave(column, true)
  return steps
}

function widestColumn(columns: readonly CellReference[][]): number {
  const most = Math.max(...columns.map((beads) => beads.length))
  return columns.findIndex((beads) => beads.length === most)
}
