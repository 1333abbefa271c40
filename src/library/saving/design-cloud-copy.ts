import type { StoredRecord } from '../../basics/record-readers'
import { readCompactPattern, saveWithCompactPattern } from '../../model/compact-pattern'
import { DesignDocument, savedAtOf } from '../../model/design-document'
import { gridFromTexts, olderGridTexts } from '../../model/grid-texts'
import { type CloudRecord, FieldChange } from '../../platform/cloud/cloud'

/**
 * A design as the cloud stores it: only with beads in the compact format, because the cloud does not support nested
 * lists. Throws when the beads cannot be read, so that a damaged copy never replaces a good one.
 */
export function designCloudCopy(record: StoredRecord): CloudRecord {
  let design = DesignDocument.fromMap(record)
  if (!readCompactPattern(design)) {
    design = saveWithCompactPattern(design, gridFromTexts(olderGridTexts(record)), [], 'designCloudCopy')
    if (!readCompactPattern(design)) throw new Error('It has no beads that can be read.')
  }
  const { data } = design.with({ gridColors: undefined, gridColorsJson: undefined })
  return { ...data, savedAt: savedAtOf(record), lastUpdated: FieldChange.serverTime }
}
