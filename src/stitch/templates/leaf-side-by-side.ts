import { isEmptyBeadColor } from '../../basics/argb'
import { columnCount, type Grid, rowCount } from '../../basics/grid'
import { leafEarringSize } from './earring-templates'

/** The number of empty columns between the two halves. */
const gap = 2

/** Opens a folded leaf: each row of the lower half is placed beside its row of the upper half. */
export function widenLeafGrid(grid: Grid): Grid {
  const rows = rowCount(grid)
  const columns = columnCount(grid)
  const halfRows = Math.floor(rows / 2)
  const width = columns + 2 * leafEarringSize(rows, columns).width + gap
  return grid.slice(0, halfRows).map((upper, row) => {
    const wide = new Uint32Array(width)
    wide.set(upper)
    const end = upper.findLastIndex((colour) => !isEmptyBeadColor(colour)) + 1
    const lower = grid[halfRows + 1 + row]?.filter((colour) => !isEmptyBeadColor(colour)) ?? []
    wide.set(lower.slice(0, width - end - gap), end + gap)
    return wide
  })
}
