import { clamp, roundAway } from '../../basics/rounding'
import { CellMask, cellsWhere } from '../cell-mask'
import { phaseAt, type StaggerLayout } from '../stagger-layout'
import type { GridTemplate } from './grid-template'

const withoutSeparator = (cells: CellMask): GridTemplate => ({ cells, separatorRow: null })
const nextEven = (count: number) => Math.max(2, count + (count % 2))
const nextOdd = (count: number) => count + 1 - (count % 2)

/** A herringbone kite: every second row loses its two outer beads. */
export function buildKiteTemplate(wantedRows: number, wantedColumns: number): GridTemplate {
  const columns = nextEven(wantedColumns)
  return withoutSeparator(
    cellsWhere(nextEven(wantedRows), columns, (row, column) => {
      const missing = Math.floor(row / 2)
      return column >= missing && column < columns - missing
    }),
  )
}

/** A leaf of brick stitch: two lobes with a notch between them, and a point below. */
export function russianLeafEarringTemplate(wantedColumns: number, wantedWidth: number): GridTemplate {
  const columns = nextOdd(Math.max(11, wantedColumns))
  const rows = columns + nextOdd(Math.max(6, wantedWidth))
  const middleRow = Math.floor((rows - 1) / 2)
  return withoutSeparator(
    cellsWhere(rows, columns, (row, column) => {
      if (row === 0) return false
      // Odd rows are shifted by half a bead, so distances from the middle are counted in half beads.
      const shift = row % 2
      const fromMiddle = Math.abs(2 * column + shift - columns)
      const widest = row < middleRow ? columns - 1 : columns
      const notch = columns - 2 - row - 2 * shift
      return fromMiddle > notch && fromMiddle <= Math.min(widest, rows - 1 - row)
    }),
  )
}

/**
 * Two halves of a folded peyote leaf, one above the other. In each half the rows form a band that moves right and back.
 */
export function leafEarringTemplate(width: number, length: number): GridTemplate {
  const turns = length + 1
  const cells = new CellMask(2 * turns, length + 2 * width)
  // The band moves right over the even columns and back over the odd ones.
  const bandStart = (step: number) => (2 * step <= length ? 2 * step : 2 * length + 1 - 2 * step)
  const middle = roundAway(length / 2)
  const firstStart = middle % 2 ? middle : middle - 1
  const firstStep = (2 * length + 1 - firstStart) / 2
  for (let row = 0; row < cells.rows; row++) {
    const start = bandStart((firstStep + row) % turns)
    for (let column = start; column < start + 2 * width; column++) cells.add(row, column)
  }
  return { cells, separatorRow: turns }
}

/** The width and length of the folded leaf that fits a grid of this size. */
export function leafEarringSize(rows: number, columns: number): { width: number; length: number } {
  const length = Math.floor((rows - 2) / 2)
  return { width: clamp(roundAway((columns - length) / 2), 2, 8), length: clamp(length, 15, 40) }
}

/** A loom band with a wedge cut out of its left side, which closes when the band is folded. */
export function loomVTemplate(rows: number, columns: number): GridTemplate {
  const middle = Math.floor(rows / 2)
  return withoutSeparator(
    cellsWhere(rows, columns, (row, column) => {
      const cut = columns - 1 - column
      return row < middle - cut || row >= middle + cut
    }),
  )
}

/** Shifted rows have one bead less. */
export function alternateRowTemplate(rows: number, columns: number, layout: StaggerLayout): GridTemplate {
  const isShort = (row: number) => phaseAt(layout, row, 0, rows, columns) === 'pos'
  return withoutSeparator(cellsWhere(rows, columns, (row, column) => column < columns - 1 || !isShort(row)))
}
