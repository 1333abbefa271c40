import { isEmptyBeadColor, opaqueWhite } from '../../basics/argb'
import { type Grid, type GridCell, transposed } from '../../basics/grid'
import { pieceKind } from '../../stitch/piece'
import { type LineChange, type OffsetAxis, toTheEnd, withLinesChanged } from '../../stitch/stagger-layout'
import { isShiftedCell, type SewnGrid, stitchUnitWidth } from '../../stitch/stagger-remap'

/**
 * The number of rows or columns that are added or removed together. A folded leaf changes by two, so that its rows stay
 * centred.
 */
function linesAtOnce({ layout }: SewnGrid, axis: OffsetAxis, at: number): number {
  const isFoldedLeaf = layout.variant === 'leafEarring' && layout.requiresEmptyCellLock
  return isFoldedLeaf && axis === 'columns' ? 2 : stitchUnitWidth(layout, axis, at)
}

/** Inserts one unit of rows or columns before this index, or at the end. */
export function lineInsertion(sewn: SewnGrid, axis: OffsetAxis, at: number): LineChange {
  return { axis, at, lines: linesAtOnce(sewn, axis, at), count: sewn[axis] }
}

/**
 * Removes one unit of rows or columns at this index. In a fringe earring, removing from the brick part never removes a
 * row of the fringe.
 */
export function lineRemoval(sewn: SewnGrid, axis: OffsetAxis, at: number): LineChange {
  const lines = linesAtOnce(sewn, axis, at)
  const count = sewn[axis]
  const part = sewn.layout.segments.find(
    ({ start, end, pattern }) => pattern.axis === axis && start <= at && at <= end,
  )
  const end = Math.min(count, (part?.end ?? toTheEnd) + 1)
  return { axis, at: Math.max(0, Math.min(at, end - lines)), lines: -lines, count }
}

/** The grid after rows or columns were inserted or removed. All others keep their beads. */
export function withLinesMoved(grid: Grid, from: SewnGrid, change: LineChange, fill: GridCell): Grid {
  const { axis, at, lines, count } = change
  const to = { ...from, layout: withLinesChanged(from.layout, change), [axis]: count + lines }
  if (axis === 'columns') return transposed(withLinesPlaced(transposed(grid), from, to, change, fill))
  return pieceKind(from) === 'rope'
    ? withThreadShifted(grid, from, to, at, fill)
    : withLinesPlaced(grid, from, to, change, fill)
}

/**
 * Inserting or removing rows or columns can change the stagger of those after them. To keep the picture intact, all of
 * these then move half a bead in the same direction: towards free space if there is any, else with a wrap-around. So no
 * bead is lost, and removing the same lines restores the grid.
 */
function withLinesPlaced(
  old: Grid,
  from: SewnGrid,
  to: SewnGrid,
  { axis, at, lines }: LineChange,
  fill: GridCell,
): Grid {
  const isLineShifted = (sewn: SewnGrid, line: number) =>
    isShiftedCell(axis === 'rows' ? { row: line, column: 0 } : { row: 0, column: line }, sewn)
  const moved = old.flatMap((cells, line) => {
    if (line >= at && line < at - lines) return []
    return [
      {
        cells,
        wasShifted: isLineShifted(from, line),
        isShifted: isLineShifted(to, line < at ? line : line + lines),
      },
    ]
  })

  const forwards = moved.map(({ wasShifted, isShifted }) => (wasShifted && !isShifted ? 1 : 0))
  const backwards = moved.map(({ wasShifted, isShifted }) => (isShifted && !wasShifted ? -1 : 0))
  const hasRoom = (steps: readonly number[]) =>
    moved.every(({ cells }, index) => {
      return steps[index] === 0 || isEmptyBeadColor(cells.at(steps[index] > 0 ? -1 : 0)!)
    })
  const directions = lines > 0 ? [forwards, backwards] : [backwards, forwards]
  const steps = directions.find(hasRoom) ?? directions[0]

  const placed = moved.map(({ cells }, index) => rotatedLine(cells, steps[index]))
  return lines > 0 ? placed.toSpliced(at, 0, ...newLines(old, from, at, lines, fill)) : placed
}

const rotatedLine = (cells: Uint32Array, step: number) =>
  step === 0 ? cells : cells.map((_, place) => cells.at((place - step) % cells.length)!)

/** Within a locked outline, new cells get white beads, because the user could not fill empty ones. */
function newLines(old: Grid, { layout }: SewnGrid, at: number, lines: number, fill: GridCell): Uint32Array[] {
  const isWithinShape = layout.requiresEmptyCellLock && at > 0 && at < old.length
  const beside = old[Math.min(at, old.length - 1)]
  const line = beside.map((colour) => (isWithinShape && !isEmptyBeadColor(colour) ? opaqueWhite : fill))
  return Array<Uint32Array>(lines).fill(line)
}

/** The beads of a rope form one long thread, wound row by row. Inserted beads push the following ones along it. */
function withThreadShifted(grid: Grid, from: SewnGrid, to: SewnGrid, at: number, fill: GridCell): Grid {
  const [oldEnds, newEnds] = [rowEnds(from), rowEnds(to)]
  const thread = grid.flatMap((cells, row) => [...cells.subarray(0, oldEnds[row + 1] - oldEnds[row])])
  const more = newEnds[to.rows] - thread.length
  const cut = oldEnds[at]
  const pushed = thread.toSpliced(cut, Math.max(0, -more), ...Array<GridCell>(Math.max(0, more)).fill(fill))
  return Array.from({ length: to.rows }, (_, row) => {
    const cells = new Uint32Array(to.columns)
    cells.set(pushed.slice(newEnds[row], newEnds[row + 1]))
    return cells
  })
}

/** The number of beads of a rope before each row and before its end. Shifted rows have one bead less. */
function rowEnds(rope: SewnGrid): number[] {
  const ends = [0]
  for (let row = 0; row < rope.rows; row++) {
    ends.push(ends[row] + rope.columns - (isShiftedCell({ row, column: 0 }, rope) ? 1 : 0))
  }
  return ends
}
