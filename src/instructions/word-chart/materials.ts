import type { Argb } from '../../basics/argb'
import { readableCode } from '../../colour/bead-colour'
import { closestBeadColor } from '../../colour/nearest-bead'
import type { Piece } from '../../stitch/piece'
import { pieceBeadCounts } from '../../stitch/piece-bead-counts'

/** A bead that has to be at hand before weaving begins. */
export interface MaterialEntry {
  readonly color: Argb
  /** Empty where the bead goes by its name. */
  readonly code: string
  readonly name: string
  readonly count: number
  /** The letter that the chart calls it by. */
  readonly symbol: string
}

/** In the order in which the beads are met. */
export function buildMaterials(piece: Piece, letters: ReadonlyMap<Argb, string>): MaterialEntry[] {
  return [...pieceBeadCounts(piece)].map(([color, count]) => {
    const { code, name } = closestBeadColor(color)
    return { color, code: readableCode(code), name, count, symbol: letters.get(color) ?? '?' }
  })
}
