import { isRecord, type StoredRecord } from '../basics/record-readers'
import { storeBox } from '../platform/storage/boxes'
import { DesignDocument } from './design-document'

/*
 * Designs are stored in two boxes. "designs" contains every design that this device has loaded, "personal_designs"
 * those of the device's users. A user's own design is stored in both, and both copies are updated together.
 */

/** The boxes that contain a design. The first one has the valid copy. */
export const boxesOfDesign = (id: string) =>
  (['personal_designs', 'designs'] as const).filter((name) => storeBox(name).has(id))

export function storedDesign(id: string): DesignDocument | null {
  const [name] = boxesOfDesign(id)
  const record = name && storeBox(name).get(id)
  return isRecord(record) ? DesignDocument.fromMap({ ...record, id }) : null
}

/** The fields of a stored design without its beads, which are not decoded. Small designs may still include them. */
export function storedDesignFields(id: string): StoredRecord | null {
  const [name] = boxesOfDesign(id)
  const record = name && storeBox(name).getShortFields(id)
  return isRecord(record) ? record : null
}
