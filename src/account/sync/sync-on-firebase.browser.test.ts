/*
 * Syncs designs and folders through a Firebase project to check that its rules and queries allow
 * what the sync does. One copy of the code plays the devices in turn: `openMemoryBoxes` gives it
 * fresh storage, and the next sync has to fetch everything from the cloud. The signed-in user is a
 * fixed object, and document calls are counted on their way to the project.
 */
import { expect, inject, test, vi } from 'vitest'
import { deleteDesign, getPersonalDesigns, saveDesign } from '../../library/design-repository'
import { designFolders, watchDesignFolders } from '../../library/folders/folder-store'
import { DesignDocument } from '../../model/design-document'
import type { CloudDocuments } from '../../platform/cloud/cloud'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openFirebaseCloud } from '../../platform/cloud/firebase/firebase-cloud'
import { project } from '../../platform/cloud/firebase/test-project.fixture'
import { saveCloudSyncSetting } from '../../platform/cloud/sync-settings'
import { openMemoryBoxes } from '../../platform/storage/boxes'
import { syncAll } from './cloud-sync-service'

const servers = inject('cloudServers')

/** Counts the requests, except those within a transaction. */
function counted(documents: CloudDocuments, count: () => void): CloudDocuments {
  // Counts when a function is looked up, not when it is called, so taking one without calling it
  // counts as well.
  return new Proxy(documents, {
    get(target, name: keyof CloudDocuments) {
      if (name !== 'newId') count()
      return target[name]
    },
  })
}

// Skipped when no document server was provided.
test.runIf(servers.documents)(
  'two devices share their designs over a Firebase project and its rules',
  async () => {
    // A new user for each run, so that designs left by earlier runs are not found.
    const uid = `weaver${Date.now()}`
    // No account server is used. The user's id is instead written into the document server's
    // address, in front of the host.
    const cloud = await openFirebaseCloud(project, {
      ...servers,
      accounts: undefined,
      documents: servers.documents!.replace('//', `//${uid}@`),
    })
    let requestCount = 0
    const ann = { uid, email: null, displayName: 'Ann', signInMethods: [] }
    connectCloud({
      ...cloud,
      accounts: {
        ...cloud.accounts,
        current: () => ann,
        // Reports the user once, immediately. As the user never changes, there is nothing to stop.
        watch(listener) {
          listener(ann)
          return () => {}
        },
      },
      documents: counted(cloud.documents, () => {
        requestCount += 1
      }),
    })
    await cloud.documents.set(`users/${uid}`, { displayName: 'Ann' })
    const names = () => getPersonalDesigns().map(({ name }) => name)
    const design = DesignDocument.fromMap({ rows: 1, columns: 1, gridColors: [['ffff0000']] })

    await saveCloudSyncSetting(true)
    const { id } = await saveDesign(design.with({ name: 'Rose' }))
    await saveDesign(design.with({ name: 'Star' }))
    expect(await syncAll()).toBe(true)

    // Starts the second device. The sync setting has to be saved again, as it was kept in the
    // storage that has just been replaced.
    await openMemoryBoxes()
    await saveCloudSyncSetting(true)
    expect(await syncAll()).toBe(true)
    expect(names().sort()).toEqual(['Rose', 'Star'])
    requestCount = 0
    expect(await syncAll()).toBe(true)
    // Nothing has changed since the last sync, so a handful of requests must be enough.
    expect(requestCount).toBeLessThanOrEqual(5)
    await deleteDesign(id!)
    expect(await syncAll()).toBe(true)

    await openMemoryBoxes()
    await saveCloudSyncSetting(true)
    expect(await syncAll()).toBe(true)
    // The third device starts empty and must not receive the deleted rose.
    expect(names()).toEqual(['Star'])

    const stop = watchDesignFolders()
    expect(await syncAll()).toBe(true)
    const folders = { f: { id: 'f', name: 'Gifts' } }
    // Written straight to the cloud with no sync afterwards, so the folder can only arrive through
    // the watch.
    await cloud.documents.set(`users/${uid}/settings/designFolders`, { folders })
    await vi.waitFor(() => expect(designFolders.getState().folders.get('f')?.name).toBe('Gifts'), 5000)
    stop()
  },
)
