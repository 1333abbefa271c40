import { type Argb, opaqueWhite } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { closestBeadColor } from '../../colour/nearest-bead'
import { colorCounts } from '../../colour/used-colours'

/**
 * New pieces are filled with pure white, which legends and materials show as the nearest white bead. When the grid
 * holds that bead too, returns the replacement that makes both one colour: otherwise one bead has two letters.
 */
export function doubledWhite(grid: Grid): ReadonlyMap<Argb, Argb> | null {
  const counts = colorCounts(grid)
  if (!counts.has(opaqueWhite)) return null
  const bead = closestBeadColor(opaqueWhite).colour
  return bead !== opaqueWhite && counts.has(bead) ? new Map([[opaqueWhite, bead]]) : null
}
