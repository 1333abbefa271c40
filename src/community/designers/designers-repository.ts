import { isRecord, readInt, readRecordText, type StoredRecord } from '../../basics/record-readers'
import { lastSyncTime, moveSyncTime } from '../../platform/cloud/sync-times'
import { log, logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import {
  type PublicKind,
  publicChangesSince,
  refreshPublicCopies,
  removePublicCopies,
  storePublicCopies,
  withdrawnCopies,
} from '../public-copies'

/** A person or brand with public designs. Other fields of the record are read where they are needed. */
export class Designer {
  constructor(
    readonly id: string,
    readonly record: StoredRecord,
  ) {}

  get name() {
    return readRecordText(this.record.name) ?? ''
  }
  get bio() {
    return readRecordText(this.record.bio)
  }
  get avatarUrl() {
    return readRecordText(this.record.avatarUrl)
  }
  get designCount() {
    return readInt(this.record.designCount, 0)
  }
  get rating() {
    return typeof this.record.rating === 'number' ? this.record.rating : 0
  }
}

const designers: PublicKind = {
  name: 'designers',
  isPublic: ['isPersonal', '==', false],
  pictures: 'designer_',
}

/** Reads this device's copy. */
export function getDesigner(id: string): Designer | null {
  const record = storeBox('designers').get(id)
  return isRecord(record) ? new Designer(id, record) : null
}

/** Fetches designers again. Returns their number; 0 on failure. */
export async function refreshDesigners(ids: readonly string[]): Promise<number> {
  try {
    return await refreshPublicCopies(designers, ids)
  } catch (error) {
    logError('Error refreshing designers: ', error)
    return 0
  }
}

export interface DesignersSyncResult {
  readonly updatedIds: readonly string[]
}

/** Updates all designers. Throws when the server cannot be reached, so that nothing is deleted by mistake. */
export async function syncDesigners(): Promise<DesignersSyncResult> {
  const startedAt = new Date()
  const { changed, newest } = await publicChangesSince(designers, lastSyncTime('designers'))
  await storePublicCopies(designers, changed)
  await removePublicCopies(designers, await withdrawnCopies(designers))
  await moveSyncTime('designers', startedAt, newest)
  log(`Synced ${changed.length} designers`)
  return { updatedIds: changed.map(({ id }) => id) }
}
