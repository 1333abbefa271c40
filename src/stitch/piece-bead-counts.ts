import { columnCount, rowCount } from '../basics/grid'
import { type ColorCounts, colorCounts } from '../colour/used-colours'
import { layoutOf, type Piece, pieceKind } from './piece'
import { starOf } from './star-layout'

/** The beads that a piece takes, by colour. A small star stores one square and is sewn from one a pin. */
export function pieceBeadCounts(piece: Piece): ColorCounts {
  const counts = colorCounts(piece.grid)
  if (pieceKind(piece) !== 'star') return counts
  const size = { rows: rowCount(piece.grid), columns: columnCount(piece.grid), sideRows: piece.sideRows }
  const { pins, hasSquarePerPin } = starOf(layoutOf(piece).variant, size)
  if (hasSquarePerPin) return counts
  return new Map([...counts].map(([colour, count]) => [colour, count * pins]))
}
