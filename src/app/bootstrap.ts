/*
 * Brings up the cloud and the local storage side by side, then the services and the language that
 * build on them. Failures of these steps do not leave as exceptions: they become a result with a
 * text for the caller to show. Analytics are started on the way but not awaited, and their errors
 * are just logged. Loading the module also registers the content for the local cloud, before the
 * start itself is called.
 */
import { cloud, connectCloud } from '../platform/cloud/current-cloud'
import { provideLocalContent } from '../platform/cloud/local/local-content'
import { openCloud } from '../platform/cloud/open-cloud'
import { errorText, log, logError } from '../platform/log'
import { openLocalBoxes } from '../platform/storage/boxes'
import { followOwner } from '../platform/storage/own-entries'
import { openPreferences } from '../platform/storage/preferences'
import { LostStorageKey } from '../platform/storage/storage-key'
import { initRemoteConfig } from '../services/remote-config'
import { incrementLaunchCounter, recordVersionCheck } from '../services/version-check'
import { loadSavedLanguage } from '../ui/language/language'
import { firstPageShown } from './splash'

type StartResult =
  { readonly ok: true } | { readonly ok: false; readonly errorText: string; readonly isKeyLost?: boolean }

/** Starts what the first page needs. The rest starts later, in finish-start.ts. */
export async function bootstrapApp(): Promise<StartResult> {
  try {
    // Both must be ready before anything below runs. The first failure ends the start, though the
    // other task is not stopped by it.
    await Promise.all([initCloudCore(), initLocalStorage()])
    followOwner()
    // Not awaited, so blocked events cannot hold up the first page. The function catches its own
    // errors.
    void startAnalytics()
    await Promise.all([initAppServices(), loadSavedLanguage()])
    return { ok: true }
  } catch (error) {
    log(`Critical app initialization failed: ${error}\n${(error as Error | null)?.stack ?? ''}`)
    // The lost key is found in `cause`, which initLocalStorage sets when it wraps the error.
    // Without that wrapping detail the flag would never be set.
    const isKeyLost = error instanceof Error && error.cause instanceof LostStorageKey
    return { ok: false, errorText: errorText(error), ...(isKeyLost && { isKeyLost }) }
  }
}

const cloudCore = 'Firebase Core'
/**
 * Two waits mean three attempts: 2 seconds after the first failure, 4 after the second, none after
 * the third.
 */
const secondsBeforeRetry = [2, 4]

/** Features of the local cloud that are on from the beginning, because no operator could switch them on later. */
const localValues = { design_sharing_mvp_enabled: true, show_corvel_showcase: true }

provideLocalContent(async () => {
  // Holds back the import until the first page is shown, so this script does not load during the
  // start.
  await firstPageShown
  return (await import('../community/local-content')).localContent
}, localValues)

async function initCloudCore(): Promise<void> {
  const attempts = secondsBeforeRetry.length + 1
  // The loop has no condition because it ends inside: by returning on success or by throwing at
  // the last attempt.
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
    throw new Error(`Local storage failed: ${errorText(error)}`, { cause: error })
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
  // Nothing is awaited here, so the start goes on even if the remote values never come.
  initRemoteConfig(recordVersionCheck)
}
