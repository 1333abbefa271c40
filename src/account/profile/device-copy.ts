/*
 * Keeps one profile record on this device, under a single key. A change is merged into the stored
 * record and written back as a whole.
 */
import { isRecord, type StoredRecord } from '../../basics/record-readers'
import { type CloudRecord, CloudTime } from '../../platform/cloud/cloud'
import { storeBox } from '../../platform/storage/boxes'
import { profileToLocalCache } from './user-profile'

/** The key of the last user's profile, which is stored on this device for offline use. */
const key = 'currentUser'

export function readDeviceCopy(uid: string): StoredRecord | null {
  const copy = storeBox('userProfile').get(key)
  // The key is shared by all users, so a copy with another id counts as none.
  return isRecord(copy) && copy.id === uid ? copy : null
}

export function writeDeviceCopy(record: StoredRecord, uid: string): Promise<void> {
  return storeBox('userProfile').put(key, profileToLocalCache(record, uid))
}

export function changeDeviceCopy(fields: CloudRecord, uid: string): Promise<void> {
  // Spread last, so it replaces any `lastUpdated` among the fields.
  const lastUpdated = CloudTime.fromDate(new Date())
  return writeDeviceCopy({ ...readDeviceCopy(uid), ...fields, lastUpdated }, uid)
}

export function forgetDeviceCopy(): Promise<void> {
  return storeBox('userProfile').delete(key)
}
