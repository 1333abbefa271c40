/*
 * Sets up what can wait until the first page is visible: colours, folders, inventory, and the
 * watchers for storage, users and new versions. It runs once and returns at once, while the
 * asynchronous parts log their own failures. Synchronisation, notifications and the image model
 * wait further, until somebody is signed in. Losing the editor and a change of user share one way
 * of closing the open work.
 */
import { saveUserProfile } from '../account/profile/profile-repository'
import { userProfileStream } from '../account/profile/profile-stream'
import { registerBuiltInBeadColours } from '../colour/colour-database'
import { onColorOverridesEdited, watchColorOverrides } from '../colour/colour-overrides'
import { onEditorLost } from '../editor/state/editor-lock'
import { watchDesignFolders } from '../library/folders/folder-store'
import { watchSignedInUser } from '../platform/cloud/session'
import { hasServer } from '../platform/deployment'
import { currentDeviceModel } from '../platform/device/device-information'
import { deviceLanguages } from '../platform/device/languages'
import { reloadPage } from '../platform/device/page-life'
import { installServiceWorker, waitingVersion } from '../platform/device/service-worker'
import { log, logError } from '../platform/log'
import { onDatabaseCleared, onDatabaseLost } from '../platform/storage/database'
import { watchFailedWrites } from '../platform/storage/failed-writes'
import { whenOwnerLeaves } from '../platform/storage/own-entries'
import { keepStoragePersistent } from '../platform/storage/persistent-storage'
import { deleteAllThumbnails } from '../services/thumbnail-service'
import { translateKey } from '../ui/language/language'
import { closeAllDialogs } from '../ui/messages/dialogs'
import { showErrorMessage, showMessage } from '../ui/messages/messages'
import { offerReload } from './offer-reload'

/** Runs when the first page is visible. Errors in here do not stop the application. */
export function finishStart(): void {
  log(`Device Info: ${currentDeviceModel() ?? 'unknown'}`)
  log(`Preferred languages: ${deviceLanguages().join(', ')}, Current locale: ${deviceLanguages()[0]}`)
  registerBuiltInBeadColours().catch((error) => logError('The bead catalogues are not loaded: ', error))
  watchColorOverrides()
  // Thumbnails drawn with the former colours would be out of date after an edit, so they are all
  // deleted.
  onColorOverridesEdited(deleteAllThumbnails)
  watchDesignFolders()
  import('../inventory/inventory-store')
    .then(({ watchInventory }) => watchInventory())
    .catch((error) => logError('Failed to register inventory colors (non-critical): ', error))
  watchFailedWrites((problem) =>
    showErrorMessage(translateKey(problem === 'disk-full' ? 'storage.disk_full' : 'storage.write_failed')),
  )
  // Without a server there is nowhere else to fetch the profile from, so the copy still in memory
  // is written back to the emptied database.
  onDatabaseCleared(async () => {
    const { profile } = userProfileStream.getState()
    if (profile && !hasServer) await saveUserProfile(profile)
  })
  onDatabaseLost(reloadPage)
  // Runs when the owner of the stored entries leaves. Dialogs go first, then the open work.
  whenOwnerLeaves({ forget: forgetPreviousUser })
  onEditorLost(closeOpenWork)
  offerReload()
  // Lives as long as the page, so a second sign-in does not start synchronisation and
  // notifications again.
  let hasStarted = false
  watchSignedInUser((user) => {
    // Called without a user while nobody is signed in; the start then waits for a later call.
    if (!user) return
    void keepStoragePersistent()
    if (!hasStarted)
      startWithCloud().catch((error) => logError('FCM initialization failed (non-critical): ', error))
    // Set without waiting for the outcome, so a failed start is not repeated at the next sign-in.
    hasStarted = true
  })
  waitingVersion.subscribe((takeNewVersion) => {
    // The store holds the function that switches to the new version, or nothing when no version
    // waits.
    if (!takeNewVersion) return
    showMessage(translateKey('app.new_version'), {
      seconds: 15,
      tone: 'primary',
      action: { label: translateKey('app.take_new_version'), run: takeNewVersion },
    })
  })
  void installServiceWorker()
}

/** Runs after the first sign-in, so that the login page does not wait for these scripts. */
async function startWithCloud(): Promise<void> {
  // Both scripts load side by side. If one cannot be loaded, neither service starts, and the
  // caller logs the error.
  const [{ keepInSync }, { startNotifications }] = await Promise.all([
    import('../account/sync/keep-in-sync'),
    import('../services/notification-service'),
  ])
  keepInSync()
  startNotifications()
  if (!hasServer) return
  const { setUpModel } = await import('../ai/generative-image-service')
  // Has its own catch, so a failure here is not logged as one of the notifications.
  await setUpModel().catch((error) => logError('AI model initialization failed (non-critical): ', error))
}

/** Closes dialogs and open work, so that the next user does not see them. */
async function forgetPreviousUser(): Promise<void> {
  // Comes before the awaited work, so dialogs disappear without waiting for the import below.
  closeAllDialogs()
  await closeOpenWork()
}

/** Closes the open work. If that fails, reloads the page, which also clears it. */
async function closeOpenWork(): Promise<void> {
  try {
    // Even a failed import ends in the reload below, so the work does not stay open because a
    // script is out of reach.
    const { forgetOpenWork } = await import('../editor/scratch/forget-open-work')
    await forgetOpenWork()
  } catch (error) {
    logError('The open work cannot be put away: ', error)
    await reloadPage()
  }
}
