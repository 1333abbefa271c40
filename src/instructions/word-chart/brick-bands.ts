/*
 * Plans brick stitch band by band, and peyote stitch by the same route on a transposed grid. Bands
 * are first put in weaving order; then the beads of each band are collected by column, turned in
 * the direction they are picked up and split into one or two steps. Leftward steps keep their
 * columns from left to right, because `cutSteps` reverses such a step as a whole. Labels and
 * directions follow the weaving order, not the place of a band in the grid.
 */
import { type CellReference, columnCount, type Grid, transposed } from '../../basics/grid'
import type { Piece } from '../../stitch/piece'
import { isBead } from './bead-cells'
import { type Band, bandsOf, lineGroups } from './line-groups'
import { type PlannedStep, plannedStep } from './step-model'

interface BandOrder {
  readonly prefix?: string
  readonly startFromWidest?: boolean
  readonly startFromBottom?: boolean
}

interface OrderedBand extends Band {
  /** Reads the beads of each column in the opposite direction. */
  readonly isFlipped: boolean
}

/**
 * Reads bands of rows alternately to the right and to the left. The first two columns of a band are picked up together.
 */
export function bandSteps(grid: Grid, bands: readonly Band[], order: BandOrder = {}): PlannedStep[] {
  return orderedBands(grid, bands, order).flatMap((band, index) => {
    const columns = columnsOfBand(grid, band)
    const last = columns.length - 1
    columns.forEach((beads, place) => {
      // Reversing a leftward step also turns each of its columns round, so they are stored the
      // other way up. In both directions, the first column picked up then runs down and the others
      // up, or the opposite when flipped. The first band alternates instead: down, up, down.
      const isDownward = index === 0 ? place % 2 === 0 : index % 2 ? place < last : place === 0
      if (isDownward === band.isFlipped) beads.reverse()
    })
    return stepsOfBand(`${order.prefix ?? 'R'}${index + 1}`, index % 2 === 1, band.start, columns)
  })
}

function stepsOfBand(
  label: string,
  isLeftward: boolean,
  line: number,
  columns: readonly CellReference[][],
): PlannedStep[] {
  if (columns.length === 0) return []
  const step = (part: readonly CellReference[][], startOffset: number, beadGroups: readonly number[]) =>
    plannedStep(label, isLeftward ? 'left' : 'right', line, part.flat(), { startOffset, beadGroups })
  const counts = columns.map((beads) => beads.length)
  if (columns.length <= 2) return [step(columns, 0, counts)]

  // With columns of 1, 2, 2 and 1 beads, a rightward band gives 3 beads at offset 0, then 3 at
  // offset 3 in groups of 2 and 1. A leftward band starts with the last two columns, at offset 3.
  const cut = isLeftward ? columns.length - 2 : 2
  const before = sum(counts.slice(0, cut))
  const after = sum(counts.slice(cut))
  return isLeftward
    ? [step(columns.slice(cut), before, [after]), step(columns.slice(0, cut), 0, counts.slice(0, cut))]
    : [step(columns.slice(0, cut), 0, [before]), step(columns.slice(cut), before, counts.slice(cut))]
}

const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0)

/** The beads of each column from top to bottom. Columns without beads are left out. */
function columnsOfBand(grid: Grid, { start, end }: Band): CellReference[][] {
  const width = Math.max(0, ...grid.slice(start, end).map((cells) => cells.length))
  const columns: CellReference[][] = []
  for (let column = 0; column < width; column++) {
    const beads: CellReference[] = []
    for (let row = start; row < end; row++) if (isBead(grid, row, column)) beads.push({ row, column })
    if (beads.length > 0) columns.push(beads)
  }
  return columns
}

function orderedBands(
  grid: Grid,
  bands: readonly Band[],
  { startFromWidest = false, startFromBottom = false }: BandOrder,
): OrderedBand[] {
  const withDirection = (isFlipped: boolean) => (band: Band) => ({ ...band, isFlipped })
  // The check for an empty list also protects `widestBand`, whose reduce has no initial value and
  // would throw.
  if (!startFromWidest || bands.length === 0) {
    return (startFromBottom ? bands.toReversed() : bands).map(withDirection(startFromBottom))
  }
  const widest = widestBand(grid, bands)
  // With five bands and the widest at index 2, the order is 2, 1, 0, 3, 4.
  return [
    withDirection(startFromBottom)(bands[widest]),
    ...bands.slice(0, widest).reverse().map(withDirection(true)),
    ...bands.slice(widest + 1).map(withDirection(false)),
  ]
}

/** The index of the band with the most beads. If there are several, the one nearest to the middle. */
function widestBand(grid: Grid, bands: readonly Band[]): number {
  const widths = bands.map((band) => sum(columnsOfBand(grid, band).map((beads) => beads.length)))
  // Twice the distance between the centres of band and grid. In a grid of 9 rows, rows 0 to 2 give
  // |0 + 3 - 9| = 6 and rows 3 to 5 give 0.
  const fromMiddle = bands.map(({ start, end }) => Math.abs(start + end - grid.length))
  return [...bands.keys()].reduce((best, band) => {
    const isBetter =
      widths[band] > widths[best] || (widths[band] === widths[best] && fromMiddle[band] < fromMiddle[best])
    return isBetter ? band : best
  })
}

/** Reads peyote stitch like brick stitch that is turned by 90 degrees. */
export function peyoteAsBrickSteps(piece: Piece): PlannedStep[] {
  if (columnCount(piece.grid) === 0) return []
  const bands = bandsOf(lineGroups(piece, 'columns'))
  return bandSteps(transposed(piece.grid), bands, { prefix: 'C' }).map((step) => {
    const positions = step.positions.map(({ row, column }) => ({ row: column, column: row }))
    // `cutSteps` reverses only leftward steps, so an upward step must already be in picking order.
    return step.direction === 'left'
      ? { ...step, direction: 'up', positions: positions.reverse() }
      : { ...step, direction: 'down', positions }
  })
}
