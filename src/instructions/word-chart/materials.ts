import type { Argb } from '../../basics/argb'
import { readableCode } from '../../colour/bead-colour'
import { closestBeadColor } from '../../colour/nearest-bead'
import type { Piece } from '../../stitch/piece'
import { pieceBeadCounts } from '../../stitch/piece-bead-counts'

/** A bead colour that the piece needs. */
export interface MaterialEntry {
  readonly color: Argb
  /** Empty for beads that are known only by name. */
  readonly code: string
  readonly name: string
  readonly count: number
  /** The bead's letter in the chart. */
  readonly symbol: string
}

/** Lists the bead colours in the order in which they first appear. */
export function buildMaterials(piece: Piece, letters: ReadonlyMap<Argb, string>): MaterialEntry[] {
  return [...pieceBeadCounts(piece)].map(([color, count]) => {
    const { code, name } = closestBeadColor(color)
    return { color, code: readableCode(code), name, count, symbol: letters.get(color) ?? '?' }
  })
}
