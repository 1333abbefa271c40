import { opaqueWhite } from '../../basics/argb'
import { sharingRows } from '../../basics/grid'
import { usedGridColours } from '../../colour/used-colours'
import { gridAsColors } from '../../model/compact-pattern'
import { storedDesign } from '../../model/stored-designs'
import { hasUnsavedSteps, noRecording } from './instruction-recording'
import { presentWork } from './working-state'

/** Whether another design would end something that is stored nowhere. */
export const hasUnsavedWork = () =>
  hasUnsavedBeads() || hasUnsavedSteps(presentWork()?.recording ?? noRecording)

/** Whether a new design would end coloured beads that are stored nowhere. */
export function hasUnsavedBeads(): boolean {
  const work = presentWork()
  if (!work || usedGridColours(work.grid).every((colour) => colour === opaqueWhite)) return false
  const design = storedDesign(work.designId ?? '')
  if (!design) return true
  const stored = gridAsColors(design)
  return sharingRows(stored, work.grid) !== stored
}
