import { isRecord, type StoredRecord } from '../basics/record-readers'
import { storeBox } from '../platform/storage/boxes'
import { DesignDocument } from './design-document'

/*
 * Two boxes hold designs: "designs" all that this device has seen, "personal_designs" those that somebody made
 * here or brought along from another device. What belongs to a user stands in both and changes in both.
 */

/** The boxes in which a design stands. The first one counts. */
export const boxesOfDesign = (id: string) =>
  (['personal_designs', 'designs'] as const).filter((name) => storeBox(name).has(id))

/** A stored design with its beads. */
export function storedDesign(id: string): DesignDocument | null {
  const [name] = boxesOfDesign(id)
  const record = name && storeBox(name).get(id)
  return isRecord(record) ? DesignDocument.fromMap({ ...record, id }) : null
}

/** What is told of a stored design at once, while its beads stay packed. */
export function glanceAtDesign(id: string): StoredRecord | null {
  const [name] = boxesOfDesign(id)
  const record = name && storeBox(name).glance(id)
  return isRecord(record) ? record : null
}
