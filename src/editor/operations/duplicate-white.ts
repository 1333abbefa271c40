import { type Argb, opaqueWhite } from '../../basics/argb'
import type { Grid } from '../../basics/grid'
import { closestBeadColor } from '../../colour/nearest-bead'
import { colorCounts } from '../../colour/used-colours'

/**
 * New pieces are filled with pure white, which the legend and the list of materials show as the most similar white
 * bead. If the grid also contains that bead, it would be listed twice with different letters. Then this returns a
 * colour replacement that merges the two.
 */
export function duplicateWhiteReplacement(grid: Grid): ReadonlyMap<Argb, Argb> | null {
  const counts = colorCounts(grid)
  if (!counts.has(opaqueWhite)) return null
  const bead = closestBeadColor(opaqueWhite).colour
  return bead !== opaqueWhite && counts.has(bead) ? new Map([[opaqueWhite, bead]]) : null
}
