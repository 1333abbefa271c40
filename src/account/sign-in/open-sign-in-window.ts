import { accountError } from '../../platform/cloud/account-error'
import { CloudError } from '../../platform/cloud/cloud-error'

/** Asks for another tap. Resolves to false when the user cancelled. */
export type AskForTap = () => Promise<boolean>

/**
 * Opens a sign-in window, and tries again after another tap if the browser blocked it. Some browsers open windows only
 * right after a tap, and loading the sign-in scripts takes too long for that the first time.
 */
export async function openSignInWindow<T>(open: () => Promise<T>, askForTap: AskForTap): Promise<T> {
  try {
    return await open()
  } catch (error) {
    if (!(error instanceof CloudError) || error.code !== 'popup-blocked') throw error
  }
  if (!(await askForTap())) throw accountError('popup-closed-by-user')
  return open()
}
