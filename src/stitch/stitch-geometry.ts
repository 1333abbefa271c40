import type { Point, Rect } from '../basics/rect'
import type { BeadProportions } from './bead-proportions'
import { type ShapedPlacement, trianglePlacement, warpedSquarePlacement } from './shaped-placement'
import { triangleSideRows, warpedSquareSideRows } from './side-profile'
import {
  fallbackStaggerLayout,
  firstAxis,
  phaseAt,
  type StaggerLayout,
  staggeredLayout,
  staggerOffset,
  straightLayout,
} from './stagger-layout'
import type { StitchStyle } from './stitch-style'

export interface PieceDescription {
  readonly columns: number
  readonly rows: number
  readonly style: StitchStyle
  readonly bead: BeadProportions
  readonly layout?: StaggerLayout | null
  /**
   * The number of side rows of a triangle or warped square, if the design states it. Otherwise it is derived from the
   * columns.
   */
  readonly sideRows?: number | null
  /** Adds space between the beads, for 3-D models. */
  readonly widenedSpacing?: boolean
}

const horizontalBeadStyles: readonly StitchStyle[] = ['brick', 'herringbone', 'triangle']

/** The tilt of herringbone beads, in radians. */
const herringboneTilt = 0.52
/** The gap between the two halves of a herringbone piece, in beads. */
const herringboneGap = 0.2

/**
 * The position of every bead of a design. Painting, hit tests, photo sampling, printed pages and the 3-D piece all use
 * it. A bead is a rectangle of `cellWidth` by `cellHeight`, rotated by `cellTurn` about its centre. In a triangle or
 * warped square some cells have no position: there `hasCell` is false and the numbers are NaN.
 */
export class StitchGeometry {
  readonly columns: number
  readonly rows: number
  readonly style: StitchStyle
  readonly staggerLayout: StaggerLayout | null
  readonly cellWidth: number
  readonly cellHeight: number
  /** The distance from one column to the next, and from one row to the next. */
  readonly columnPitch: number
  readonly rowPitch: number
  readonly patternSize: { readonly width: number; readonly height: number }
  /** The box around the beads of a triangle or warped square, without its margin. */
  readonly placedBounds: Rect | null

  private readonly placement: ShapedPlacement | null
  private readonly centreColumn: number
  /** Herringbone beads right of the centre are tilted by this angle, those left of it by its negative. */
  private readonly tilt: number
  private readonly columnShift: Float64Array
  private readonly columnDrop: Float64Array
  private readonly rowShift: Float64Array

  constructor(piece: PieceDescription) {
    const { columns, rows, style, bead, layout = null, widenedSpacing } = piece
    // In a triangle the beads lie along its lines. The placement only adds the rotation of each side.
    const isHorizontal = horizontalBeadStyles.includes(style) || layout?.variant === 'rope'
    this.columns = columns
    this.rows = rows
    this.style = style
    this.staggerLayout = layout
    this.cellWidth = isHorizontal ? bead.height : bead.width
    this.cellHeight = isHorizontal ? bead.width : bead.height
    this.centreColumn = Math.floor(columns / 2)

    const columnSpacing = widenedSpacing ? 1.05 : 1
    if (style === 'herringbone') {
      this.columnPitch = this.cellWidth * Math.cos(herringboneTilt) * columnSpacing
      this.rowPitch =
        (this.cellWidth * Math.sin(herringboneTilt) + this.cellHeight * Math.cos(herringboneTilt)) *
        (widenedSpacing ? 0.78 : 0.75)
      this.tilt = layout?.herringboneReversed ? -herringboneTilt : herringboneTilt
    } else {
      this.columnPitch = this.cellWidth * columnSpacing
      this.rowPitch = this.cellHeight * (widenedSpacing ? 1.04 : 1)
      this.tilt = 0
    }

    // One more entry than there are columns: guide lines are also drawn after the last one.
    this.columnShift = new Float64Array(columns + 1)
    this.columnDrop = new Float64Array(columns + 1)
    this.rowShift = new Float64Array(rows + 1)
    this.placement = placeShapedPiece(piece)
    this.placedBounds = this.placement?.bounds ?? null
    if (style === 'herringbone') this.bendColumns()
    else if (!this.placement) this.staggerBeads()
    this.patternSize = this.placement ?? this.measure()
  }

  hasCell(row: number, column: number): boolean {
    return !this.placement || (row < this.placement.sides && column < this.placement.beads)
  }

  /** The left edge of the bead before rotation. */
  cellLeft(row: number, column: number): number {
    if (this.placement) return this.placed(this.placement.centreX, row, column) - this.cellWidth / 2
    return column * this.columnPitch + this.columnShift[column] + this.rowShift[row]
  }

  cellTop(row: number, column: number): number {
    if (this.placement) return this.placed(this.placement.centreY, row, column) - this.cellHeight / 2
    return row * this.rowPitch + this.columnDrop[column]
  }

  centreX(row: number, column: number): number {
    return this.cellLeft(row, column) + this.cellWidth / 2
  }

  centreY(row: number, column: number): number {
    return this.cellTop(row, column) + this.cellHeight / 2
  }

  /** In radians, clockwise on the screen. */
  cellTurn(row: number, column: number): number {
    if (this.placement) return this.placed(this.placement.turn, row, column)
    return column < this.centreColumn ? -this.tilt : this.tilt
  }

  /** The bead before rotation; an empty rectangle for a cell without a position. */
  cellRect(row: number, column: number): Rect {
    return this.hasCell(row, column)
      ? {
          left: this.cellLeft(row, column),
          top: this.cellTop(row, column),
          width: this.cellWidth,
          height: this.cellHeight,
        }
      : { left: 0, top: 0, width: 0, height: 0 }
  }

  /**
   * The offset of a cell from the plain grid. In a triangle it is the bead's centre instead, in a warped square zero.
   */
  cellOffset(row: number, column: number): Point {
    if (this.placement) {
      const placed = this.style === 'triangle' && this.hasCell(row, column)
      return placed ? { x: this.centreX(row, column), y: this.centreY(row, column) } : { x: 0, y: 0 }
    }
    return { x: this.columnShift[column] + this.rowShift[row], y: this.columnDrop[column] }
  }

  private placed(values: Float64Array, row: number, column: number): number {
    return this.hasCell(row, column) ? values[row * this.placement!.beads + column] : Number.NaN
  }

  /** Columns are lower the further they are from the centre, or the nearer when the piece is reversed. */
  private bendColumns() {
    const slope = this.columnPitch * Math.tan(herringboneTilt)
    const furthest = this.columns - 1 - this.centreColumn
    for (let column = 0; column <= this.columns; column++) {
      const rightHalf = column >= this.centreColumn
      const fromCentre = rightHalf ? column - this.centreColumn : this.centreColumn - column - 1
      this.columnDrop[column] = slope * (this.tilt < 0 ? furthest - fromCentre : fromCentre)
      this.columnShift[column] = rightHalf ? herringboneGap * this.cellWidth : 0
    }
  }

  private staggerBeads() {
    const { style, rows, columns, cellWidth, cellHeight } = this
    const givenLayout = this.staggerLayout ?? fallbackStaggerLayout(style)
    const layout = firstAxis(givenLayout) ? givenLayout : defaultStagger(style)
    if (firstAxis(layout) === 'columns') {
      for (let column = 0; column <= columns; column++) {
        this.columnDrop[column] = staggerOffset(phaseAt(layout, 0, column, rows, columns)) * cellHeight
      }
    } else {
      for (let row = 0; row <= rows; row++) {
        this.rowShift[row] = staggerOffset(phaseAt(layout, row, 0, rows, columns)) * cellWidth
      }
    }
  }

  private measure() {
    const { columns, rows, style, cellWidth, cellHeight, columnPitch, rowPitch } = this
    let lastWidth = cellWidth
    let lastHeight = cellHeight
    if (style === 'peyote') {
      lastHeight += cellHeight / 2
    } else if (style === 'brick') {
      // Slightly less than the shifted rows extend. Existing pages and pictures are fitted to this size.
      lastWidth = cellHeight + cellWidth / 2
      lastHeight = cellWidth
    } else if (style === 'herringbone') {
      lastWidth += herringboneGap * cellWidth
      lastHeight += Math.max(0, this.centreColumn - 1) * columnPitch * Math.tan(herringboneTilt)
    }
    return {
      width: columns > 0 ? (columns - 1) * columnPitch + lastWidth : 0,
      height: rows > 0 ? (rows - 1) * rowPitch + lastHeight : 0,
    }
  }
}

function placeShapedPiece({ style, columns, bead, sideRows }: PieceDescription): ShapedPlacement | null {
  if (style === 'triangle') return trianglePlacement(sideRows ?? triangleSideRows(columns), bead)
  if (style === 'warpedSquare') return warpedSquarePlacement(sideRows ?? warpedSquareSideRows(columns), bead)
  return null
}

/** The stagger of a style when its layout does not define one. Brick rows are counted from the last. */
function defaultStagger(style: StitchStyle): StaggerLayout {
  if (style === 'peyote' || style === 'crochet') return staggeredLayout('columns')
  return style === 'brick' ? staggeredLayout('rows', { reverse: true }) : straightLayout('standard')
}
