import type { Argb } from '../basics/argb'
import type { Grid } from '../basics/grid'
import { runInBackground } from '../platform/device/background-task'
import { delicaColorList, exactBeadColor } from './colour-database'
import type { NearestColoursRequest } from './nearest-colour'
import RemapWorker from './remap-grid.worker?worker'
import { usedGridColours } from './used-colours'

/**
 * Maps every colour of the grid that is no known bead to the most similar Delica. Returns a map, not a grid, because
 * the user may edit the grid while the worker computes. `known` are further colours to leave unchanged.
 */
export async function findBeadColors(
  grid: Grid,
  known: ReadonlySet<Argb> = new Set(),
): Promise<ReadonlyMap<Argb, Argb>> {
  const unknown = usedGridColours(grid).filter((colour) => !known.has(colour) && !exactBeadColor(colour))
  if (unknown.length === 0) return new Map()
  const colours = Uint32Array.from(unknown)
  const candidates = Uint32Array.from(delicaColorList(), (bead) => bead.colour)
  const beads = await runInBackground<NearestColoursRequest, Uint32Array>(RemapWorker, {
    colours,
    candidates,
  })
  return new Map(unknown.map((colour, index) => [colour, beads[index]]))
}
