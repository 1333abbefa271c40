import { syncCollections } from '../../community/collections/collections-repository'
import { processSyncResults, pruneDesignerUpdates } from '../../community/designers/designer-updates'
import { syncDesigners } from '../../community/designers/designers-repository'
import { answerInTime } from '../../platform/cloud/deadline'
import { isSignedIn } from '../../platform/cloud/session'
import { hasServer } from '../../platform/deployment'
import { notify } from '../../platform/device/notifications'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'
import { translateKey } from '../../ui/language/language'
import { syncAll } from './cloud-sync-service'
import { publicSyncStatus } from './sync-state'

const doneKey = 'has_synced_public_data'

/** Whether designers and collections were ever downloaded. Until then, pages wait for them. */
export const hasSyncedPublicData = () => storeBox('metadata').get(doneKey) === true

let running: Promise<void> | null = null

/** Updates designers and collections, then the user's own data. Never throws: the result is in `publicSyncStatus`. */
export function syncPublicData(): Promise<void> {
  running ??= run().finally(() => {
    running = null
  })
  return running
}

/** For all public data: a first visit downloads every collection. */
const timeoutSeconds = 120

async function run(): Promise<void> {
  publicSyncStatus.setState('syncing')
  try {
    if (!isSignedIn()) throw new Error('Nobody is signed in.')
    const arriving = Promise.all([syncDesigners(), syncCollections()])
    const [designers, collections] = await answerInTime(arriving, timeoutSeconds)
    await pruneDesignerUpdates()
    await processSyncResults(designers, collections)
    if (collections.updatedIds.length > 0 && hasSyncedPublicData()) void notifyOfNewPatterns()
    await storeBox('metadata').put(doneKey, true)
    publicSyncStatus.setState('completed')
  } catch (error) {
    logError('Error during sync: ', error)
    publicSyncStatus.setState('error')
  }
  await syncAll()
}

/** Shows a notification about new patterns if there is no server to send one. */
async function notifyOfNewPatterns(): Promise<void> {
  if (!hasServer)
    await notify({ title: 'Orvane', body: translateKey('notifications.new_patterns'), tag: 'new-patterns' })
}
