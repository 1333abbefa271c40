import type { StoredRecord } from '../../model/record-readers'
import { type CloudRecord, FieldChange } from '../../platform/cloud/cloud'

/** A design as the cloud keeps it: its beads in the compact form alone. */
export function designCloudCopy({ gridColors: _, ...record }: StoredRecord): CloudRecord {
  return { ...record, lastUpdated: FieldChange.serverTime }
}
