import { registerBuiltInBeadColours } from '../colour/colour-database'
import { watchColorOverrides } from '../colour/colour-overrides'
import { uploadEditedColorOverrides } from '../colour/colour-overrides-sync'
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { openCloud } from '../platform/cloud/open-cloud'
import { watchSignedInUser } from '../platform/cloud/session'
import { currentDeviceModel } from '../platform/device/device-information'
import { deviceLanguages } from '../platform/device/languages'
import { keepApplicationOffline, waitingVersion } from '../platform/device/service-worker'
import { errorText, log, logError } from '../platform/log'
import { openLocalBoxes } from '../platform/storage/boxes'
import { watchFailedWrites } from '../platform/storage/failed-writes'
import { keepStoragePersistent } from '../platform/storage/persistent-storage'
import { openPreferences } from '../platform/storage/preferences'
import { initRemoteConfig } from '../services/remote-config'
import { isCloudSyncEnabled } from '../services/sync-settings'
import { incrementLaunchCounter, resetLaunchCounter } from '../services/version-check'
import { loadSavedLanguage, translateKey } from '../ui/language/language'
import { showErrorMessage, showMessage } from '../ui/messages/messages'

export type StartResult = { readonly ok: true } | { readonly ok: false; readonly errorText: string }

/** Everything that the first page needs. What can wait follows in `finishStart`. */
export async function bootstrapApp(): Promise<StartResult> {
  try {
    await Promise.all([initCloudCore(), initLocalStorage()])
    void startAnalytics()
    await Promise.all([initAppServices(), loadSavedLanguage()])
    return { ok: true }
  } catch (error) {
    log(`Critical app initialization failed: ${error}\n${(error as Error | null)?.stack ?? ''}`)
    return { ok: false, errorText: errorText(error) }
  }
}

const cloudCore = 'Firebase Core'
const secondsBeforeRetry = [2, 4]

async function initCloudCore(): Promise<void> {
  const attempts = secondsBeforeRetry.length + 1
  for (let attempt = 1; ; attempt += 1) {
    try {
      connectCloud(await openCloud())
      log(`${cloudCore} initialized successfully.`)
      return
    } catch (error) {
      log(`Failed to init ${cloudCore} (attempt ${attempt}/${attempts}): ${error}`)
      if (attempt === attempts) {
        log(`Final attempt failed for ${cloudCore}.`)
        throw new Error(
          `${cloudCore} failed to initialize after ${secondsBeforeRetry.length} retries: ${errorText(error)}`,
        )
      }
      await new Promise((resolve) => setTimeout(resolve, secondsBeforeRetry[attempt - 1] * 1000))
    }
  }
}

async function initLocalStorage(): Promise<void> {
  try {
    await Promise.all([openLocalBoxes(), openPreferences()])
  } catch (error) {
    logError('Local storage initialization failed: ', error)
    throw new Error(`Local storage failed: ${errorText(error)}`)
  }
}

async function startAnalytics(): Promise<void> {
  try {
    await cloud().events.log('app_open')
  } catch (error) {
    logError('Error initializing Firebase Analytics: ', error)
  }
}

async function initAppServices(): Promise<void> {
  try {
    await incrementLaunchCounter()
  } catch (error) {
    logError('VersionCheckService init failed: ', error)
    throw new Error(`VersionCheckService failed: ${errorText(error)}`)
  }
  initRemoteConfig(resetLaunchCounter)
}

/** Runs when the first page is on the screen. Nothing here can stop the application. */
export function finishStart(): void {
  log(`Device Info: ${currentDeviceModel() ?? 'unknown'}`)
  log(`Preferred languages: ${deviceLanguages().join(', ')}, Current locale: ${deviceLanguages()[0]}`)
  registerBuiltInBeadColours().catch((error) => logError('The bead catalogues are not loaded: ', error))
  watchColorOverrides()
  uploadEditedColorOverrides(isCloudSyncEnabled)
  watchFailedWrites((problem) =>
    showErrorMessage(translateKey(problem === 'disk-full' ? 'storage.disk_full' : 'storage.write_failed')),
  )
  watchSignedInUser((user) => {
    if (user) void keepStoragePersistent()
  })
  waitingVersion.subscribe((takeNewVersion) => {
    if (!takeNewVersion) return
    showMessage(translateKey('app.new_version'), {
      seconds: 15,
      tone: 'primary',
      action: { label: translateKey('app.take_new_version'), run: takeNewVersion },
    })
  })
  void keepApplicationOffline()
}
