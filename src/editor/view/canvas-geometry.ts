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

/** The centre of a bead in the drawing, and its rotation in radians. */
export interface BeadPlace extends Point {
  readonly turn: number
}

export interface ShownBead extends CellReference, BeadPlace {}

/**
 * Converts between the grid and the screen, and finds the bead under a finger. Grid points are in the drawing's
 * coordinates before rotation, panning and zooming. Screen points are in CSS pixels, relative to the centre of the
 * view.
 */
export class CanvasGeometry {
  readonly places: PatternPlaces
  /** The size of the rotated drawing before zooming. */
  readonly shownSize: Size
  /** The screen position of the drawing's top left corner. */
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

  /** The position of the drawing on an area of this size, relative to the area's corner. */
  placeOn({ width, height }: Size) {
    const { corner, view } = this
    return { width, height, left: width / 2 + corner.x, top: height / 2 + corner.y, scale: view.scale }
  }

  /** Converts a screen point to the rotated drawing. */
  screenToShown({ x, y }: Point): Point {
    const { corner, view } = this
    return { x: (x - corner.x) / view.scale, y: (y - corner.y) / view.scale }
  }

  screenToGrid(at: Point): Point {
    return this.turns.unrotate(this.screenToShown(at))
  }

  /**
   * Converts a point of the rotated drawing to the place of something that is upright on the screen, such as a swatch
   * of the legend.
   */
  uprightAt(shown: Point): BeadPlace {
    return { ...this.turns.unrotate(shown), turn: -this.turns.angle }
  }

  gridToScreen(point: Point): Point {
    const { corner, turns, view } = this
    const { x, y } = turns.rotate(point)
    return { x: corner.x + view.scale * x, y: corner.y + view.scale * y }
  }

  /** True when rows and columns are straight lines on the screen, apart from their stagger. */
  get isPlain(): boolean {
    return !this.places.star && !this.places.geometry.placedBounds
  }

  /** The cell of the bead at a grid point, or null between beads. */
  cellAt({ x, y }: Point): CellReference | null {
    const { star, geometry, firstRow } = this.places
    if (star) return starCellAt(star, x, y)
    const cell = layoutCellAt(geometry, x, y)
    return cell && { row: firstRow + cell.row, column: cell.column }
  }

  /** For pasting: a grid point relative to the cells. A shaped piece is treated as if its cells formed a plain grid. */
  pointAmongCells(point: Point): { readonly point: Point; readonly cells: CellPitch } {
    if (this.isPlain) return { point, cells: this.places.geometry }
    const cell = this.cellAt(point)
    const { grid } = this.pattern
    return {
      point: cell ? { x: cell.column + 0.5, y: cell.row + 0.5 } : { x: Infinity, y: Infinity },
      cells: { rows: rowCount(grid), columns: columnCount(grid), rowPitch: 1, columnPitch: 1 },
    }
  }

  /** The cells whose bead centres satisfy the condition. */
  cellsWhere(isInside: (x: number, y: number) => boolean): CellMask {
    const cells = new CellMask(rowCount(this.pattern.grid), columnCount(this.pattern.grid))
    this.forEachBead((row, column, x, y) => {
      if (isInside(x, y)) cells.add(row, column)
    })
    return cells
  }

  /** The position of a cell's bead. A star may show a cell on several pins; the one nearest to `near` is returned. */
  beadOf({ row, column }: CellReference, near: Point): ShownBead | null {
    const { geometry, firstRow } = this.places
    if (this.places.star) return this.nearestBead(near, (bead) => bead.row === row && bead.column === column)
    const line = row - firstRow
    const isInside = line >= 0 && line < geometry.rows && column >= 0 && column < geometry.columns
    if (!isInside || !geometry.hasCell(line, column)) return null
    const turn = geometry.cellTurn(line, column)
    return { row, column, x: geometry.centreX(line, column), y: geometry.centreY(line, column), turn }
  }

  /** The size and rotation of a bead on the screen. */
  shapeOf({ turn }: BeadPlace): Size & { readonly turn: number } {
    const { cellWidth, cellHeight } = this.places.star ?? this.places.geometry
    const { scale } = this.view
    return { width: scale * cellWidth, height: scale * cellHeight, turn: turn + this.turns.angle }
  }

  /** The bead whose centre is nearest to a grid point, among those that `isWanted` accepts. */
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
