import type { StoredRecord } from '../../basics/record-readers'
import { readCompactPattern, saveWithCompactPattern } from '../../model/compact-pattern'
import { DesignDocument, savedAtOf } from '../../model/design-document'
import { gridFromTexts, olderGridTexts } from '../../model/grid-texts'
import { type CloudRecord, FieldChange } from '../../platform/cloud/cloud'

/**
 * A design as the cloud keeps it: its beads in the compact form alone, for lists within lists have no place there.
 * Fails when its beads cannot be read: a whole copy in the cloud is worth more than a damaged one.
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
