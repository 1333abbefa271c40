import { type Argb, opaqueWhite } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { closestBeadColor } from '../../colour/nearest-bead'
import { colorCounts } from '../../colour/used-colours'

/**
 * Pieces begin in pure white, which stands for the whitest bead that can be bought. Once that bead itself lies in
 * the grid, pure white becomes it, or legends and materials would list one bead twice.
 */
export function doubledWhite(grid: Grid): ReadonlyMap<Argb, Argb> | null {
  const counts = colorCounts(grid)
  if (!counts.has(opaqueWhite)) return null
  const bead = closestBeadColor(opaqueWhite).colour
  return bead !== opaqueWhite && counts.has(bead) ? new Map([[opaqueWhite, bead]]) : null
}
