import { isSignedIn } from '../../platform/cloud/session'
import { showErrorMessage, showMessage } from '../../ui/messages/messages'
import { userProfileStream, watchUserProfile } from '../profile/profile-stream'
import type { UserProfile } from '../profile/user-profile'

/** The profile of the signed-in user. Without one, shows a message with the reason and returns null. */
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
    watchUserProfile() // tries again, so that it may be there at the next press
  }
  return profile
}
