/*
 * Weaves herringbone by simulating how the columns grow, and collects the beads into steps on the
 * way. Pairs in the middle alternate with climbs on the left and right; after the last pair, the
 * sides go on alone until they are full or nothing more can be attached. `row` counts woven rows,
 * not grid rows, and raising it makes the next bead open a new step. The methods change shared
 * state, so their order matters and an instance serves for a single call of `weave`.
 */
import { type CellReference, columnCount, type Grid, rowCount } from '../../basics/grid'
import { isBead } from './bead-cells'
import { type PlannedStep, plannedStep, type StepDirection } from './step-model'

/**
 * Herringbone starts with a pair of columns in the middle. The columns beside them grow bead by bead, and each stays
 * two beads below its inner neighbour.
 */
export function herringboneSteps(grid: Grid): PlannedStep[] {
  // The middle pair needs two columns.
  return columnCount(grid) > 1 ? new HerringbonePiece(grid).weave() : []
}

interface OpenStep {
  readonly row: number
  readonly isPair: boolean
  readonly direction: StepDirection
  readonly beads: CellReference[]
}

class HerringbonePiece {
  private readonly rows: number
  private readonly columns: number
  /** The row of the next bead in each column. */
  private readonly heights: number[]
  private readonly left: readonly number[]
  private readonly right: readonly number[]
  private readonly steps: OpenStep[] = []
  private row = 1
  private pairs = 0
  private direction: StepDirection = 'right'
  private isLeftNext = true

  constructor(private readonly grid: Grid) {
    this.rows = rowCount(grid)
    this.columns = columnCount(grid)
    this.heights = new Array(this.columns).fill(0)
    const middle = Math.floor(this.columns / 2)
    const all = [...this.heights.keys()]
    // Both sides are listed from the middle outwards. Six columns give the pair 2 and 3, left 1
    // and 0, and right 4 and 5.
    this.left = all.slice(0, middle - 1).reverse()
    this.right = all.slice(middle + 1)
  }

  weave(): PlannedStep[] {
    this.addPair(0)
    if (this.rows > 1) {
      this.row++
      this.addPair(1)
    }
    for (let row = 2; row < this.rows; row++) {
      this.climbNextSide(false)
      this.addPair(row)
    }
    this.finishColumns()
    this.finishWideSides()

    return this.steps.map(({ row, isPair, direction, beads }, index) => {
      const ending = index === this.steps.length - 1 ? ' finish' : isPair ? ' . HB pair' : ''
      const label = `Row ${ending === ' finish' ? this.row : row}${ending}`
      return plannedStep(label, direction, beads[0].row, beads, { inReadingOrder: true })
    })
  }

  private addPair(row: number) {
    const middle = Math.floor(this.columns / 2)
    const isRightward = this.pairs++ % 2 === 0
    const beads = [middle - 1, middle].map((column) => ({ row, column })).filter(this.hasBead)
    if (!isRightward) beads.reverse()
    const direction = isRightward ? 'right' : 'left'
    if (beads.length > 0) this.steps.push({ row: this.row, isPair: true, direction, beads })
    // Set even when the cells are empty, so that the side columns can still climb past a gap in
    // the middle.
    this.heights[middle - 1] = row + 1
    this.heights[middle] = row + 1
  }

  /**
   * An arrow function, because `filter` calls it without the instance.
   */
  private hasBead = ({ row, column }: CellReference) => isBead(this.grid, row, column)

  private isDone = (column: number) => this.heights[column] >= this.rows

  private hasBeadsLeft(): boolean {
    return this.heights.some((height, column) =>
      this.grid.some((_, row) => row >= height && isBead(this.grid, row, column)),
    )
  }

  private finishColumns() {
    while (this.heights.some((_, column) => !this.isDone(column))) {
      const side = this.isLeftNext ? this.left : this.right
      // A side without columns cannot grow, such as the left one in a grid of 3 columns, so it
      // must not end the loop.
      if (!this.climbNextSide(false) && side.length > 0) return
    }
  }

  /** Finishes a piece that is wider than long: its outer columns are incomplete when the inner ones are done. */
  private finishWideSides() {
    let sidesWithoutGrowth = 0
    while (sidesWithoutGrowth < 2 && this.hasBeadsLeft())
      sidesWithoutGrowth = this.climbNextSide(true) ? 0 : sidesWithoutGrowth + 1
  }

  /**
   * Goes outwards to the last column that a bead can be attached to, and back, adding beads on the way. Returns false
   * when no column grew.
   */
  private climbNextSide(passesDoneColumns: boolean): boolean {
    const isLeft = this.isLeftNext
    this.isLeftNext = !isLeft
    const side = isLeft ? this.left : this.right
    const reached: number[] = []
    for (const [place, column] of side.entries()) {
      if (this.isDone(column)) {
        if (passesDoneColumns) continue
        break
      }
      const inner = side[place - 1]
      // If the inner column has reached height 4, a column at height 2 may grow, but one at 3 has
      // to wait.
      const isAttachable =
        place === 0 ||
        this.heights[column] <= this.heights[inner] - 2 ||
        (passesDoneColumns && this.isDone(inner))
      if (!isAttachable) break
      if (this.heights[column] === 0) {
        this.direction = isLeft ? 'right' : 'left'
        if (isLeft) this.row++
      }
      this.climb(column)
      reached.push(column)
    }
    const furthest = reached.pop()
    if (furthest === undefined) return false
    // On the left, the furthest column gets one bead and the others two. On the right, the
    // furthest gets its second bead in a new row, so columns 4 and 5 are climbed in the order 4,
    // 5, 5, 4.
    if (!isLeft) {
      this.row++
      this.climb(furthest)
    }
    for (const column of reached.reverse()) this.climb(column)
    return true
  }

  private climb(column: number) {
    if (this.isDone(column)) return
    // The height rises even when the cell is empty, so a gap does not hold up the columns further
    // out.
    const bead = { row: this.heights[column]++, column }
    if (!this.hasBead(bead)) return
    const last = this.steps.at(-1)
    // A pair step is never extended, even if `row` has not changed since.
    if (last && !last.isPair && last.row === this.row) last.beads.push(bead)
    else this.steps.push({ row: this.row, isPair: false, direction: this.direction, beads: [bead] })
  }
}
