import { beforeEach } from 'vitest'
import { editorWindow } from './editor/state/editor-lock'
import type { Cloud } from './platform/cloud/cloud'
import { connectCloud } from './platform/cloud/current-cloud'
import { openMemoryBoxes } from './platform/storage/boxes'
import { openMemoryFiles } from './platform/storage/device-files'
import { openMemoryPreferences } from './platform/storage/preferences'

// Nobody is signed in unless a test changes that.
connectCloud({ accounts: { current: () => null } } as unknown as Cloud)

// Every test starts with empty storage, in the window that has the editor.
beforeEach(async () => {
  editorWindow.setState('this')
  await openMemoryBoxes()
  await openMemoryPreferences()
  openMemoryFiles()
})
