import { isEmptyBeadColor } from '../basics/argb'
import type { Grid } from '../basics/grid'
import type { Point } from '../basics/rect'
import type { StitchGeometry } from './stitch-geometry'

/** The wedge that is cut out of a loom band. Folding the band at its tip closes the wedge and forms a V. */
interface VFold {
  /** The tip: the rightmost bead of the band. */
  readonly row: number
  readonly column: number
  /** The y of the fold, measured as in `packedPosition`. */
  readonly foldLine: number
  /** The number of wedge rows on either side of the fold, and the column where the wedge begins. */
  readonly notchRows: number
  readonly notchColumn: number
  /** The rotation of each half that closes the wedge, in radians; 0 for a band without a wedge. */
  readonly angle: number
}

/** In a finished piece the beads lie slightly closer together than in the pattern. */
const packing = 0.96

/** The top left corner of a cell in the finished piece, measured from the centre of the piece. */
export function packedPosition(geometry: StitchGeometry, row: number, column: number): Point {
  const offset = geometry.cellOffset(row, column)
  return {
    x: column * geometry.columnPitch * packing + offset.x - geometry.patternSize.width / 2,
    y: row * geometry.rowPitch * packing + offset.y - geometry.patternSize.height / 2,
  }
}

export function analyzeVDart(grid: Grid, geometry: StitchGeometry): VFold {
  const middle = Math.floor(grid.length / 2)
  const isEven = grid.length % 2 === 0
  const tip = findTip(grid, middle)
  const lineAt = (row: number) => packedPosition(geometry, row, tip.column).y
  const above = isEven ? middle - 1 : tip.row
  const below = isEven ? middle : tip.row

  let notchRows = 0
  let notchColumn = tip.column
  for (let column = tip.column; column >= 0; column--) {
    const open = Math.max(emptyCells(grid, column, above, -1), emptyCells(grid, column, below, 1))
    if (open > 0) notchColumn = column
    notchRows = Math.max(notchRows, open)
  }
  const length = (tip.column - notchColumn) * geometry.columnPitch * packing
  const opening = notchRows * geometry.rowPitch * packing
  const angle = notchRows === 0 ? 0 : length < 0.001 ? Math.PI / 4 : Math.atan2(opening, length)
  return { ...tip, foldLine: (lineAt(above) + lineAt(below)) / 2, notchRows, notchColumn, angle }
}

/** The rightmost bead; of several, the one nearest to the middle row. */
function findTip(grid: Grid, middle: number) {
  let tip = { row: middle, column: 0 }
  grid.forEach((cells, row) => {
    const column = cells.findLastIndex((colour) => !isEmptyBeadColor(colour))
    const isNearer = Math.abs(row - middle) < Math.abs(tip.row - middle)
    if (column > tip.column || (column === tip.column && isNearer)) tip = { row, column }
  })
  return tip
}

function emptyCells(grid: Grid, column: number, fromRow: number, step: 1 | -1): number {
  let row = fromRow
  while (row >= 0 && row < grid.length && isEmptyBeadColor(grid[row][column] ?? 0)) row += step
  return Math.abs(row - fromRow)
}
