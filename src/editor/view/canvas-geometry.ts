import { type CellReference, columnCount, rowCount } from '../../basics/grid'
import type { Point, Size } from '../../basics/rect'
import { layoutCellAt } from '../../stitch/cell-hit-test'
import { CellMask } from '../../stitch/cell-mask'
import { starCellAt } from '../../stitch/star-layout'
import { type PanZoom, unmoved } from '../../ui/pictures/pan-zoom'
import type { CellPitch } from '../operations/paste-cells'
import type { ShownPiece } from '../painters/grid-painter-config'
import { type PatternPlaces, patternPlaces, type VisitBead, visitBeads } from '../painters/pattern-places'
import { QuarterTurns } from '../painters/quarter-turns'

/** The middle of a bead in the drawing, and how far it leans. */
export interface BeadPlace extends Point {
  readonly turn: number
}

export interface ShownBead extends CellReference, BeadPlace {}

/**
 * How the beads of a grid lie on the screen, and which bead lies under a finger.
 *
 * Points of the grid belong to the drawing as it is before the view turns, moves and enlarges it. Points of the
 * screen are CSS pixels, counted from the middle of the view.
 */
export class CanvasGeometry {
  readonly places: PatternPlaces
  /** Of the turned drawing, before it is enlarged. */
  readonly shownSize: Size
  /** Where the top left corner of the shown drawing lies on the screen. */
  readonly corner: Point
  private readonly turns: QuarterTurns

  constructor(
    private readonly pattern: ShownPiece,
    quarterTurns: number,
    readonly view: PanZoom,
  ) {
    this.places = patternPlaces(pattern)
    this.turns = new QuarterTurns(quarterTurns, this.places.size)
    this.shownSize = this.turns.size
    const { width, height } = this.shownSize
    this.corner = { x: view.x - (view.scale * width) / 2, y: view.y - (view.scale * height) / 2 }
  }

  /** How the drawing lies on a sheet of this size, counted from its corner. */
  placeOn({ width, height }: Size) {
    const { corner, view } = this
    return { width, height, left: width / 2 + corner.x, top: height / 2 + corner.y, scale: view.scale }
  }

  /** A point of the turned drawing. */
  screenToShown({ x, y }: Point): Point {
    const { corner, view } = this
    return { x: (x - corner.x) / view.scale, y: (y - corner.y) / view.scale }
  }

  screenToGrid(at: Point): Point {
    return this.turns.unturned(this.screenToShown(at))
  }

  /** For what stands upright at a point of the turned drawing, such as the swatches of the legend. */
  uprightAt(shown: Point): BeadPlace {
    return { ...this.turns.unturned(shown), turn: -this.turns.angle }
  }

  gridToScreen(point: Point): Point {
    const { corner, turns, view } = this
    const { x, y } = turns.turned(point)
    return { x: corner.x + view.scale * x, y: corner.y + view.scale * y }
  }

  /** Rows and columns are straight lines on the screen, apart from their stagger. */
  get isPlain(): boolean {
    return !this.places.star && !this.places.geometry.placedBounds
  }

  /** The cell whose bead lies under a point of the grid, or null between the beads. */
  cellAt({ x, y }: Point): CellReference | null {
    const { star, geometry, firstRow } = this.places
    if (star) return starCellAt(star, x, y)
    const cell = layoutCellAt(geometry, x, y)
    return cell && { row: firstRow + cell.row, column: cell.column }
  }

  /**
   * For copied beads, which keep their rows and columns: a point of the grid among its cells. In a shaped piece
   * the cells count as if they lay one beside the other.
   */
  pointAmongCells(point: Point): { readonly point: Point; readonly cells: CellPitch } {
    if (this.isPlain) return { point, cells: this.places.geometry }
    const cell = this.cellAt(point)
    const { grid } = this.pattern
    return {
      point: cell ? { x: cell.column + 0.5, y: cell.row + 0.5 } : { x: Infinity, y: Infinity },
      cells: { rows: rowCount(grid), columns: columnCount(grid), rowPitch: 1, columnPitch: 1 },
    }
  }

  /** The cells that have a bead with its middle in some part of the grid. */
  cellsWhere(isInside: (x: number, y: number) => boolean): CellMask {
    const cells = new CellMask(rowCount(this.pattern.grid), columnCount(this.pattern.grid))
    this.forEachBead((row, column, x, y) => {
      if (isInside(x, y)) cells.add(row, column)
    })
    return cells
  }

  /** How a cell's bead lies. A star may show a cell on each of its pins; then it is the one nearest to a point. */
  beadOf({ row, column }: CellReference, near: Point): ShownBead | null {
    const { geometry, firstRow } = this.places
    if (this.places.star) return this.nearestBead(near, (bead) => bead.row === row && bead.column === column)
    const line = row - firstRow
    const isInside = line >= 0 && line < geometry.rows && column >= 0 && column < geometry.columns
    if (!isInside || !geometry.hasCell(line, column)) return null
    const turn = geometry.cellTurn(line, column)
    return { row, column, x: geometry.centreX(line, column), y: geometry.centreY(line, column), turn }
  }

  /** The size of a bead on the screen, and how far it is turned there. */
  shapeOf({ turn }: BeadPlace): Size & { readonly turn: number } {
    const { cellWidth, cellHeight } = this.places.star ?? this.places.geometry
    const { scale } = this.view
    return { width: scale * cellWidth, height: scale * cellHeight, turn: turn + this.turns.angle }
  }

  /** The bead with its middle nearest to a point of the grid, among those that are asked for. */
  nearestBead({ x, y }: Point, isWanted: (bead: ShownBead) => boolean = () => true): ShownBead | null {
    let nearest = Infinity
    let found: ShownBead | null = null
    this.forEachBead((row, column, beadX, beadY, turn) => {
      const distance = (beadX - x) ** 2 + (beadY - y) ** 2
      if (distance >= nearest) return
      const bead = { row, column, x: beadX, y: beadY, turn }
      if (!isWanted(bead)) return
      nearest = distance
      found = bead
    })
    return found
  }

  private forEachBead(visit: VisitBead): void {
    const { width, height } = this.places.size
    visitBeads(this.places, { left: 0, top: 0, width, height }, visit)
  }
}

export function canvasGeometry(
  pattern: ShownPiece,
  quarterTurns: number,
  view: PanZoom = unmoved,
): CanvasGeometry {
  return new CanvasGeometry(pattern, quarterTurns, view)
}
