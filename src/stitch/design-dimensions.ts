/*
 * Computes the label and the size in millimetres of a finished piece. Stars, triangles and warped
 * squares take their size from the placement of their beads and are labelled by the rows of one
 * side. Other pieces are a plain multiple of the bead size.
 */
import { columnCount, rowCount } from '../basics/grid'
import type { Size } from '../basics/rect'
import { layoutOf, type Piece, pieceKind } from './piece'
import { trianglePlacement, warpedSquarePlacement } from './shaped-placement'
import { triangleSideRows, warpedSquareSideRows } from './side-profile'
import { layoutStarBeads, starOf } from './star-layout'

interface DesignDimensions {
  /** "10 x 20", or the number of rows of one side. */
  readonly label: string
  readonly widthMm: number
  readonly heightMm: number
}

/** The size of the finished piece. `countedRows` is for stitches whose weavers count other rows than the grid has. */
export function designDimensions(piece: Piece, countedRows = rowCount(piece.grid)): DesignDimensions {
  const [rows, columns] = [rowCount(piece.grid), columnCount(piece.grid)]
  const { style, beadSize } = piece
  const bead = { width: beadSize.widthMm, height: beadSize.heightMm }
  const sized = (label: string, { width, height }: Size) => ({ label, widthMm: width, heightMm: height })
  const kind = pieceKind(piece)
  if (kind === 'star') {
    const star = starOf(layoutOf(piece).variant, { rows, columns, sideRows: piece.sideRows })
    return sized(`${star.side.sideRows + 1} rows`, layoutStarBeads(star, 'front', bead).patternSize)
  }
  if (kind === 'triangle') {
    // A row count stored with the piece takes precedence over the one derived from the grid's
    // width.
    const sideRows = piece.sideRows ?? triangleSideRows(columns)
    return sized(`${sideRows} rows`, trianglePlacement(sideRows, bead).bounds)
  }
  if (kind === 'warpedSquare') {
    const sideRows = piece.sideRows ?? warpedSquareSideRows(columns)
    return sized(`${sideRows} rows`, warpedSquarePlacement(sideRows, bead).bounds)
  }
  // In these pieces the beads lie on their side, so the bead's height runs along the columns.
  const isHorizontal = style === 'brick' || style === 'herringbone' || kind === 'rope'
  // countedRows changes only the label: a loom grid of 10 rows counted as 20 keeps the height of
  // 10 beads.
  return sized(`${countedRows} x ${columns}`, {
    width: columns * (isHorizontal ? bead.height : bead.width),
    height: rows * (isHorizontal ? bead.width : bead.height),
  })
}
