import { saveOnboardingProfile } from '../account/profile/profile-repository'
import { withDeadline } from '../platform/cloud/deadline'
import { saveCloudSyncSetting } from '../platform/cloud/sync-settings'
import { logError } from '../platform/log'
import { logAnalyticsEvent } from '../services/analytics'
import { translateKey } from '../ui/language/language'
import { showErrorMessage, showMessage } from '../ui/messages/messages'
import { goToLocation, routePaths } from '../ui/navigation'
import { writeOnboardingCompletedVersion } from './one-time-flags'
import { onboardingDataProvider } from './questionnaire/onboarding-answers'

/**
 * Called after the last step of the onboarding. Switches cloud sync on. Returns false when the user has to try again.
 */
export async function finishSetup(isShown: () => boolean): Promise<boolean> {
  try {
    await saveCloudSyncSetting(true)
  } catch (error) {
    logError('Error saving cloud sync setting: ', error)
  }
  return completeOnboarding('finish_button', isShown)
}

/** Saves the answers and opens the home page. On failure the user stays on the page and can try again. */
async function completeOnboarding(method: string, isShown: () => boolean): Promise<boolean> {
  try {
    await saveOnboardingProfile(onboardingDataProvider.getState())
    await writeOnboardingCompletedVersion()
    if (isShown()) showMessage('Getting things ready for you...')
    await fetchPublicContent()
    goToLocation(routePaths['/designers'])
  } catch (error) {
    logError('Error completing onboarding: ', error)
    if (isShown()) showErrorMessage(translateKey('onboarding.save_failed'))
    return false
  }
  await logAnalyticsEvent('onboarding_completed', { completion_method: method })
  return true
}

/** After this time the user continues, and the rest is loaded in the background. */
const timeoutSeconds = 10

/** Loads designers and collections, so that the home page is not empty. */
async function fetchPublicContent(): Promise<void> {
  const { syncPublicData } = await import('../account/sync/public-sync')
  await withDeadline(syncPublicData(), timeoutSeconds)
}
