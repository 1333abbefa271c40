import { beforeEach } from 'vitest'
import { openMemoryBoxes } from './platform/storage/boxes'
import { openMemoryFiles } from './platform/storage/device-files'
import { openMemoryPreferences } from './platform/storage/preferences'

// Every test starts on a new device.
beforeEach(async () => {
  await openMemoryBoxes()
  await openMemoryPreferences()
  openMemoryFiles()
})
