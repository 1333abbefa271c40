import { storeBox } from '../storage/boxes'

const settingKey = 'cloud_sync_enabled'

/** Whether the user's designs, folders, beads and colours are synced with the cloud. */
export function isCloudSyncEnabled(): boolean {
  return storeBox('settings').get(settingKey) === true
}

export function saveCloudSyncSetting(enabled: boolean): Promise<void> {
  return storeBox('settings').put(settingKey, enabled)
}
