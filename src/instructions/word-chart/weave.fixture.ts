import type { CellReference } from '../../basics/grid'
import { type Piece, pieceGeometry } from '../../stitch/piece'
import type { WordChartStep } from './step-model'

/**
 * Simulates the weaving of a chart. Returns the number of different beads, and the labels of steps that repeat a bead
 * or have one without a neighbour to attach it to.
 */
export function weave(piece: Piece, steps: readonly WordChartStep[]) {
  const geometry = pieceGeometry(piece)
  const reach = 1.4 * Math.max(geometry.cellWidth, geometry.cellHeight)
  const key = ({ row, column }: CellReference) => row * 1000 + column
  const woven = new Set<number>()
  const loose: string[] = []
  const isAttachable = (bead: CellReference) => {
    for (let row = bead.row - 2; row <= bead.row + 2; row++) {
      for (let column = bead.column - 2; column <= bead.column + 2; column++) {
        if (!woven.has(key({ row, column }))) continue
        const x = geometry.centreX(row, column) - geometry.centreX(bead.row, bead.column)
        const y = geometry.centreY(row, column) - geometry.centreY(bead.row, bead.column)
        if (Math.hypot(x, y) < reach) return true
      }
    }
    return false
  }
  const firstLine = steps.find(({ positions }) => positions.length > 0)?.lineIndex
  for (const { label, positions, lineIndex } of steps) {
    for (const bead of positions) {
      const isStrung = lineIndex === firstLine || lineIndex < 0
      if (woven.has(key(bead)) || !(isStrung || isAttachable(bead))) loose.push(label)
      woven.add(key(bead))
    }
  }
  return { beads: woven.size, loose }
}
