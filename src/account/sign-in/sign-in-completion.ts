/*
 * Finishes sign-ins: it brings the stored profile up to date and then opens the start page. The
 * provider path opens the window and picks the step for a new or an existing account; both steps
 * are also exported for use without that window. They end in openStartPage, which navigates only
 * while the login page is shown.
 */
import { createStore } from '../../basics/store'
import type { CloudAccount, SocialProvider } from '../../platform/cloud/cloud'
import { CloudError } from '../../platform/cloud/cloud-error'
import { cloud } from '../../platform/cloud/current-cloud'
import { log, logError } from '../../platform/log'
import { resetLaunchCounter } from '../../services/version-check'
import { showErrorMessage } from '../../ui/messages/messages'
import { goToLocation, routePaths } from '../../ui/navigation'
import { createUserProfile, updateEmail } from '../profile/profile-repository'
import { type AskForTap, openSignInWindow } from './open-sign-in-window'

/** True while a sign-in with Google or Apple is running. Only one can run at a time. */
export const isProviderSignInRunning = createStore(false)

/** Whether the login page is still open. After a sign-in, the router may already have replaced it. */
type IsShown = () => boolean

export async function completeProviderSignIn(
  provider: SocialProvider,
  isShown: IsShown,
  askForTap: AskForTap,
): Promise<void> {
  if (isProviderSignInRunning.getState()) return
  // No await stands between the check and this line, so two quick presses cannot both get past it.
  isProviderSignInRunning.setState(true, true)
  try {
    const { account, isNewUser } = await openSignInWindow(
      () => cloud().accounts.signInWith(provider),
      askForTap,
    )
    // Awaited inside the try, so that a profile that cannot be created is reported too, and the
    // flag stays true until this step has ended.
    await (isNewUser ? completeAccountCreated : completeEmailSignIn)(account, isShown)
  } catch (error) {
    showProviderFailure(error, isShown)
  } finally {
    isProviderSignInRunning.setState(false, true)
  }
}

/**
 * Logs before it decides, so a cancelled sign-in or one whose page has closed still leaves a
 * trace; only the message is held back.
 */
function showProviderFailure(error: unknown, isShown: IsShown): void {
  const isCloudError = error instanceof CloudError
  log(`OAuth sign-in error: ${isCloudError ? `${error.code} - ${error.message}` : error}`)
  const isCancelled = isCloudError && error.code === 'popup-closed-by-user'
  if (isCancelled || !isShown()) return
  if (isCloudError) showErrorMessage(`Sign-in failed: ${error.message || 'Please try again.'}`)
  else showErrorMessage('Sign-in failed. Please try again.')
}

export async function completeAccountCreated(account: CloudAccount, isShown: IsShown): Promise<void> {
  await createUserProfile(account)
  await openStartPage(isShown)
}

/**
 * An email that cannot be stored is only logged and does not stop the sign-in, whereas a failing
 * createUserProfile does.
 */
export async function completeEmailSignIn({ email }: CloudAccount, isShown: IsShown): Promise<void> {
  try {
    if (email) await updateEmail(email)
  } catch (error) {
    logError('LoginScreen: Failed to sync email on sign-in: ', error)
  }
  await openStartPage(isShown)
}

async function openStartPage(isShown: IsShown): Promise<void> {
  await resetLaunchCounter().catch((error) => logError('The launch counter cannot be reset: ', error))
  // Asked after the wait, as the page may have closed meanwhile.
  if (isShown()) goToLocation(routePaths['/designers'])
}
