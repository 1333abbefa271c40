/*
 * Brings a user's bead colours on this device and in the cloud into line by comparing one time for
 * the whole set, so the newer side replaces the older and beads are not merged one by one. A sync
 * reads the cloud first and then downloads, uploads or does nothing. Edits made in this tab are
 * sent in the background. Both ways share one upload function, and each cloud request has a
 * deadline. A failed sync is logged and returned as false, a failed background upload is only
 * logged.
 */
import { FieldChange } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { withDeadline } from '../platform/cloud/deadline'
import { signedInUser } from '../platform/cloud/session'
import { log, logError } from '../platform/log'
import {
  type ColorOverrideState,
  claimColorOverrides,
  onColorOverridesEdited,
  overridesRecord,
  readColorOverrides,
  storeColorOverrides,
  storedColorOverrides,
} from './colour-overrides'

const patience = 10
const documentOf = (uid: string) => `users/${uid}/settings/colorOverrides`

/** Brings this device and the cloud into agreement: the side that changed last wins. Tells whether it worked. */
export async function syncColorOverrides(uid: string): Promise<boolean> {
  log(`[ColorOverrides] Starting cloud sync for user: ${uid}`)
  try {
    // Only the server can say that there is nothing yet: offline, everything is missing.
    const { data } = await inTime(cloud().documents.get(documentOf(uid), 'server'))
    const local = storedColorOverrides(uid)
    if (!data) {
      // With nothing on either side no empty record is written, and the sync still counts as
      // successful.
      if (local.overrides.size > 0) await uploadColorOverrides(uid, local)
      return true
    }
    const remote = readColorOverrides(data)
    log(
      `[ColorOverrides] Comparing timestamps - Local: ${local.lastUpdated.toISOString()}, Remote: ${remote.lastUpdated.toISOString()}`,
    )
    // Equal times match neither branch, so nothing is transferred.
    if (remote.lastUpdated > local.lastUpdated) {
      await storeColorOverrides(remote, uid)
      log(`[ColorOverrides] Downloaded ${remote.overrides.size} overrides from cloud (remote was newer)`)
    } else if (local.lastUpdated > remote.lastUpdated) {
      await uploadColorOverrides(uid, local)
    }
    return true
  } catch (error) {
    logError('[ColorOverrides] Cloud sync error: ', error)
    return false
  }
}

/** From start-up on: sends what the user changes, while they want their data in the cloud. */
export function uploadEditedColorOverrides(isSyncWanted: () => boolean): () => void {
  return onColorOverridesEdited(() => {
    // The user is looked up at each edit, not once at start-up, so an edit goes to the account
    // that is signed in at that moment.
    const uid = signedInUser()?.uid
    if (!uid || !isSyncWanted()) return
    // Not awaited, so the edit does not wait for the cloud. The catch keeps a failure from
    // becoming an unhandled rejection.
    uploadColorOverrides(uid, storedColorOverrides(uid)).catch((error) =>
      logError('[ColorOverrides] Background cloud upload failed: ', error),
    )
  })
}

async function uploadColorOverrides(uid: string, state: ColorOverrideState): Promise<void> {
  const record = { overrides: overridesRecord(state), lastUpdated: FieldChange.serverTime, version: 1 }
  await inTime(cloud().documents.set(documentOf(uid), record))
  log(`[ColorOverrides] Uploaded ${state.overrides.size} overrides to cloud`)
  // Reached only when the write succeeded in time, because a late or failed answer throws above.
  await claimColorOverrides(uid)
}

/**
 * Turns a missed deadline into an error, so that callers handle it like any other failure of the
 * cloud.
 */
async function inTime<T>(answer: Promise<T>): Promise<T> {
  const result = await withDeadline(answer, patience)
  if (result === 'late') throw new Error('The cloud does not answer.')
  return result
}
