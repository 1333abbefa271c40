import { isEmptyBeadColor } from '../../basics/argb'
import type { CellReference } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import { halfStepStaggerCorrection, type SewnGrid } from '../../stitch/stagger-remap'
import type { StitchGeometry } from '../../stitch/stitch-geometry'
import type { PlacedBead } from './paint-cells'

/** Cells with their places in the grid that they were copied from. */
export interface CopiedCells {
  readonly cells: readonly PlacedBead[]
  readonly from: SewnGrid
}

/** The bounding box of some cells. */
interface CellBox extends CellReference {
  readonly height: number
  readonly width: number
}

export function boxAround(cells: readonly CellReference[]): CellBox {
  let [top, left, bottom, right] = [Infinity, Infinity, -Infinity, -Infinity]
  for (const { row, column } of cells) {
    top = Math.min(top, row)
    left = Math.min(left, column)
    bottom = Math.max(bottom, row)
    right = Math.max(right, column)
  }
  return { row: top, column: left, height: bottom - top + 1, width: right - left + 1 }
}

/** The beads, moved by this number of rows and columns. Those that end up outside the grid are left out. */
export function moveCells({ cells, from }: CopiedCells, to: SewnGrid, rows: number, columns: number) {
  // In reverse order, so that a bead stopped at the edge is replaced by the one that belongs there.
  return cells.toReversed().flatMap((cell): PlacedBead[] => {
    if (isEmptyBeadColor(cell.colour)) return []
    const wanted = { row: cell.row + rows, column: cell.column + columns }
    const { row, column } = halfStepStaggerCorrection(cell, from, wanted, to)
    const isInside = row >= 0 && column >= 0 && row < to.rows && column < to.columns
    return isInside ? [{ row, column, colour: cell.colour }] : []
  })
}

/** The target cells of copied beads when the top left corner of their box is placed on a cell. */
export function placeClipboardContent(
  content: CopiedCells,
  to: SewnGrid,
  anchor: CellReference,
): PlacedBead[] {
  const box = boxAround(content.cells)
  return moveCells(content, to, anchor.row - box.row, anchor.column - box.column)
}

/** The size of a grid and the distance between its cells. */
export type CellPitch = Pick<StitchGeometry, 'rows' | 'columns' | 'rowPitch' | 'columnPitch'>

/**
 * The cell for the top left corner when the centre of the box is under the finger. The box may extend over the edges as
 * long as it covers a cell. Null when the finger is too far away.
 */
export function pasteAnchorCell(
  { rows, columns, rowPitch, columnPitch }: CellPitch,
  tap: Point,
  { cells }: CopiedCells,
): CellReference | null {
  if (cells.length === 0) return null
  const { height, width } = boxAround(cells)
  const row = anchorAlong(tap.y / rowPitch, height, rows)
  const column = anchorAlong(tap.x / columnPitch, width, columns)
  return row === null || column === null ? null : { row, column }
}

/** The distance in beads at which a box outside the grid still snaps to it. */
const snapDistance = 0.75

function anchorAlong(tap: number, size: number, count: number): number | null {
  const half = (size - 1) / 2
  const [first, last] = [1 - size, count - 1]
  if (tap < first + half - snapDistance || tap > count + half + snapDistance) return null
  return clamp(Math.floor(tap - half), first, last)
}
