import { isSignedIn } from '../../platform/cloud/session'
import { showErrorMessage, showMessage } from '../../ui/messages/messages'
import { userProfileStream, watchUserProfile } from '../profile/profile-stream'
import type { UserProfile } from '../profile/user-profile'

/** The profile of the signed-in user. Where there is none yet, a message says why. */
export function passLoginGate(): UserProfile | null {
  if (!isSignedIn()) {
    showMessage('Please log in to use this feature.')
    return null
  }
  const { status, profile } = userProfileStream.getState()
  if (status === 'loading') showMessage('Loading user profile...')
  if (status === 'none') showErrorMessage('Please log in to use this feature.')
  if (status === 'failed') {
    showErrorMessage('Could not load user profile.')
    watchUserProfile() // it may be there at the next press
  }
  return profile
}
