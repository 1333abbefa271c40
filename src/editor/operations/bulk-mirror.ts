/*
 * Mirrors a grid by copying the beads of one half onto their mirrored cells, once for each
 * direction. A source test picks the cells to copy, and each target is found by reflecting the
 * bead's position about one shared centre. The result of one direction is the input of the next,
 * so opposite directions give different results in a different order.
 */
import type { CellReference, Grid } from '../../basics/grid'
import { firstAxis } from '../../stitch/stagger-layout'
import type { SewnGrid } from '../../stitch/stagger-remap'
import { isMirrorSource, isSideways, type MirrorDirection, mirrorCentre, mirroredCell } from './mirror-cells'

/** Copies one half of the grid onto the other, for each direction in turn. */
export function bulkMirror(
  grid: Grid,
  sewn: SewnGrid,
  directions: Iterable<MirrorDirection>,
  axis: CellReference | null,
): Grid {
  const centre = mirrorCentre(sewn, axis)
  let mirrored = grid
  for (const direction of directions) {
    const source = mirrored
    // Reads come from `source` and writes go to this copy, so a bead written in this pass is not
    // copied again.
    const next = source.map((cells) => cells.slice())
    const isSource = sourceTest(sewn, direction, axis)
    for (let row = 0; row < sewn.rows; row++) {
      for (let column = 0; column < sewn.columns; column++) {
        if (!isSource({ row, column })) continue
        const target = mirroredCell(sewn, { row, column }, isSideways(direction), centre)
        // With an axis off the middle, some targets lie outside the grid. About column 3 of five,
        // column 0 would land in column 6.
        if (next[target.row]?.[target.column] === undefined) continue
        next[target.row][target.column] = source[row][column]
      }
    }
    mirrored = next
  }
  return mirrored
}

/** Without a chosen axis the middle of the piece stays unchanged: a single row or column, or one drop. */
function sourceTest(sewn: SewnGrid, direction: MirrorDirection, axis: CellReference | null) {
  const { rows, columns, style, layout } = sewn
  const isStaggeredSideways = style === 'brick' && firstAxis(layout) === 'rows' && isSideways(direction)
  if (axis || isStaggeredSideways) {
    const centre = mirrorCentre(sewn, axis)
    return (cell: CellReference) => isMirrorSource(sewn, cell, direction, centre)
  }
  const drop = Math.max(1, layout.segments[0]?.pattern.groupSize ?? 1)
  // Ten rows with a drop of 1 give 4 pairs, so rows 4 and 5 stay. A drop of 3 gives 3 pairs, and
  // rows 3 to 6 stay.
  const pairs = Math.floor(((isSideways(direction) ? columns : rows) - drop) / 2)
  const fromEdge = {
    topToBottom: ({ row }: CellReference) => row,
    bottomToTop: ({ row }: CellReference) => rows - 1 - row,
    leftToRight: ({ column }: CellReference) => column,
    rightToLeft: ({ column }: CellReference) => columns - 1 - column,
  }[direction]
  return (cell: CellReference) => fromEdge(cell) < pairs
}
