/*
 * Plans three kinds of earring: a brick top with fringe, a diagonal peyote leaf and a folded leaf
 * of two layers. The fringe looks at the direction of the last brick step to choose the side of
 * its first strand. The diagonal leaf first lists the steps of a regular shape, then passes them
 * through a filter that drops repeats and postpones beads without a woven neighbour. The folded
 * leaf goes row by row, and the stage of the leaf decides the order of front, back and join.
 */
import { type CellReference, columnCount, type Grid, rowCount } from '../../basics/grid'
import { CellMask } from '../../stitch/cell-mask'
import { layoutOf, type Piece } from '../../stitch/piece'
import { beadsOfColumn, beadsOfRow } from './bead-cells'
import { bandSteps } from './brick-bands'
import { lineGroups, rowBands } from './line-groups'
import type { ReadingOptions } from './reading-options'
import { type PlannedStep, plannedStep, type StepDirection } from './step-model'

/** A top in brick stitch, then the strands of the fringe one by one, starting on the side where the thread is. */
export function fringeSteps(piece: Piece, { fringeBrickStartFromBottom }: ReadingOptions): PlannedStep[] {
  const { grid } = piece
  // The end of the segment is inclusive. Without segments, -1 + 1 gives 0, so the whole piece is
  // fringe.
  const top = Math.min((layoutOf(piece).segments[0]?.end ?? -1) + 1, rowCount(grid))
  const bands = rowBands(piece)
    .filter(({ start }) => start < top)
    .map(({ start, end }) => ({ start, end: Math.min(end, top) }))
  const order = { prefix: 'Brick R', startFromBottom: fringeBrickStartFromBottom }
  const brick = bandSteps(grid, bands, order)

  const columns = Array.from({ length: columnCount(grid) }, (_, column) =>
    beadsOfColumn(grid, column).filter(({ row }) => row >= top),
  )
  // A leftward last step leaves the thread on the left, so the strands start there. Without brick
  // steps, they start on the right.
  if (brick.at(-1)?.direction !== 'left') columns.reverse()
  const strands = columns
    .filter((beads) => beads.length > 0)
    .map((beads, index) => plannedStep(`Fringe ${index + 1}`, 'down', beads[0].column, beads))
  return [...brick, ...strands]
}

/**
 * The beads of one column, parted by the parity of their row group. Both lists run from top to
 * bottom.
 */
interface LeafColumn {
  readonly column: number
  readonly even: readonly CellReference[]
  readonly odd: readonly CellReference[]
}

/** Diagonal peyote. Starts with the column that reaches down to the tip and continues outwards from there. */
export function russianLeafSteps(piece: Piece): PlannedStep[] {
  const { grid } = piece
  const groupOf = lineGroups(piece, 'rows')
  const isOffset = (row: number) => groupOf[row] % 2 === 1
  // In a grid without beads this is -1, which leads to an empty row, a middle of -1 and no steps.
  const tipRow = grid.findLastIndex((_, row) => beadsOfRow(grid, row).length > 0)
  const middle = beadsOfRow(grid, tipRow)[0]?.column ?? -1
  if (middle < 0) return []
  const columns = Array.from({ length: columnCount(grid) }, (_, column): LeafColumn => {
    const beads = beadsOfColumn(grid, column)
    return {
      column,
      even: beads.filter(({ row }) => !isOffset(row)),
      odd: beads.filter(({ row }) => isOffset(row)),
    }
  })
  const filled = columns.filter(({ even, odd }) => even.length + odd.length > 0)
  // The lowest bead of the next column ends the foundation, which is why `rightOfMiddle` leaves
  // out the last even bead of its first column.
  const tip = beadsOfColumn(grid, middle + 1).slice(-1)
  return inWeavableOrder(grid, isOffset, [
    plannedStep(`${columnName(middle)} Foundation`, 'up', middle, [...beadsOfColumn(grid, middle), ...tip]),
    ...rightOfMiddle(filled.filter(({ column }) => column > middle)),
    ...leftOfMiddle(filled.filter(({ column }) => column < middle).reverse()),
  ])
}

const columnName = (column: number) => `C${column + 1}`

const leafStep = (
  [from, to]: readonly [number, number?],
  name: string,
  beads: readonly (CellReference | undefined)[],
  direction: StepDirection = 'up',
) => {
  const place = to === undefined ? columnName(from) : `${columnName(from)}->${columnName(to)}`
  return plannedStep(
    `${place}${name}`,
    direction,
    from,
    beads.filter((bead) => bead !== undefined),
  )
}

/** The odd beads that are not part of an increase or decrease step. */
function oddMiddle({ odd }: LeafColumn, isFirst: boolean, isLast: boolean): readonly CellReference[] {
  // An inner column gives up two beads at the top, one to its own increase and one to the increase
  // from the column before, and one at the bottom to the decrease. Of 6 odd beads, the third to
  // the fifth remain. The first and last columns take part in just one increase.
  const from = isFirst || isLast ? 1 : 2
  return odd.slice(from, isLast || odd.length === 1 ? undefined : -1)
}

function rightOfMiddle(columns: readonly LeafColumn[]): PlannedStep[] {
  return columns.flatMap((leaf, index) => {
    const { column, even, odd } = leaf
    const next = columns[index + 1]
    const steps = [
      ...(index === 0 ? [leafStep([column], '', even.slice(0, -1).reverse())] : []),
      leafStep([column], ' Middle', oddMiddle(leaf, index === 0, !next)),
    ]
    if (!next) return steps
    if (odd.length > 0 && next.even.length > 0) {
      const ends = [odd.at(-1), next.even.at(-1)]
      steps.push(leafStep([column, next.column], ' Decrease', ends, 'down'))
    }
    // The even beads of the next column are woven from this one: the last in the decrease, the
    // first in the increase and the rest here. So only the first column has to list its own.
    steps.push(leafStep([next.column], ' Middle', next.even.slice(1, -1).reverse()))
    const beside = next.odd.find(({ row }) => row === odd[0]?.row)
    if (beside && next.even.length > 0) {
      steps.push(leafStep([column, next.column], ' Increase', [next.even[0], odd[0], beside]))
    }
    return steps
  })
}

function leftOfMiddle(columns: readonly LeafColumn[]): PlannedStep[] {
  return columns.flatMap((leaf, index) => {
    const { column, even, odd } = leaf
    const next = columns[index + 1]
    // The last column has no increase to use its first even bead, so the middle step includes it.
    // Its last odd bead goes into the decrease, and `oddMiddle` does not take that one off in a
    // last column.
    const isEdge = !next && even.length > 0
    const middle = oddMiddle(leaf, index === 0, !next)
    const steps = [leafStep([column], ' Middle', isEdge ? middle.slice(0, -1) : middle)]
    if (odd.length > 0 && even.length > 0) {
      steps.push(leafStep([column], ' Decrease', [odd.at(-1), even.at(-1)]))
    }
    steps.push(leafStep([column], ' Middle', even.slice(isEdge ? 0 : 1, -1).reverse()))
    if (next && even.length > 0 && odd.length > 0 && next.odd.length > 0) {
      // Matches `oddMiddle`, which skips one odd bead in the last column but two in inner ones.
      const isLastButOne = index === columns.length - 2
      const beside = next.odd[isLastButOne || next.odd.length === 1 ? 0 : 1]
      steps.push(leafStep([column, next.column], ' Increase', [even[0], odd[0], beside]))
    }
    return steps
  })
}

/**
 * Lists every bead once, and not before there is a neighbour to attach it to. In a leaf with a hole, or with added or
 * removed rows, the steps would skip some beads, repeat others and reach some too early. Beads that come too early are
 * postponed to a later step.
 */
function inWeavableOrder(
  grid: Grid,
  isOffset: (row: number) => boolean,
  steps: readonly PlannedStep[],
): PlannedStep[] {
  const woven = new CellMask(rowCount(grid), columnCount(grid))
  const isUnwoven = ({ row, column }: CellReference) => !woven.has(row, column)
  const isAttachable = ({ row, column }: CellReference) => {
    // Offset rows are shifted to the right by half a bead. There, a bead in column 3 touches
    // columns 3 and 4 of the rows above and below; in other rows it touches 2 and 3.
    const right = isOffset(row) ? column + 1 : column
    const isBeside = (next: number) => woven.has(next, right - 1) || woven.has(next, right)
    return woven.has(row, column - 1) || woven.has(row, column + 1) || isBeside(row - 1) || isBeside(row + 1)
  }

  let postponed: readonly CellReference[] = []
  const withAttachableBeads = (step: PlannedStep, isFirst = false): PlannedStep => {
    const positions: CellReference[] = []
    postponed = [...step.positions, ...postponed]
    // Searches from the start again after each bead, since that bead may have made an earlier one
    // attachable. Whatever finds no neighbour stays in `postponed` for the next step.
    for (;;) {
      postponed = postponed.filter(isUnwoven)
      const next = isFirst ? postponed[0] : postponed.find(isAttachable)
      if (!next) return { ...step, positions }
      woven.add(next.row, next.column)
      positions.push(next)
    }
  }
  const missedIn = (_: unknown, column: number) =>
    leafStep([column], '', beadsOfColumn(grid, column).filter(isUnwoven).reverse())
  const ordered = steps.map((step, index) => withAttachableBeads(step, index === 0))
  // Has to run after the planned steps, as `missedIn` lists what is unwoven at that moment. The
  // pass after it takes beads that still have no neighbour, such as a detached part, so that none
  // is lost.
  const missed = Array.from({ length: columnCount(grid) }, missedIn).map((step) => withAttachableBeads(step))
  const unattachable = Array.from({ length: columnCount(grid) }, missedIn)
  return [...ordered, ...missed, ...unattachable].filter(({ positions }) => positions.length > 0)
}

type LeafStage = 'widening' | 'even' | 'narrowing'

/**
 * Two layers of peyote, front and back, that are joined at their edges. Expects the opened-out grid of `wovenPiece`.
 */
export function foldedLeafSteps(piece: Piece): PlannedStep[] {
  const { grid } = piece
  const groupOf = lineGroups(piece, 'columns')
  const stageOf = leafStages(grid)
  const steps: PlannedStep[] = []
  // `add` reads this as the line of each step, so the loop below must advance this variable and
  // not one of its own.
  let row = 0
  const add = (name: string, direction: StepDirection, beads: readonly CellReference[]) => {
    if (beads.length > 0) steps.push(plannedStep(name, direction, row, beads))
  }

  const first = beadsOfRow(grid, 0)
  const half = Math.floor(first.length / 2)
  const isStrung = first.length >= 4
  if (isStrung) {
    // With 8 beads, half is 4 and the edge takes beads 7, 6, 2 and 3. Back then adds 5 and 4, and
    // Front adds 0 and 1. With fewer than 4 beads, `half - 2` would be negative.
    const edge = [first.length - 1, first.length - 2, half - 2, half - 1].map((index) => first[index])
    add('1&2 rows Step 1', 'right', edge)
    add('1&2 rows Step 2-Back', 'right', first.slice(half, -2).reverse())
    add('1&2 rows Step 2-Front', 'right', first.slice(0, half - 2))
  }

  let counter = isStrung ? 3 : 1
  for (row = isStrung ? 1 : 0; row < grid.length; row++) {
    const beads = beadsOfRow(grid, row)
    if (beads.length === 0) continue
    const fronts = beads.slice(0, Math.floor(beads.length / 2))
    const backs = beads.slice(fronts.length)
    // Each row with beads uses two numbers, even if one parity has no beads.
    for (const parity of [0, 1]) {
      const name = `R${counter++}`
      const ofParity = ({ column }: CellReference) => groupOf[column] % 2 === parity
      const [front, back] = [fronts.filter(ofParity), backs.filter(ofParity)]
      // At full width, the halves are joined at their right ends after the front; otherwise at
      // their left ends after the back.
      if (stageOf(row, parity === 0) === 'even') {
        const joins = front.length > 1 && back.length > 0
        add(`${name}-Front`, 'right', joins ? front.slice(0, -1) : front)
        if (joins) add(`${name}-increase +`, 'right', [front.at(-1)!, back.at(-1)!])
        add(`${name}-Back`, 'left', joins ? back.slice(0, -1) : back)
      } else {
        const joins = back.length > 1 && front.length > 0
        add(`${name}-Back`, 'left', joins ? back.slice(1) : back)
        if (joins) add(`${name}-increase +`, 'left', [front[0], back[0]])
        add(`${name}-Front`, 'right', joins ? front.slice(1) : front)
      }
    }
  }
  return steps
}

/** Returns a function that tells whether the leaf is widening, at its full width or narrowing in a row. */
function leafStages(grid: Grid) {
  const edges = grid.map((_, row) => {
    const beads = beadsOfRow(grid, row)
    return { left: beads[0]?.column ?? -1, right: beads.at(-1)?.column ?? -1 }
  })
  const above = (row: number) => edges[row - 1]?.right ?? -1
  const hasBoth = (row: number) => edges[row].right >= 0 && above(row) >= 0
  const widest = edges.findIndex(({ left }) => left === 0)
  const reached = edges.findIndex(({ right }, row) => hasBoth(row) && right > above(row))
  const narrower = edges.findIndex(
    ({ right }, row) => reached >= 0 && row > reached && hasBoth(row) && right < above(row),
  )
  // Losing two or more columns at once means that the narrowing starts half a row earlier. Right
  // edges of 3, 5, 7, 7 and 5 give `narrower` 4 and `narrowing` 3: the upper half of row 3 is
  // still even, its lower half already narrows.
  const isSteep = narrower >= 0 && edges[narrower].right <= above(narrower) - 2
  const narrowing = isSteep ? narrower - 1 : narrower

  return (row: number, isUpper: boolean): LeafStage => {
    if (row < widest || (row === widest && isUpper)) return 'widening'
    if (row === widest || row < narrowing) return 'even'
    return isSteep && row === narrowing && isUpper ? 'even' : 'narrowing'
  }
}
