import { isEmptyBeadColor, opaqueWhite } from '../basics/argb'
import { columnCount, filledGrid, rowCount } from '../basics/grid'
import type { Size } from '../basics/rect'
import { clamp } from '../basics/rounding'
import { usedGridColours } from '../colour/used-colours'
import { type Piece, pieceGeometry } from '../stitch/piece'

/** A grid with beads keeps its size when its aspect ratio differs from the photograph's by less than this factor. */
const tolerance = 1.2

/** The number of rows and columns that shows the photograph undistorted, or nearly so. */
export function fitGridToPhoto(piece: Piece, photo: Size): { rows: number; columns: number } {
  const { grid } = piece
  const [rows, columns] = [rowCount(grid), columnCount(grid)]
  const ten = pieceGeometry({ ...piece, grid: filledGrid(10, 10) }).patternSize
  const isBlank = usedGridColours(grid).every((colour) => isEmptyBeadColor(colour) || colour === opaqueWhite)

  const photoShape = photo.width / photo.height
  const shapes = (columns * ten.width) / (rows * ten.height) / photoShape
  if (!isBlank && Math.max(shapes, 1 / shapes) < tolerance) return { rows, columns }

  const longest = isBlank ? 80 : Math.max(rows, columns, 50)
  const cells = (photoShape * ten.height) / ten.width
  const side = (count: number) => clamp(Math.round(count), 5, 200)
  return cells >= 1
    ? { rows: side(longest / cells), columns: side(longest) }
    : { rows: side(longest), columns: side(longest * cells) }
}
