import type { CellReference, Grid } from '../../basics/grid'
import type { Point } from '../../basics/rect'
import type { SewnGrid } from '../../stitch/stagger-remap'
import { beadPosition, cellNearest } from './sewn-grid'

/** From the half that is copied to the half that is replaced. */
export type MirrorDirection = 'topToBottom' | 'bottomToTop' | 'leftToRight' | 'rightToLeft'

export const isSideways = (direction: MirrorDirection) =>
  direction === 'leftToRight' || direction === 'rightToLeft'

/** The position of the mirror axes: on the chosen bead, else in the middle of the grid. */
export function mirrorCentre(grid: SewnGrid, axis: CellReference | null): Point {
  const { rows, columns, style } = grid
  if (axis) return beadPosition(grid, axis.row, axis.column)
  const middle = { x: (columns - 1) / 2, y: (rows - 1) / 2 }
  // In brick stitch the middle row decides: an axis between two beads of one row runs through a bead of the next.
  return style === 'brick' ? { x: beadPosition(grid, Math.floor(middle.y), middle.x).x, y: middle.y } : middle
}

/** The mirrored cell. It may be outside the grid. */
export function mirroredCell(
  grid: SewnGrid,
  { row, column }: CellReference,
  sideways: boolean,
  centre: Point,
): CellReference {
  const { x, y } = beadPosition(grid, row, column)
  return cellNearest(grid, sideways ? { x: 2 * centre.x - x, y } : { x, y: 2 * centre.y - y })
}

/** Whether the bead is in the half that the direction copies. */
export function isMirrorSource(
  grid: SewnGrid,
  { row, column }: CellReference,
  direction: MirrorDirection,
  centre: Point,
): boolean {
  const { x, y } = beadPosition(grid, row, column)
  switch (direction) {
    case 'topToBottom':
      return y < centre.y
    case 'bottomToTop':
      return y > centre.y
    case 'leftToRight':
      return x < centre.x
    case 'rightToLeft':
      return x > centre.x
  }
}

/** The mirrored cells of this one: three when both mirrors are active. */
export function mirrorTargets(
  grid: SewnGrid,
  cell: CellReference,
  directions: Iterable<MirrorDirection>,
  centre: Point,
): CellReference[] {
  const cells = [cell]
  for (const direction of directions) {
    if (!isMirrorSource(grid, cell, direction, centre)) continue
    cells.push(...cells.map((other) => mirroredCell(grid, other, isSideways(direction), centre)))
  }
  return cells.slice(1)
}

/** Repeats the changes of an edit at their mirrored cells. */
export function mirrorChanges(
  old: Grid,
  grid: Grid,
  targetsOf: (cell: CellReference) => readonly CellReference[],
): Grid {
  const next = grid.slice()
  for (let row = 0; row < grid.length; row++) {
    if (grid[row] === old[row]) continue
    for (let column = 0; column < grid[row].length; column++) {
      if (grid[row][column] === old[row][column]) continue
      for (const target of targetsOf({ row, column })) {
        if (next[target.row]?.[target.column] === undefined) continue
        if (next[target.row] === grid[target.row]) next[target.row] = grid[target.row].slice()
        next[target.row][target.column] = next[row][column]
      }
    }
  }
  return next
}
