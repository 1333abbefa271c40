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

/** The last tap of the onboarding: false when it has to be tried again. Newcomers start with their designs kept in the cloud. */
export async function finishSetup(isShown: () => boolean): Promise<boolean> {
  try {
    await saveCloudSyncSetting(true)
  } catch (error) {
    logError('Error saving cloud sync setting: ', error)
  }
  return completeOnboarding('finish_button', isShown)
}

/** Saves the answers and opens the home page. When that fails, the user stays and can try again. */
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

/** In seconds. What takes longer arrives while the user is looking around. */
const timeoutSeconds = 10

/** Designers and collections, so that the home page is alive when it opens. */
async function fetchPublicContent(): Promise<void> {
  const { syncPublicData } = await import('../account/sync/public-sync')
  await withDeadline(syncPublicData(), timeoutSeconds)
}
