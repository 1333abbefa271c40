import { opaqueWhite } from '../../basics/argb'
import { sharingRows } from '../../basics/grid'
import { isRecord } from '../../basics/record-readers'
import { usedGridColours } from '../../colour/used-colours'
import { gridAsColors } from '../../model/compact-pattern'
import { DesignDocument } from '../../model/design-document'
import { storeBox } from '../../platform/storage/boxes'
import { hasUnsavedSteps, noRecording } from './instruction-recording'
import { presentWork } from './working-state'

/** Whether another design would end something that is stored nowhere. */
export const hasUnsavedWork = () =>
  hasUnsavedBeads() || hasUnsavedSteps(presentWork()?.recording ?? noRecording)

/** Whether a new design would end coloured beads that are stored nowhere. */
export function hasUnsavedBeads(): boolean {
  const work = presentWork()
  if (!work || usedGridColours(work.grid).every((colour) => colour === opaqueWhite)) return false
  const id = work.designId ?? ''
  const record = storeBox('personal_designs').get(id) ?? storeBox('designs').get(id)
  if (!isRecord(record)) return true
  const stored = gridAsColors(DesignDocument.fromMap(record))
  return sharingRows(stored, work.grid) !== stored
}
