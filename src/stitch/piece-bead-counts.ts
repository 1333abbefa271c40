import { columnCount, rowCount } from '../basics/grid'
import { type ColorCounts, colorCounts } from '../colour/used-colours'
import { layoutOf, type Piece, pieceKind } from './piece'
import { starOf } from './star-layout'

/** The beads needed for a piece, by colour. A small star stores a single square, which counts once for each pin. */
export function pieceBeadCounts(piece: Piece): ColorCounts {
  const counts = colorCounts(piece.grid)
  if (pieceKind(piece) !== 'star') return counts
  const size = { rows: rowCount(piece.grid), columns: columnCount(piece.grid), sideRows: piece.sideRows }
  const { pins, hasSquarePerPin } = starOf(layoutOf(piece).variant, size)
  if (hasSquarePerPin) return counts
  return new Map([...counts].map(([colour, count]) => [colour, count * pins]))
}
