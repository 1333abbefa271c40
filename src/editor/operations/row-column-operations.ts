import { isEmptyBeadColor, opaqueWhite } from '../../basics/argb'
import { type Grid, type GridCell, transposed } from '../../basics/grid'
import { pieceKind } from '../../stitch/piece'
import { type LineChange, type OffsetAxis, toTheEnd, withLinesChanged } from '../../stitch/stagger-layout'
import { liesAside, type SewnGrid, stitchUnitWidth } from '../../stitch/stagger-remap'

/** Rows or columns that come and go together: a folded leaf changes by two, so that its rows keep their middle. */
function linesAtOnce({ layout }: SewnGrid, axis: OffsetAxis, at: number): number {
  const isFoldedLeaf = layout.variant === 'leafEarring' && layout.requiresEmptyCellLock
  return isFoldedLeaf && axis === 'columns' ? 2 : stitchUnitWidth(layout, axis, at)
}

/** One stitch of new rows or columns before the one with this index; behind all of them at the end. */
export function lineInsertion(sewn: SewnGrid, axis: OffsetAxis, at: number): LineChange {
  return { axis, at, lines: linesAtOnce(sewn, axis, at), count: sewn[axis] }
}

/** The stitch of rows or columns at this index goes. That of a fringe's body never takes a row of the strands along. */
export function lineRemoval(sewn: SewnGrid, axis: OffsetAxis, at: number): LineChange {
  const lines = linesAtOnce(sewn, axis, at)
  const count = sewn[axis]
  const part = sewn.layout.segments.find(
    ({ start, end, pattern }) => pattern.axis === axis && start <= at && at <= end,
  )
  const end = Math.min(count, (part?.end ?? toTheEnd) + 1)
  return { axis, at: Math.max(0, Math.min(at, end - lines)), lines: -lines, count }
}

/** The grid once rows or columns have come or gone. All others keep their beads. */
export function withLinesMoved(grid: Grid, from: SewnGrid, change: LineChange, fill: GridCell): Grid {
  const { axis, at, lines, count } = change
  const to = { ...from, layout: withLinesChanged(from.layout, change), [axis]: count + lines }
  if (axis === 'columns') return transposed(withLinesPlaced(transposed(grid), from, to, change, fill))
  return pieceKind(from) === 'rope'
    ? withThreadPushedOn(grid, from, to, at, fill)
    : withLinesPlaced(grid, from, to, change, fill)
}

/**
 * Lines that lie otherwise in their new place go half a bead to one side, with all their neighbours: to the side that
 * has room, or else what leaves the grid comes in again at the other end. So no bead is lost, and when the same lines
 * go again, all is as it was.
 */
function withLinesPlaced(
  old: Grid,
  from: SewnGrid,
  to: SewnGrid,
  { axis, at, lines }: LineChange,
  fill: GridCell,
): Grid {
  const isAside = (sewn: SewnGrid, line: number) =>
    liesAside(axis === 'rows' ? { row: line, column: 0 } : { row: 0, column: line }, sewn)
  const moved = old.flatMap((cells, line) => {
    if (line >= at && line < at - lines) return []
    return [{ cells, was: isAside(from, line), is: isAside(to, line < at ? line : line + lines) }]
  })

  const forwards = moved.map(({ was, is }) => (was && !is ? 1 : 0))
  const backwards = moved.map(({ was, is }) => (is && !was ? -1 : 0))
  const hasRoom = (steps: readonly number[]) =>
    moved.every(({ cells }, index) => {
      return steps[index] === 0 || isEmptyBeadColor(cells.at(steps[index] > 0 ? -1 : 0)!)
    })
  const ways = lines > 0 ? [forwards, backwards] : [backwards, forwards]
  const steps = ways.find(hasRoom) ?? ways[0]

  const placed = moved.map(({ cells }, index) => turnedLine(cells, steps[index]))
  return lines > 0 ? placed.toSpliced(at, 0, ...newLines(old, from, at, lines, fill)) : placed
}

const turnedLine = (cells: Uint32Array, step: number) =>
  step === 0 ? cells : cells.map((_, place) => cells.at((place - step) % cells.length)!)

/** Within a locked shape they have beads at once: nobody could fill the gap. */
function newLines(old: Grid, { layout }: SewnGrid, at: number, lines: number, fill: GridCell): Uint32Array[] {
  const isWithinShape = layout.requiresEmptyCellLock && at > 0 && at < old.length
  const beside = old[Math.min(at, old.length - 1)]
  const line = beside.map((colour) => (isWithinShape && !isEmptyBeadColor(colour) ? opaqueWhite : fill))
  return Array<Uint32Array>(lines).fill(line)
}

/** The beads of a rope are one long thread, wound row by row: new ones push the others along it. */
function withThreadPushedOn(grid: Grid, from: SewnGrid, to: SewnGrid, at: number, fill: GridCell): Grid {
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

/** How many beads of a rope come before each row, and before its end. Rows that lie aside are a bead shorter. */
function rowEnds(rope: SewnGrid): number[] {
  const ends = [0]
  for (let row = 0; row < rope.rows; row++) {
    ends.push(ends[row] + rope.columns - (liesAside({ row, column: 0 }, rope) ? 1 : 0))
  }
  return ends
}
